/*
 * Draws a numbered circle for each step of a process, with texts beside the current one only. It
 * keeps no state: the parent passes the step and the percentage, and screen readers announce
 * changes without interrupting.
 */
import type { CSSProperties } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import './StepProgressBar.css';

interface StepProgressBarProps {
  /**
   * Titles must differ from each other, since they are the React keys.
   */
  steps: { title: string; description: string }[];
  /** counted from 1 */
  currentStep: number;
  /**
   * From 0 to 100; each circle gets the same value, whatever its step.
   */
  percentage: number;
}

/** Shows the progress of a process with a few steps. The texts are translation keys. */
export function StepProgressBar({ steps, currentStep, percentage }: StepProgressBarProps) {
  const t = useTranslate();
  return (
    <ol className="StepProgressBarWrapper" aria-live="polite">
      {steps.map(({ title, description }, index) => {
        // With `currentStep` 2 of three, the first step is `completed`, the second `selected`, and
        // the third neither.
        const isCurrent = index + 1 === currentStep;
        return (
          <li
            key={title}
            className={classNames(
              'StepBlock',
              isCurrent && 'selected',
              index + 1 < currentStep && 'completed',
            )}
            aria-current={isCurrent ? 'step' : undefined}
          >
            <div
              className="CircleWrapper"
              style={{ '--percent': `${percentage}%`, '--percent2': `${percentage}%` } as CSSProperties}
            >
              <div className="Circle">{index + 1}</div>
            </div>
            {isCurrent && (
              <div className="Labels">
                <div className="Title">{t(title)}</div>
                <div className="Description">{t(description)}</div>
              </div>
            )}
          </li>
        );
      })}
    </ol>
  );
}
