import { pressable } from '../behaviour/pressable';
import { classNames } from '../display/classNames';
import './StepItem.css';

export interface StepItemProps {
  text: string;
  active?: boolean;
  /** further style classes of the active step */
  activeClass?: string;
  /** makes the step as wide as its text */
  fitWidth?: boolean;
  stepWidth?: number | string;
  onClick?: (text: string) => void;
}

/** A step of a wizard, with an arrow to the next one. */
export function StepItem({ text, active, activeClass, fitWidth, stepWidth, onClick }: StepItemProps) {
  return (
    <div
      className={classNames(
        'StepItem__pointer',
        active && 'StepItem__pointer--active',
        active && activeClass,
        fitWidth && 'StepItem__pointer--fitWidth',
        'pointer text-noselect',
      )}
      style={{ width: stepWidth }}
      title={text}
      aria-current={active ? 'step' : undefined}
      {...pressable(() => onClick?.(text))}
    >
      <div className="StepItem__p">{text}</div>
    </div>
  );
}
