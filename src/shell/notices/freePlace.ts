const CONTROLS = 'a[href], button, input, select, textarea, [role="button"], [role="tab"]';
const STEP = 8;

/** The controls that people can press now, where a notice of this width could lie over them. */
function controlsAround(notices: HTMLElement): DOMRect[] {
  const { left, right } = notices.getBoundingClientRect();
  return [...document.querySelectorAll<HTMLElement>(CONTROLS)].flatMap((control) => {
    const place = control.getBoundingClientRect();
    if (!place.width || place.right <= left || place.left >= right) return [];
    const [x, y] = [place.left + place.width / 2, place.top + place.height / 2];
    const top = document.elementsFromPoint(x, y).find((element) => !notices.contains(element));
    return top && (control.contains(top) || top.contains(control)) ? [place] : [];
  });
}

/** Where from the top, in the upper half of the screen, notices lie over nothing that can be pressed, or over least. */
export function freePlace(notices: HTMLElement): number {
  const { top: start, height } = notices.getBoundingClientRect();
  const controls = controlsAround(notices);
  const best = { top: start, covered: Number.POSITIVE_INFINITY };
  for (let top = start; top < window.innerHeight / 2 && best.covered > 0; top += STEP) {
    const covered = controls.filter((place) => place.bottom > top && place.top < top + height).length;
    if (covered < best.covered) Object.assign(best, { top, covered });
  }
  return best.top;
}
