/*
 * Draws a selectable card whose root gets its press behaviour from `pressable` only if there is an
 * `onClick`. `active` sets both the style class and the pressed state, and the component keeps no
 * state of its own, so the parent decides which card is active.
 */
import type { ReactNode } from 'react';
import './CardButton.css';
import { pressable } from '../behaviour/pressable';
import { classNames } from '../display/classNames';
import { Icon, type IconName } from '../display/Icon';

export interface CardButtonProps {
  icon?: IconName;
  iconClassName?: string;
  label?: string;
  /** shown instead of `label` */
  labelTranslated?: ReactNode;
  description?: ReactNode;
  active?: boolean;
  disabled?: boolean;
  visible?: boolean;
  onClick?: () => void;
  id?: string;
  testId?: string;
  customClass?: string;
}

/**
 * A choice as a card with a picture, a name and a description. Without `onClick` the card is only a title.
 */
export function CardButton(props: CardButtonProps) {
  const { icon, label, labelTranslated, active = false, disabled = false, visible, onClick } = props;
  // Only an explicit `false` hides the card; a missing `visible` shows it.
  if (visible === false) return null;
  // This name only completes the id below, so it has to be text: a translated element falls back
  // to `label`. With the id `a` and the label `Quiz`, the id becomes `a-Quiz`.
  const name = typeof labelTranslated === 'string' && labelTranslated ? labelTranslated : label;
  return (
    <div
      data-testid={props.testId}
      className={classNames(
        'CardButton CardButton--md',
        active && 'CardButton--active',
        disabled && 'CardButton--disabled',
        props.customClass,
      )}
      {...(onClick && pressable(() => !disabled && onClick(), { disabled, isPressed: active }))}
    >
      <div className="CardButton__card" id={`${props.id ?? ''}-${name ?? ''}`}>
        {icon && <Icon name={icon} className={props.iconClassName} />}
      </div>
      <span className="CardButton__label text-bold">{labelTranslated || label}</span>
      <span className="CardButton__description">{props.description}</span>
    </div>
  );
}
