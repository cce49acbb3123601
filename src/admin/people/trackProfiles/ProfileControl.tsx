import type { KeyboardEvent } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import './ProfileControl.css';

type Step = 1 | -1;

const KEYS: Partial<Record<string, Step>> = {
  ArrowRight: 1,
  ArrowUp: 1,
  ' ': 1,
  Enter: 1,
  ArrowLeft: -1,
  ArrowDown: -1,
};

interface ProfileControlProps {
  /** translation key of the chosen profile */
  label: string;
  color: string;
  /** name of the track or environment, for screen readers */
  name: string;
  isLocked?: boolean;
  /** 1 chooses the next profile, -1 the previous one */
  onStep: (step: Step) => void;
}

/**
 * A control that steps through the profiles by its arrows, a click or the arrow keys. After the last profile
 * comes the first.
 */
export function ProfileControl({ label, color, name, isLocked, onStep }: ProfileControlProps) {
  const t = useTranslate();
  if (isLocked) {
    return (
      <span
        className={classNames(
          'ProfileControl UserFormProfileTracks--disabled MarginButtonDisabled',
          'ProfileControl__label',
          color,
        )}
      >
        {t(label)}
      </span>
    );
  }
  function stepByKey(event: KeyboardEvent) {
    const step = KEYS[event.key];
    if (!step) return;
    event.preventDefault();
    onStep(step);
  }
  // The Tab key skips the arrows, since the arrow keys work on the label itself.
  const arrow = (icon: 'chevron-left' | 'chevron-right', step: Step) => (
    <button
      type="button"
      tabIndex={-1}
      aria-hidden="true"
      className="icon-button ProfileControl__arrow"
      onClick={() => onStep(step)}
    >
      <Icon name={icon} size="xs" />
    </button>
  );
  return (
    <span className="ProfileControl">
      {arrow('chevron-left', -1)}
      <span
        role="spinbutton"
        tabIndex={0}
        aria-label={name}
        aria-valuetext={t(label)}
        className={classNames('ProfileControl__label text-noselect', color)}
        onClick={() => onStep(1)}
        onKeyDown={stepByKey}
      >
        {t(label)}
      </span>
      {arrow('chevron-right', 1)}
    </span>
  );
}
