import { range } from 'es-toolkit';
import { type KeyboardEvent, useCallback, useId, useState } from 'react';
import { useEndInReach } from '~/shell/ui/behaviour/useEndInReach';
import { classNames } from '~/shell/ui/display/classNames';
import './FormScale.css';
import type { FormQuestionNaming } from './FormQuestionBox';

/** Number of values of a long scale that are drawn at a time. */
const PORTION = 200;

interface FormScaleProps {
  from?: number | null;
  to?: number | null;
  value?: unknown;
  isClosed?: boolean;
  /** Without `onChange`, the scale is only a preview. */
  onChange?: (value: number | undefined) => void;
  naming?: FormQuestionNaming;
}

/** A row of values to choose from. Choosing the chosen value again removes the answer. */
export function FormScale({ from, to, value, isClosed = false, onChange, naming }: FormScaleProps) {
  const name = useId();
  const [drawn, setDrawn] = useState(PORTION);
  const drawMore = useCallback((count: number) => setDrawn(count + PORTION), []);
  const endRef = useEndInReach(drawn, drawMore);
  const first = from ?? 0;
  const count = Math.max(0, (to ?? -1) + 1 - first);
  const values = range(first, first + Math.min(count, drawn));
  const isBeyond = typeof value === 'number' && value >= first + drawn && value < first + count;

  /** Removes the answer when Space is pressed on the chosen value, because browsers report no change then. */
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
            className={`FormActivityScale__Scale${isClosed ? '__Done' : ''}${isCurrent ? '__Selected' : ''}`}
          >
            <input
              type="radio"
              className="visually-hidden"
              name={name}
              checked={isCurrent}
              disabled={isClosed || !onChange}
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
