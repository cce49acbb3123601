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
  /**
   * `Button` elements; of their props, only action, icon, label, visibility, disabled state and content are
   * used
   */
  children?: ReactNode;
  /** number of the active button, from 1; a change activates another button */
  activeButton?: number;
}

const fade = (isShown: boolean) => (isShown ? 'fade-in' : 'fade-out');

/** A scrolling row of buttons, one of which is active. */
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

  // Runs after every rendering, because new buttons or texts change the row's width.
  useLayoutEffect(() => {
    lookForMore();
    window.addEventListener('resize', lookForMore);
    return () => window.removeEventListener('resize', lookForMore);
  });

  // The arrows are only for the mouse. With the keyboard, people scroll the row by moving through its
  // buttons.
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
          // Scrolls until the focused button is fully visible. This is left out for clicks, because the
          // button would move away from the mouse.
          if (target.matches(':focus-visible'))
            target.scrollIntoView?.({ block: 'nearest', inline: 'nearest' });
        }}
      >
        {buttons.map(({ key, props }, index) => {
          const isActive = active === index + 1;
          return (
            <Button
              key={key}
              size="small"
              look={isActive ? 'chosen' : 'outlined'}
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
