import { type KeyboardEvent, useRef, useState } from 'react';
import { Icon } from '~/shell/ui/display/Icon';
import './TwoFactorInput.css';

const LENGTH = 6;
const EMPTY: string[] = Array(LENGTH).fill('');

/** The boxes after typing or pasting into box `index`; undefined if the text contains more than digits. */
export function takeDigits(boxes: string[], index: number, entered: string): string[] | undefined {
  const digits = entered.replace(/[\s-]/g, '');
  if (/\D/.test(digits)) return;
  if (!digits) return index === 0 ? EMPTY : boxes.with(index, '');
  // A pasted complete code fills all boxes, even if it was pasted into a later one.
  const start = digits.length < LENGTH ? index : 0;
  return boxes.map((digit, place) => digits.slice(-LENGTH)[place - start] ?? digit);
}

interface TwoFactorInputProps {
  /** name for screen readers */
  label: string;
  /** called when all digits are typed; then the boxes are emptied */
  onSubmit: (code: string) => void;
  onVerificationCodeChange?: (code: string) => void;
  hasError?: boolean;
  /** shows a spinner while the code is checked */
  isFetching?: boolean;
}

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
            // After a wrong code, the boxes appear again and the first one takes the focus.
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
