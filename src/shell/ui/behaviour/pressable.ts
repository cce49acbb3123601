import type { KeyboardEvent, MouseEvent } from 'react';

type PressEvent = MouseEvent<HTMLElement>;

interface PressableOptions {
  disabled?: boolean;
  /** the name of something that shows no text */
  label?: string;
  /** for a button that stays pressed */
  isPressed?: boolean;
  /** for what opens and closes something */
  isExpanded?: boolean;
  /** what it opens */
  popup?: 'menu' | 'listbox' | 'dialog';
  /** "group" for a button whose own parts act for now */
  role?: 'button' | 'group' | 'link' | 'menuitem' | 'tab' | 'option';
}

/**
 * Makes an element that is not a native button behave as one for everybody: it takes the focus, has a role, and
 * Enter and Space click it. Without an action of its own the click is for an element around it.
 */
export function pressable(onPress?: (event: PressEvent) => void, options: PressableOptions = {}) {
  const { disabled = false, label, isPressed, isExpanded, popup, role = 'button' } = options;
  return {
    role,
    'aria-label': label,
    'aria-pressed': isPressed,
    'aria-expanded': isExpanded,
    'aria-haspopup': popup,
    tabIndex: disabled ? -1 : 0,
    'aria-disabled': disabled || undefined,
    onClick: onPress,
    // A double click would select a text nearby.
    onMouseDown: (event: PressEvent) => event.detail > 1 && event.preventDefault(),
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
      const isPress = event.key === 'Enter' || (event.key === ' ' && role !== 'link');
      if (!isPress || event.target !== event.currentTarget) return;
      event.preventDefault();
      event.currentTarget.click();
    },
  };
}
