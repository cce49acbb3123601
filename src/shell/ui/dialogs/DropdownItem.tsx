import type { MouseEvent, ReactNode } from 'react';
import { pressable } from '../behaviour/pressable';
import { classNames } from '../display/classNames';
import styles from './Dropdown.module.css';

export interface DropdownMenuEntry {
  /** text, or an element such as a submenu */
  label?: ReactNode;
  onClick?: () => void;
  disabled?: boolean;
  /** a line between entries */
  type?: 'divider';
}

interface DropdownItemProps {
  entry: DropdownMenuEntry;
  size?: string;
  onChoose: (entry: DropdownMenuEntry) => void;
}

export function DropdownItem({ entry, size, onChoose }: DropdownItemProps) {
  const { label, disabled = false, type, onClick } = entry;
  if (type === 'divider') return <hr className={styles.Dropdown__menuItem} />;

  function choose(event: MouseEvent<HTMLElement>) {
    event.stopPropagation();
    // A click anywhere on the entry opens its submenu.
    const inner = event.currentTarget.querySelector<HTMLElement>('[aria-haspopup]');
    if (inner) inner.click();
    else if (!disabled) onChoose(entry);
  }

  return (
    <div
      className={classNames(
        'Popup__entry',
        styles.Dropdown__menuItem,
        size && styles[`Dropdown__menuItem--${size}`],
        disabled && styles['Dropdown__menuItem--disabled'],
      )}
      {...pressable(choose, { role: 'menuitem', disabled })}
      // In an entry without an action, Tab stops at the button of its submenu.
      tabIndex={onClick && !disabled ? 0 : -1}
    >
      {label}
    </div>
  );
}
