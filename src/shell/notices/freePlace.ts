/** Elements that notices should not cover: controls, and whatever must stay visible, such as a countdown. */
const CONTROLS =
  'a[href], button, input, select, textarea, label:has(input), [role="button"], [role="tab"], [data-in-sight]';
const OFF = ':disabled, [aria-disabled="true"]';
const STEP = 8;

/** Positions of the controls that notices could cover, without disabled or hidden ones. */
function controlsAround(notices: HTMLElement): DOMRect[] {
  const { left, right } = notices.getBoundingClientRect();
  return [...document.querySelectorAll<HTMLElement>(CONTROLS)].flatMap((control) => {
    const place = control.getBoundingClientRect();
    if (!place.width || place.right <= left || place.left >= right || control.matches(OFF)) return [];
    const [x, y] = [place.left + place.width / 2, place.top + place.height / 2];
    const top = document.elementsFromPoint(x, y).find((element) => !notices.contains(element));
    return top && (control.contains(top) || top.contains(control)) ? [place] : [];
  });
}

/** Covered part of the control's height, from 0 to 1. */
const coveredShare = (place: DOMRect, top: number, bottom: number) =>
  Math.max(0, Math.min(place.bottom, bottom) - Math.max(place.top, top)) / place.height;

/**
 * Finds the distance from the top at which the notices cover the fewest controls. Keeps `current` if it
 * covers none.
 */
export function freePlace(notices: HTMLElement, current?: number): number {
  const { top: start, height } = notices.getBoundingClientRect();
  const controls = controlsAround(notices);
  const coveredAt = (top: number) =>
    controls.reduce((sum, place) => sum + coveredShare(place, top, top + height), 0);
  if (current !== undefined && coveredAt(current) === 0) return current;
  const best = { top: start, covered: Number.POSITIVE_INFINITY };
  for (let top = start; top + height < window.innerHeight && best.covered > 0; top += STEP) {
    const covered = coveredAt(top);
    if (covered < best.covered) Object.assign(best, { top, covered });
  }
  return best.top;
}
