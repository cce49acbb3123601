import type { KeyboardEvent, MouseEvent } from 'react';

type PressEvent = MouseEvent<HTMLElement>;

interface PressableOptions {
  disabled?: boolean;
  /** leaves a disabled element in the tab order */
  isReachable?: boolean;
  /** accessible name, for elements without text */
  label?: string;
  /** state of a toggle button */
  isPressed?: boolean;
  /** for buttons that open and close something */
  isExpanded?: boolean;
  /** type of the popup that the button opens */
  popup?: 'menu' | 'listbox' | 'dialog';
  /** "group" if the element currently contains buttons of its own */
  role?: 'button' | 'group' | 'link' | 'menuitem' | 'tab' | 'option';
}

/**
 * Props that make an element work like a native button, with focus, role, Enter and Space. Without `onPress`,
 * a surrounding element handles the click.
 */
export function pressable(onPress?: (event: PressEvent) => void, options: PressableOptions = {}) {
  const { disabled = false, isReachable, label, isPressed, isExpanded, popup, role = 'button' } = options;
  return {
    role,
    'aria-label': label,
    'aria-pressed': isPressed,
    'aria-expanded': isExpanded,
    'aria-haspopup': popup,
    tabIndex: disabled && !isReachable ? -1 : 0,
    'aria-disabled': disabled || undefined,
    onClick: onPress,
    // Prevents double clicks from selecting text nearby.
    onMouseDown: (event: PressEvent) => event.detail > 1 && event.preventDefault(),
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
      const isPress = event.key === 'Enter' || (event.key === ' ' && role !== 'link');
      if (!isPress || event.target !== event.currentTarget) return;
      event.preventDefault();
      event.currentTarget.click();
    },
  };
}
