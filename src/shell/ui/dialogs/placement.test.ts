/*
 * Checks `placeBeside` with plain numbers instead of elements. A table covers the wanted sides,
 * the changes of side near the window's edges and a toggle out of sight; a separate test covers a
 * panel taller than the space beside its anchor.
 */
import { expect, test } from 'vitest';
import { type Align, type Direction, placeBeside } from './placement';

const WINDOW = { width: 800, height: 600 };
const MENU = { width: 200, height: 150 };
const toggleAt = (left: number, top: number) => ({ left, top, width: 100, height: 40 });
/**
 * Has room for the menu on all four sides, so these rows keep the wanted side.
 */
const MIDDLE = toggleAt(350, 280);

// For the toggle at top 500, a menu below would end at 500 + 40 + 150 = 690, past 592, so it opens
// upwards at 500 - 150 = 350.
test.each<
  [string, ReturnType<typeof toggleAt>, `${Direction} ${Align}`, number, number, `${Direction} ${Align}`]
>([
  ['below', MIDDLE, 'down start', 350, 320, 'down start'],
  ['above, centred', MIDDLE, 'up center', 300, 130, 'up center'],
  ['at the right, ends in line', MIDDLE, 'right end', 450, 170, 'right end'],
  ['at the left', MIDDLE, 'left start', 150, 280, 'left start'],
  ['near the bottom it opens upwards', toggleAt(350, 500), 'down start', 350, 350, 'up start'],
  ['near the top it opens downwards', toggleAt(350, 20), 'up start', 350, 60, 'down start'],
  ['near the right edge it ends with the toggle', toggleAt(680, 280), 'down start', 580, 320, 'down end'],
  ['near the left edge it starts with the toggle', toggleAt(20, 280), 'down end', 20, 320, 'down start'],
  ['no room at the right', toggleAt(680, 280), 'right start', 480, 280, 'left start'],
  ['out of sight with its toggle', toggleAt(350, -60), 'up start', 350, -210, 'up start'],
  ['never beyond the edge', toggleAt(-40, 280), 'down start', 8, 320, 'down start'],
])('a menu is placed %s', (_, toggle, wanted, left, top, inForce) => {
  const [direction, align] = wanted.split(' ') as [Direction, Align];
  const placed = placeBeside(toggle, MENU, WINDOW, { direction, align });
  expect([placed.left, placed.top, `${placed.direction} ${placed.align}`]).toEqual([left, top, inForce]);
});

test('in a low window, a panel that may cover its anchor uses the whole height', () => {
  const panel = { width: 200, height: 320 };
  const wanted = { direction: 'down', align: 'start', mayCover: true } as const;
  const { top, room } = placeBeside(toggleAt(20, 150), panel, { width: 640, height: 360 }, wanted);
  // Below the anchor are only 360 - 150 - 40 = 170 pixels, so the panel covers it: room is 360 - 8
  // - 8 = 344, and top is 360 - 320 - 8 = 32.
  expect([top, room]).toEqual([32, 344]);
});
