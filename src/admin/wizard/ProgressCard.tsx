/*
 * Draws the cards of a progress list: numbered steps, and a last card that can be pressed to go
 * on. The cards hold no state of their own; the parent passes in how far each step is. Both kinds
 * build their class names from `CARD` and a state, so the styles depend on these words.
 */
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { WaitingMessage } from '~/shell/ui/display/Spinner';

const CARD = 'SmartWizard__Loading_Steps__Card';

/**
 * The keys are also the permitted values of `state` and the endings of class names, so renaming
 * one affects the styles too.
 */
const ICONS = { completed: 'check', failed: 'exclamation-triangle', in_progress: 'spinner' };

interface ProgressCardProps {
  number: number;
  title: string;
  /**
   * A step that hasn't started is `in_progress` as well; `isCurrent` tells it from the one that is
   * running.
   */
  state: keyof typeof ICONS;
  /** true for the step that is running or has stopped */
  isCurrent: boolean;
  /** name of the track or module that is being created */
  subject?: string;
  /** true while people have to wait for the step */
  isCreating?: boolean;
}

/**
 * Step 3 shows the number 3 while it is `in_progress` but not current, a spinning icon once it is
 * current, and a still icon when it is completed or failed. The `key` on `WaitingMessage` makes
 * React mount it afresh for each new subject, so nothing carries over from the previous track or
 * module.
 */
export function ProgressCard({ number, title, state, isCurrent, subject, isCreating }: ProgressCardProps) {
  const t = useTranslate();
  return (
    <li className={`${CARD} ${CARD}--${state}`} aria-current={isCurrent ? 'step' : undefined}>
      <div>
        <div className={`${CARD}-icon`}>
          {state === 'in_progress' && !isCurrent ? (
            number
          ) : (
            <Icon name={ICONS[state]} spin={state === 'in_progress'} />
          )}
        </div>
        <div className={`${CARD}__Content`}>
          <div className={`${CARD}__Content-step`}>
            {t('vyx.admin.SmartWizard.Step')} {number}
          </div>
          <h2 className={`${CARD}__Content-title`}>{title}</h2>
          {isCurrent && subject && <div className={`${CARD}__Content-subject`}>{subject}</div>}
          {isCreating && (
            <div className={`${CARD}__Content-subject`}>
              <WaitingMessage key={subject} />
            </div>
          )}
        </div>
      </div>
    </li>
  );
}

interface WayOnCardProps {
  title: string;
  /**
   * Changes the look and also stops `onClick`: the handler checks it again, besides passing it to
   * `pressable`.
   */
  disabled: boolean;
  onClick: () => void;
}

/** The card that opens the new environment. */
export const WayOnCard = ({ title, disabled, onClick }: WayOnCardProps) => (
  <li
    className={classNames(
      CARD,
      `${CARD}--${disabled ? 'in_progress' : 'completed-filled'}`,
      disabled && `${CARD}--disabled`,
    )}
  >
    <div {...pressable(() => !disabled && onClick(), { disabled })}>
      <div className={`${CARD}-icon`}>
        <Icon name="arrow-right" />
      </div>
      <div className={`${CARD}__Content`}>
        <span className={`${CARD}__Content-title text-bold`}>{title}</span>
      </div>
    </div>
  </li>
);
