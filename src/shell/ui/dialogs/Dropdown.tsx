import {
  type CSSProperties,
  type KeyboardEvent,
  type MouseEvent,
  type ReactNode,
  useRef,
  useState,
} from 'react';
import { flushSync } from 'react-dom';
import { moveFocus } from '../behaviour/moveFocus';
import { pressable } from '../behaviour/pressable';
import { useWayOut } from '../behaviour/useWayOut';
import { classNames } from '../display/classNames';
import { Spinner } from '../display/Spinner';
import { ClickOutside } from './ClickOutside';
import styles from './Dropdown.module.css';
import { DropdownItem, type DropdownMenuEntry } from './DropdownItem';
import { type Align, type Direction, DROPDOWN_ALIGN, DROPDOWN_DIRECTION } from './placement';
import { usePopup } from './usePopup';

interface DropdownProps {
  /** content of the toggle; must not contain a control of its own */
  button?: ReactNode;
  menuItems?: DropdownMenuEntry[];
  direction?: Direction;
  align?: Align;
  /** "tiny" makes the entries smaller */
  size?: string;
  /** in pixels */
  maxHeight?: number;
  /** shows a spinner while the entries load */
  isFetching?: boolean;
  className?: string;
  /** further class of the menu; companies' style sheets rely on it */
  menuClass?: string;
  style?: CSSProperties;
  /** accessible name of a toggle without text */
  label?: string;
  onOpen?: () => void;
}

/** Finds a direction or alignment by its name, which data and settings write in upper or lower case. */
function placeNamed<Name extends string>(kind: string, value: string, names: Record<string, Name>): Name {
  const name = Object.values(names).find((known) => known === value.toLowerCase());
  if (name) return name;
  console.error(`[Dropdown] ${kind} invalid: ${value}`);
  return Object.values(names)[0] as Name;
}

/** A menu that opens from a toggle. */
export function Dropdown(props: DropdownProps) {
  const { button, menuItems = [], maxHeight = 300, isFetching = false, className, style, onOpen } = props;
  const toggleRef = useRef<HTMLDivElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  const { popup, opened } = usePopup(toggleRef, {
    isOpen,
    direction: placeNamed('direction', props.direction ?? 'down', DROPDOWN_DIRECTION),
    align: placeNamed('align', props.align ?? 'start', DROPDOWN_ALIGN),
    maxHeight,
  });
  function close() {
    setIsOpen(false);
    toggleRef.current?.focus();
  }
  useWayOut(close, { isOpen });
  if (!button || !menuItems) return null;

  const entries = () =>
    Array.from(popup.ref.current?.querySelectorAll<HTMLElement>(':scope > [role="menuitem"]') ?? []);

  function open() {
    flushSync(() => setIsOpen(true));
    onOpen?.();
  }

  function toggle(event: MouseEvent) {
    event.stopPropagation();
    if (isOpen) return setIsOpen(false);
    open();
    const isByKey = event.detail === 0;
    if (isByKey) entries()[0]?.focus();
  }

  function choose({ onClick }: DropdownMenuEntry) {
    close();
    onClick?.();
  }

  function handleKey(event: KeyboardEvent) {
    if (event.defaultPrevented) return;
    if (!isOpen && event.key.startsWith('Arrow')) open();
    moveFocus(event, entries(), 'vertical');
  }

  return (
    <ClickOutside onClickOutside={() => setIsOpen(false)}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys belong to the toggle and its menu */}
      <div className={classNames(styles.Dropdown, className)} style={style} onKeyDown={handleKey}>
        <div
          ref={toggleRef}
          className={styles.Dropdown__toggle}
          {...pressable(toggle, { isExpanded: isOpen, popup: 'menu', label: props.label })}
        >
          {button}
        </div>
        <div
          {...popup}
          role={isFetching || menuItems.length === 0 ? undefined : 'menu'}
          className={classNames(
            'Popup',
            styles.Dropdown__menu,
            props.menuClass,
            isOpen && styles['Dropdown__menu--open'],
            styles[`Dropdown__menu--${opened.direction}--${opened.align}`],
          )}
        >
          {isFetching ? (
            <Spinner />
          ) : (
            menuItems.map((entry, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: entries have no state of their own
              <DropdownItem key={index} entry={entry} size={props.size} onChoose={choose} />
            ))
          )}
        </div>
      </div>
    </ClickOutside>
  );
}
