import { range } from 'es-toolkit';
import { type KeyboardEvent, useId } from 'react';
import './FormScale.css';
import type { FormQuestionNaming } from './FormQuestionBox';

interface FormScaleProps {
  /** the first and the last value */
  from?: number | null;
  to?: number | null;
  value?: unknown;
  isDone?: boolean;
  /** without it the scale is only a picture of itself */
  onChange?: (value: number | undefined) => void;
  naming?: FormQuestionNaming;
}

/** The values of a scale, one to choose; choosing it again takes it back. */
export function FormScale({ from, to, value, isDone = false, onChange, naming }: FormScaleProps) {
  const name = useId();
  const values = range(from ?? 0, (to ?? -1) + 1);

  /** A radio button that is on does not feel the Space key by itself. */
  function takeBack(event: KeyboardEvent) {
    if (event.key !== ' ') return;
    event.preventDefault();
    onChange?.(undefined);
  }

  return (
    <div role="radiogroup" className="FormActivityScale__Scales" {...naming}>
      {values.map((step) => {
        const isCurrent = step === value;
        return (
          <label
            key={step}
            className={`FormActivityScale__Scale${isDone ? '__Done' : ''}${isCurrent ? '__Selected' : ''}`}
          >
            <input
              type="radio"
              className="visually-hidden"
              name={name}
              checked={isCurrent}
              disabled={isDone || !onChange}
              onChange={() => onChange?.(step)}
              {...(isCurrent && { onClick: () => onChange?.(undefined), onKeyUp: takeBack })}
            />
            {step}
          </label>
        );
      })}
    </div>
  );
}
