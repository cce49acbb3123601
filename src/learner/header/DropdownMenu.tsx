import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react';
import { isTouchDevice } from '~/core/platform';
import { classNames } from '~/shell/ui/classNames';
import './DropdownMenu.css';
import { DropdownMenuItem, type MenuEntry } from './DropdownMenuItem';

interface DropdownMenuProps {
  items: MenuEntry[];
  expanded?: boolean;
  /** given to every entry */
  customClass?: string;
  label: string;
  /** stands below the entries */
  footerMessage?: ReactNode;
  /** stands in place of entries that are on their way */
  children?: ReactNode;
}

const entriesOf = (menu: HTMLElement) => Array.from(menu.querySelectorAll<HTMLElement>('[role^="menuitem"]'));

/** The arrow keys walk through the entries, round and round. */
function walk(event: KeyboardEvent<HTMLElement>) {
  const entries = entriesOf(event.currentTarget);
  const index = entries.indexOf(document.activeElement as HTMLElement);
  const steps: Record<string, number> = { ArrowDown: index + 1, ArrowUp: index - 1, Home: 0, End: -1 };
  const next = steps[event.key];
  if (next === undefined) return;
  event.preventDefault();
  entries.at(next % entries.length)?.focus();
}

/** The menu behind a button of the headers. It takes the focus when it opens. */
export function DropdownMenu(props: DropdownMenuProps) {
  const { items, expanded = false, customClass, label, footerMessage, children } = props;
  const listRef = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (expanded && listRef.current) entriesOf(listRef.current)[0]?.focus({ preventScroll: true });
  }, [expanded]);

  const motion = isTouchDevice() ? 'left' : 'fade';
  return (
    <div className={classNames('DropdownMenu', `${motion}-${expanded ? 'in' : 'out'}`)} hidden={!expanded}>
      <div
        ref={listRef}
        className="DropdownMenu__list"
        role="menu"
        aria-label={label}
        onKeyDown={walk}
        tabIndex={-1}
      >
        {expanded &&
          items.map((entry) => <DropdownMenuItem key={entry.key} entry={entry} customClass={customClass} />)}
        {children}
      </div>
      {footerMessage && <div className="DropdownMenu__footer">{footerMessage}</div>}
    </div>
  );
}
