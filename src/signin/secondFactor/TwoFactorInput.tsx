import { type KeyboardEvent, useRef, useState } from 'react';
import { Icon } from '~/shell/ui/Icon';
import './TwoFactorInput.css';

const LENGTH = 6;
const EMPTY: string[] = Array(LENGTH).fill('');

/** The boxes once something was typed or pasted into one of them; nothing when that holds more than digits. */
export function takeDigits(boxes: string[], index: number, entered: string): string[] | undefined {
  const digits = entered.replace(/[\s-]/g, '');
  if (/\D/.test(digits)) return;
  if (!digits) return index === 0 ? EMPTY : boxes.with(index, '');
  // A whole code fills all boxes, wherever it was pasted.
  const start = digits.length < LENGTH ? index : 0;
  return boxes.map((digit, place) => digits.slice(-LENGTH)[place - start] ?? digit);
}

interface TwoFactorInputProps {
  /** what the digits are, for those who do not see the boxes */
  label: string;
  /** gets the code as soon as it is whole; the boxes are empty again from then on */
  onSubmit: (code: string) => void;
  onVerificationCodeChange?: (code: string) => void;
  hasError?: boolean;
  /** the code is being judged */
  isFetching?: boolean;
}

/** Six boxes for the digits of a code. */
export function TwoFactorInput(props: TwoFactorInputProps) {
  const { label, onSubmit, onVerificationCodeChange, hasError = false, isFetching } = props;
  const [boxes, setBoxes] = useState(EMPTY);
  const inputs = useRef<(HTMLInputElement | null)[]>([]);

  function enter(index: number, entered: string) {
    const next = takeDigits(boxes, index, entered);
    if (!next) return;
    const code = next.join('');
    onVerificationCodeChange?.(code);
    setBoxes(code.length < LENGTH ? next : EMPTY);
    if (code.length === LENGTH) onSubmit(code);
    else if (entered) inputs.current[Math.min(index + entered.length, LENGTH - 1)]?.focus();
  }

  function goBack(event: KeyboardEvent, index: number) {
    if (event.key === 'Backspace' && !boxes[index]) inputs.current[index - 1]?.focus();
  }

  if (isFetching) {
    return (
      <div className="TwoFactorInput__Loader" role="status" aria-label={label}>
        <Icon name="circle-notch" size="2x" spin />
      </div>
    );
  }
  return (
    <fieldset className="TwoFactorInput" aria-label={label}>
      {boxes.map((digit, index) => (
        <input
          // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place
          key={index}
          ref={(input) => {
            inputs.current[index] = input;
            // After a wrong code the boxes come back, and the next try starts at once.
            if (index === 0 && hasError && document.activeElement === document.body) input?.focus();
          }}
          className="TwoFactorInput--input"
          type="tel"
          pattern="([0-9]{1})"
          autoComplete={index === 0 ? 'one-time-code' : 'off'}
          aria-label={`${index + 1}/${LENGTH}`}
          aria-invalid={hasError || undefined}
          value={digit}
          onChange={(event) => enter(index, event.target.value)}
          onFocus={(event) => event.target.select()}
          onClick={(event) => event.currentTarget.select()}
          onKeyDown={(event) => goBack(event, index)}
        />
      ))}
    </fieldset>
  );
}
