import type { ReactNode } from 'react';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon, type IconName } from '~/shell/ui/display/Icon';

export interface MenuEntry {
  /** Unique within the menu. */
  key: string;
  label: ReactNode;
  icon?: IconName;
  onClick: () => void;
  /** Marks the chosen entry, in a menu where one of several can be chosen. */
  isChosen?: boolean;
}

export function DropdownMenuItem({ entry, customClass }: { entry: MenuEntry; customClass?: string }) {
  const { label, icon, onClick, isChosen } = entry;
  return (
    <div
      className={classNames('DropdownMenuItem', customClass)}
      {...pressable(onClick, { role: 'menuitem' })}
      {...(isChosen !== undefined && { role: 'menuitemradio', 'aria-checked': isChosen })}
    >
      {icon ? <Icon name={icon} /> : <span className="Icon" />}
      <span className="DropdownMenuItem__label">{label}</span>
    </div>
  );
}
