import type { RefObject } from 'react';
import { Icon } from '../display/Icon';
import './RowArrows.css';

const STEP_PX = 100;

interface RowArrowsProps {
  rowRef: RefObject<HTMLElement | null>;
  /** sides on which the row hides more, from `useHiddenEnds` */
  more?: string;
}

/**
 * Arrows that scroll a row sideways. With the keyboard, people scroll the row by moving through its buttons,
 * so the arrows take no focus.
 */
export const RowArrows = ({ rowRef, more = '' }: RowArrowsProps) =>
  (['left', 'right'] as const).map((side) => (
    <div
      key={side}
      className={`ButtonGroup__chevron-${side} color-4 ${more.includes(side) ? 'fade-in' : 'fade-out'}`}
      aria-hidden
      onClick={() =>
        rowRef.current?.scrollBy({ left: side === 'left' ? -STEP_PX : STEP_PX, behavior: 'smooth' })
      }
    >
      <Icon name={`chevron-${side}`} />
    </div>
  ));
