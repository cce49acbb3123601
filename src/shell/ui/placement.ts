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
export interface Placement {
  left: number;
  top: number;
  direction: Direction;
  align: Align;
}

/** Left between a popup and the edge of the window. */
const MARGIN = 8;

/** Where a popup starts along the side of its anchor. */
const along = (align: Align, start: number, anchor: number, popup: number) =>
  start + { start: 0, center: (anchor - popup) / 2, end: anchor - popup }[align];

function corner(anchor: Box, popup: Size, direction: Direction, align: Align) {
  const { left, top, width, height } = anchor;
  if (direction === 'down' || direction === 'up') {
    return {
      left: along(align, left, width, popup.width),
      top: direction === 'down' ? top + height : top - popup.height,
    };
  }
  return {
    left: direction === 'right' ? left + width : left - popup.width,
    top: along(align, top, height, popup.height),
  };
}

const clamp = (value: number, max: number) => Math.max(MARGIN, Math.min(value, max - MARGIN));

/**
 * Puts a popup beside its anchor, both in the window's coordinates. One that would leave the window at the bottom
 * opens upwards, one that would leave it at the right is aligned at its end or opens to the left, and the other
 * way round.
 */
export function placeBeside(
  anchor: Box,
  popup: Size,
  window: Size,
  wanted: { direction: Direction; align: Align },
): Placement {
  let { direction, align } = wanted;
  const first = corner(anchor, popup, direction, align);
  const isBesideToggle = direction === 'right' || direction === 'left';

  if (first.left + popup.width > window.width) {
    if (isBesideToggle) direction = 'left';
    else align = 'end';
  } else if (first.left < 0) {
    if (isBesideToggle) direction = 'right';
    else align = 'start';
  }
  if (first.top + popup.height > window.height) direction = 'up';
  else if (first.top < 0) direction = 'down';

  const { left, top } = corner(anchor, popup, direction, align);
  return {
    left: clamp(left, window.width - popup.width),
    top: clamp(top, window.height - popup.height),
    direction,
    align,
  };
}
