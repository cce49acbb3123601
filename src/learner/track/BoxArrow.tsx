import { type ReactNode, type RefObject, useRef } from 'react';
import { usePopupPlacement } from '~/shell/ui/usePopupPlacement';
import './BoxArrow.css';

const ARROW_SIDES = { start: 'left', center: 'center', end: 'right' } as const;

interface BoxArrowProps {
  /** what the arrow points at */
  anchorRef: RefObject<HTMLElement | null>;
  children: ReactNode;
}

/** A box above its anchor, or below where there is no room, with an arrow that points at it. */
export function BoxArrow({ anchorRef, children }: BoxArrowProps) {
  const boxRef = useRef<HTMLDivElement>(null);
  const placement = usePopupPlacement(anchorRef, boxRef, { isOpen: true, direction: 'up', align: 'center' });
  const vertical = placement?.direction === 'down' ? 'top' : 'bottom';
  const horizontal = ARROW_SIDES[placement?.align ?? 'center'];
  return (
    <div
      ref={boxRef}
      className={`BoxArrow BoxArrow--${vertical}-${horizontal}`}
      popover="manual"
      style={{ left: placement?.left, top: placement?.top }}
    >
      <div className="BoxArrow__arrow" />
      <div className="BoxArrow__body">{children}</div>
    </div>
  );
}
