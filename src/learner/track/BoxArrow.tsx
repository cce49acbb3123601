import type { ReactNode, RefObject } from 'react';
import { usePopup } from '~/shell/ui/dialogs/usePopup';
import './BoxArrow.css';

const ARROW_SIDES = { start: 'left', center: 'center', end: 'right' } as const;

interface BoxArrowProps {
  anchorRef: RefObject<HTMLElement | null>;
  /** lets a box with buttons cover its anchor instead of being cut, such as with large text on a phone */
  mayCover?: boolean;
  children: ReactNode;
}

/** A box above its anchor, or below if there is no room above, with an arrow that points at the anchor. */
export function BoxArrow({ anchorRef, mayCover, children }: BoxArrowProps) {
  const { popup, opened } = usePopup(anchorRef, {
    isOpen: true,
    direction: 'up',
    align: 'center',
    gap: 0,
    mayCover,
  });
  const vertical = opened.direction === 'down' ? 'top' : 'bottom';
  return (
    <div {...popup} className={`BoxArrow BoxArrow--${vertical}-${ARROW_SIDES[opened.align]}`}>
      <div className="BoxArrow__arrow" />
      <div className="BoxArrow__body">{children}</div>
    </div>
  );
}
