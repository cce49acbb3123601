import { type KeyboardEvent, type MouseEvent, type ReactNode, useRef, useState } from 'react';
import { classNames } from '../display/classNames';
import { ClickOutside } from './ClickOutside';
import './DropdownContent.css';
import { pressable } from '../behaviour/pressable';
import { useWayOut } from '../behaviour/useWayOut';
import { usePopup } from './usePopup';

interface DropdownContentProps {
  /** opens the panel; must not have an action of its own */
  button?: ReactNode;
  children?: ReactNode;
  /** aligns the panel with the button's right edge, if there is room */
  alignRight?: boolean;
  /** a new value closes the panel */
  value?: unknown;
  onToggle?: (isOpen: boolean, isByKey: boolean) => void;
}

/** A panel that opens from a button and closes when people press Escape or leave it. */
export function DropdownContent({ button, children, alignRight, value, onToggle }: DropdownContentProps) {
  const toggleRef = useRef<HTMLDivElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  const [lastValue, setLastValue] = useState(value);
  if (value !== lastValue) {
    setLastValue(value);
    setIsOpen(false);
  }
  const { popup, opened } = usePopup(toggleRef, {
    isOpen,
    align: alignRight ? 'end' : 'start',
    mayCover: true,
  });

  function show(next: boolean, isByKey = false) {
    setIsOpen(next);
    onToggle?.(next, isByKey);
  }
  function close() {
    show(false);
    toggleRef.current?.focus();
  }
  useWayOut(close, { isOpen });
  if (!button || !children) return null;

  function toggle(event: MouseEvent) {
    event.stopPropagation();
    show(!isOpen, event.detail === 0);
  }

  function closeByKey(event: KeyboardEvent) {
    const isInPanel = popup.ref.current?.contains(event.target as Node);
    if (!isOpen || event.key !== 'Enter' || !isInPanel) return;
    // Enter must not submit the surrounding form.
    event.preventDefault();
    close();
  }

  return (
    <ClickOutside onClickOutside={() => isOpen && show(false)}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys belong to what is inside */}
      <div className="Dropdown" onKeyDown={closeByKey}>
        <div ref={toggleRef} className="Dropdown__button" {...pressable(toggle, { isExpanded: isOpen })}>
          {button}
        </div>
        <div
          {...popup}
          className={classNames(
            'Popup Dropdown__content',
            isOpen && 'Dropdown__content--open',
            opened.align === 'end' && 'Dropdown__content--right',
          )}
        >
          {children}
        </div>
      </div>
    </ClickOutside>
  );
}
