export const DROPDOWN_DIRECTION = { DOWN: 'down', UP: 'up', RIGHT: 'right', LEFT: 'left' } as const;
export const DROPDOWN_ALIGN = { START: 'start', CENTER: 'center', END: 'end' } as const;

export type Direction = (typeof DROPDOWN_DIRECTION)[keyof typeof DROPDOWN_DIRECTION];
export type Align = (typeof DROPDOWN_ALIGN)[keyof typeof DROPDOWN_ALIGN];

interface Size {
  width: number;
  height: number;
}
interface Box extends Size {
  left: number;
  top: number;
}
interface Wanted {
  direction: Direction;
  align: Align;
  /** distance between popup and anchor */
  gap?: number;
  /** lets the popup cover its anchor if there isn't enough room beside it */
  mayCover?: boolean;
}
export interface Placement extends Wanted {
  left: number;
  top: number;
  /** height that is available for the popup */
  room: number;
}

/** Least distance between a popup and the window's edge. */
const MARGIN = 8;

const isSideways = (direction: Direction) => direction === 'left' || direction === 'right';

const clamp = (value: number, max: number) => Math.max(MARGIN, Math.min(value, max - MARGIN));

/** Left edge of a popup above or below its anchor, or upper edge of a popup beside it. */
const along = (align: Align, start: number, anchor: number, popup: number) =>
  start + { start: 0, center: (anchor - popup) / 2, end: anchor - popup }[align];

function corner(anchor: Box, popup: Size, { direction, align, gap = 0 }: Wanted) {
  const { left, top, width, height } = anchor;
  if (isSideways(direction)) {
    return {
      left: direction === 'right' ? left + width + gap : left - popup.width - gap,
      top: along(align, top, height, popup.height),
    };
  }
  return {
    left: along(align, left, width, popup.width),
    top: direction === 'down' ? top + height + gap : top - popup.height - gap,
  };
}

/** Changes direction or alignment if the popup would otherwise leave the window. */
function sideWithRoom(anchor: Box, popup: Size, window: Size, wanted: Wanted): Wanted {
  const { left, top } = corner(anchor, popup, wanted);
  let { direction, align } = wanted;
  if (left < 0 || left + popup.width > window.width) {
    const isAtRight = anchor.left + anchor.width / 2 > window.width / 2;
    if (isSideways(direction)) direction = isAtRight ? 'left' : 'right';
    else align = isAtRight ? 'end' : 'start';
  }
  if (top < MARGIN || top + popup.height > window.height - MARGIN) {
    const isLow = anchor.top + anchor.height / 2 > window.height / 2;
    direction = isLow ? 'up' : 'down';
  }
  return { ...wanted, direction, align };
}

/**
 * Places a popup beside its anchor and inside the window, in window coordinates. If the anchor is scrolled
 * out of view, the popup follows it.
 */
export function placeBeside(anchor: Box, popup: Size, window: Size, wanted: Wanted): Placement {
  const isInSight = anchor.top < window.height && anchor.top + anchor.height > 0;
  if (!isInSight) return { ...wanted, ...corner(anchor, popup, wanted), room: popup.height };

  const side = sideWithRoom(anchor, popup, window, wanted);
  const { direction, gap = 0 } = side;
  const rooms = { up: anchor.top - gap, down: window.height - anchor.top - anchor.height - gap };
  const beside = direction === 'up' || direction === 'down' ? rooms[direction] : window.height - MARGIN;
  const isOver = wanted.mayCover && popup.height > beside - MARGIN;
  const room = (isOver ? window.height - MARGIN : beside) - MARGIN;
  const size = { ...popup, height: Math.min(popup.height, room) };
  const { left, top } = corner(anchor, size, side);
  return {
    ...side,
    left: clamp(left, window.width - size.width),
    top: clamp(top, window.height - size.height),
    room,
  };
}
