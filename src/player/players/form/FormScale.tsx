import { range } from 'es-toolkit';
import { type KeyboardEvent, useCallback, useId, useState } from 'react';
import { classNames } from '~/shell/ui/classNames';
import { useEndInReach } from '~/shell/ui/useEndInReach';
import './FormScale.css';
import type { FormQuestionNaming } from './FormQuestionBox';

/** So many values of a long scale are drawn at a time. */
const PORTION = 200;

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
  const [drawn, setDrawn] = useState(PORTION);
  const drawMore = useCallback((count: number) => setDrawn(count + PORTION), []);
  const endRef = useEndInReach(drawn, drawMore);
  const first = from ?? 0;
  const count = Math.max(0, (to ?? -1) + 1 - first);
  const values = range(first, first + Math.min(count, drawn));
  const isBeyond = typeof value === 'number' && value >= first + drawn && value < first + count;

  /** A radio button that is on does not feel the Space key by itself. */
  function takeBack(event: KeyboardEvent) {
    if (event.key !== ' ') return;
    event.preventDefault();
    onChange?.(undefined);
  }

  return (
    <div
      role="radiogroup"
      className={classNames(
        'FormActivityScale__Scales',
        count > PORTION && 'FormActivityScale__Scales--long',
      )}
      {...naming}
    >
      {(isBeyond ? [...values, value] : values).map((step) => {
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
      {drawn < count && <span ref={endRef} />}
    </div>
  );
}
