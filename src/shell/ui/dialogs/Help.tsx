import { type MouseEvent, type ReactNode, useId, useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '../display/classNames';
import './Help.css';
import { pressable } from '../behaviour/pressable';
import { useWayOut } from '../behaviour/useWayOut';
import { Icon, type IconName } from '../display/Icon';
import { useWholeName } from '../display/PartName';
import { usePopup } from './usePopup';

interface HelpProps {
  /** the explanation, or a function that is called when the help opens */
  children?: ReactNode | (() => ReactNode);
  title?: ReactNode;
  icon?: IconName;
  /** replaces the class for the tooltip's position; `Help--right` opens the tooltip at the side */
  customClass?: string;
  onClick?: (event: MouseEvent<HTMLElement>) => void;
  /** -1 takes the help out of the Tab order, for trees with one on every node */
  tabIndex?: number;
}

function directionOf(customClass = '') {
  if (customClass.includes('Help--right')) return 'right';
  return customClass.includes('Help--bottom') ? 'down' : 'up';
}

/** A question mark with a tooltip for mouse, touch and keyboard. */
export function Help({
  children,
  title,
  icon = 'question-circle',
  customClass,
  onClick,
  tabIndex = 0,
}: HelpProps) {
  const t = useTranslate();
  const name = useWholeName(t('vyx.ui.help'));
  const tooltipId = useId();
  const anchorRef = useRef<HTMLDivElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  const explanation = typeof children === 'function' ? isOpen && children() : children;
  const { popup, opened } = usePopup(anchorRef, {
    isOpen,
    direction: directionOf(customClass),
    align: 'center',
    gap: 0,
  });

  const show = () => setIsOpen(true);
  const hide = () => setIsOpen(false);
  useWayOut(hide, { isOpen, back: 'passes' });
  const watch = {
    onClick,
    onMouseEnter: show,
    onMouseLeave: hide,
    onFocus: show,
    onBlur: hide,
  };
  const side = opened.direction === 'down' ? 'Help--bottom' : 'Help--top';
  return (
    <div ref={anchorRef} className={classNames('Help', customClass || side)} {...watch}>
      <span
        className="Help__icon"
        aria-describedby={tooltipId}
        {...pressable(undefined, { label: name })}
        tabIndex={tabIndex}
      >
        <Icon name={icon} />
      </span>
      {/* Keeps the tooltip out of the Tab order: browsers add scrolling elements to it, but the tooltip
          closes before it gets the focus. */}
      <span {...popup} id={tooltipId} className="Help__tooltip" role="tooltip" tabIndex={-1}>
        {title && (
          <span className="Help__Title">
            {title}
            <hr />
          </span>
        )}
        {explanation}
      </span>
    </div>
  );
}
