import type { MouseEvent } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '../behaviour/pressable';
import { classNames } from '../display/classNames';
import { Icon, type IconName } from '../display/Icon';
import { useWholeName } from '../display/PartName';
import { type ActionIcon, ICON_ACTIONS } from './iconActions';

type IconClickableProps = {
  onClick?: (event: MouseEvent<HTMLElement>) => void;
  customClassName?: string;
  disabled?: boolean;
  /** state of a toggle button */
  isPressed?: boolean;
  id?: string;
  testId?: string;
} & (
  | { icon: ActionIcon; label?: string }
  /** accessible name, needed for icons that `ICON_ACTIONS` doesn't list */
  | { icon: IconName; label: string }
);

export function IconClickable(props: IconClickableProps) {
  const { icon, label, onClick, customClassName, disabled, isPressed, id, testId } = props;
  return (
    <div
      id={id}
      data-testid={testId}
      className={classNames('IconClickable pointer text-noselect icon-button', customClassName)}
      {...pressable((event) => !disabled && onClick?.(event), { disabled, isPressed })}
    >
      {label === undefined ? <ActionName icon={icon as ActionIcon} /> : <Name>{label}</Name>}
      <Icon name={icon} />
    </div>
  );
}

const Name = ({ children }: { children: string }) => (
  <span className="visually-hidden">{useWholeName(children)}</span>
);

/**
 * Accessible name of a well-known icon, in the page's language. Icons with a `label` of their own load no
 * translation.
 */
function ActionName({ icon }: { icon: ActionIcon }) {
  return <Name>{useTranslate()(ICON_ACTIONS[icon])}</Name>;
}
