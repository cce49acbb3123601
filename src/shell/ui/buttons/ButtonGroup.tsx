import {
  Children,
  isValidElement,
  type ReactElement,
  type ReactNode,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Button, type ButtonProps } from './Button';
import './ButtonGroup.css';
import { Icon } from '../display/Icon';

const STEP_PX = 100;

interface ButtonGroupProps {
  /** `Button` elements, of which the action, icon, name, visibility, disabled state and content count */
  children?: ReactNode;
  /** the one that is active at the start, and whenever another one is named; counted from 1 */
  activeButton?: number;
}

const fade = (isShown: boolean) => (isShown ? 'fade-in' : 'fade-out');

/** Buttons of which one is active at a time, in a row that scrolls when there is no room for all. */
export function ButtonGroup({ children, activeButton }: ButtonGroupProps) {
  const rowRef = useRef<HTMLDivElement>(null);
  const [active, setActive] = useState(activeButton);
  const [named, setNamed] = useState(activeButton);
  if (activeButton !== named) {
    setNamed(activeButton);
    setActive(activeButton);
  }
  const [hasMoreLeft, setHasMoreLeft] = useState(false);
  const [hasMoreRight, setHasMoreRight] = useState(false);

  function lookForMore() {
    const row = rowRef.current;
    if (!row) return;
    const hidden = row.scrollWidth - row.clientWidth;
    setHasMoreLeft(hidden > 0 && row.scrollLeft > 0);
    setHasMoreRight(hidden > 0 && Math.round(row.scrollLeft) < hidden);
  }

  // With every drawing, since other buttons or texts take other widths.
  useLayoutEffect(() => {
    lookForMore();
    window.addEventListener('resize', lookForMore);
    return () => window.removeEventListener('resize', lookForMore);
  });

  // For the mouse alone: the keyboard scrolls the row by moving through its buttons.
  const scroll = (pixels: number) => ({
    'aria-hidden': true,
    onClick: () => rowRef.current?.scrollBy({ left: pixels, behavior: 'smooth' }),
  });

  const buttons = Children.toArray(children).filter((child): child is ReactElement<ButtonProps> =>
    isValidElement(child),
  );
  return (
    <div className="ButtonGroup">
      <div className={`ButtonGroup__chevron-left color-4 ${fade(hasMoreLeft)}`} {...scroll(-STEP_PX)}>
        <Icon name="chevron-left" />
      </div>
      <div className={`ButtonGroup__chevron-right color-4 ${fade(hasMoreRight)}`} {...scroll(STEP_PX)}>
        <Icon name="chevron-right" />
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the buttons inside take the focus */}
      <div
        ref={rowRef}
        className="ButtonGroup__container"
        onScroll={lookForMore}
        onFocus={({ target }) => {
          // Browsers leave a button where it is that shows in part. A press must still meet its button.
          if (target.matches(':focus-visible'))
            target.scrollIntoView?.({ block: 'nearest', inline: 'nearest' });
        }}
      >
        {buttons.map(({ key, props }, index) => {
          const isActive = active === index + 1;
          return (
            <Button
              key={key}
              size="2"
              type={isActive ? '3' : '2'}
              icon={props.icon}
              label={props.label}
              visible={props.visible}
              disabled={props.disabled}
              isPressed={isActive}
              clickHandler={() => {
                setActive(index + 1);
                props.clickHandler?.();
              }}
            >
              {props.children}
            </Button>
          );
        })}
      </div>
    </div>
  );
}
