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
  /** key of what is chosen */
  label: string;
  color: string;
  /** what the choice is for, for those who do not see what stands beside it */
  name: string;
  isLocked?: boolean;
  /** forwards through the profiles, or back */
  onStep: (step: Step) => void;
}

/** A choice that goes round: by its arrows, by a click on it, or by the arrow keys. */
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
  // The keyboard has the label itself, so that a long list is not three times as long.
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
