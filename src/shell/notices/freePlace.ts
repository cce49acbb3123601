/** What people press, and what they have to see all the time, such as a clock that runs down. */
const CONTROLS =
  'a[href], button, input, select, textarea, label:has(input), [role="button"], [role="tab"], [data-in-sight]';
/** Controls that can't be pressed now. */
const OFF = ':disabled, [aria-disabled="true"]';
const STEP = 8;

/** The controls that people can press now, where a notice of this width could lie over them. */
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

/** How much of something notices lie over, from nothing to all of its height. */
const coveredShare = (place: DOMRect, top: number, bottom: number) =>
  Math.max(0, Math.min(place.bottom, bottom) - Math.max(place.top, top)) / place.height;

/**
 * Where from the top notices lie over nothing that can be pressed, or over least. They stay at their `current` place as
 * long as that is free.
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
