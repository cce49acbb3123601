/*
 * Renders a popup menu next to its anchor and handles the keyboard inside it. The entries exist in
 * the page only while the menu is expanded, so focusing has to wait until they are rendered.
 * Header and footer lie outside the element with the menu role, and arrow-key movement covers just
 * the entries.
 */
import { type ReactNode, type RefObject, useEffect, useRef } from 'react';
import { isTouchDevice } from '~/core/device/platform';
import { moveFocus } from '~/shell/ui/behaviour/moveFocus';
import { usePopup } from '~/shell/ui/dialogs/usePopup';
import { classNames } from '~/shell/ui/display/classNames';
import './DropdownMenu.css';
import { DropdownMenuItem, type MenuEntry } from './DropdownMenuItem';

export interface DropdownMenuProps {
  anchorRef: RefObject<HTMLElement | null>;
  items: MenuEntry[];
  expanded?: boolean;
  /** Determines style classes of the menu, such as `right-in`. */
  orientation?: 'left' | 'right';
  /** Class of every entry. */
  customClass?: string;
  label: string;
  header?: ReactNode;
  footerMessage?: ReactNode;
}

/**
 * The prefix match finds plain entries as well as those with the role menuitemradio.
 */
const entriesOf = (menu: HTMLElement) => Array.from(menu.querySelectorAll<HTMLElement>('[role^="menuitem"]'));

/** Menu of a button in a header. Opening it moves the focus into the menu. */
export function DropdownMenu(props: DropdownMenuProps) {
  const { anchorRef, items, expanded = false, orientation = 'left', customClass, label, header } = props;
  const listRef = useRef<HTMLDivElement>(null);
  const { popup } = usePopup(anchorRef, { isOpen: expanded, align: 'end', gap: 8 });
  // Entries may arrive after the menu opens, for example when they are still loading. The effect
  // then runs once they are there, and a later change of a filled list does not pull the focus
  // back to the first entry.
  const isReady = expanded && items.length > 0;
  useEffect(() => {
    if (isReady && listRef.current) entriesOf(listRef.current)[0]?.focus({ preventScroll: true });
  }, [isReady]);

  // On a touch device, a right-hand menu gets right-in and right-out; elsewhere it gets fade-in
  // and fade-out.
  const motion = isTouchDevice() ? orientation : 'fade';
  return (
    <div
      {...popup}
      className={classNames(
        'Popup DropdownMenu',
        orientation === 'right' && 'DropdownMenu--right',
        `${motion}-${expanded ? 'in' : 'out'}`,
      )}
    >
      {header && <div className="DropdownMenu__header">{header}</div>}
      <div
        ref={listRef}
        className="DropdownMenu__list"
        role="menu"
        aria-label={label}
        onKeyDown={(event) => moveFocus(event, entriesOf(event.currentTarget), 'vertical')}
        tabIndex={-1}
      >
        {expanded &&
          items.map((entry) => <DropdownMenuItem key={entry.key} entry={entry} customClass={customClass} />)}
      </div>
      {props.footerMessage && <div className="DropdownMenu__footer">{props.footerMessage}</div>}
    </div>
  );
}
