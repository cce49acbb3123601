import { Children, isValidElement, type ReactElement, type ReactNode, useRef, useState } from 'react';
import { useHiddenEnds } from '../behaviour/useHiddenEnds';
import { Button, type ButtonProps } from './Button';
import './ButtonGroup.css';
import { RowArrows } from './RowArrows';

interface ButtonGroupProps {
  /**
   * `Button` elements; of their props, only action, icon, label, visibility, disabled state and content are
   * used
   */
  children?: ReactNode;
  /** number of the active button, from 1; a change activates another button */
  activeButton?: number;
}

/** A scrolling row of buttons, one of which is active. */
export function ButtonGroup({ children, activeButton }: ButtonGroupProps) {
  const rowRef = useRef<HTMLDivElement>(null);
  const [active, setActive] = useState(activeButton);
  const [named, setNamed] = useState(activeButton);
  if (activeButton !== named) {
    setNamed(activeButton);
    setActive(activeButton);
  }
  const more = useHiddenEnds(rowRef);

  const buttons = Children.toArray(children).filter((child): child is ReactElement<ButtonProps> =>
    isValidElement(child),
  );
  return (
    <div className="ButtonGroup">
      <RowArrows rowRef={rowRef} more={more} />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the buttons inside take the focus */}
      <div
        ref={rowRef}
        className="ButtonGroup__container"
        data-more={more}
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
