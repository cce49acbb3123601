/*
 * Turns the bundled SVG sources, imported as text, into elements that the map can insert. Both
 * icon and marker go through drawing, which parses the text anew on each call, so a returned
 * element belongs to its caller and can be placed without being taken from elsewhere.
 */
import outlinedStar from '@fortawesome/fontawesome-free/svgs/regular/star.svg?raw';
import ban from '@fortawesome/fontawesome-free/svgs/solid/ban.svg?raw';
import check from '@fortawesome/fontawesome-free/svgs/solid/check.svg?raw';
import clock from '@fortawesome/fontawesome-free/svgs/solid/clock.svg?raw';
import exclamation from '@fortawesome/fontawesome-free/svgs/solid/exclamation.svg?raw';
import hourglass from '@fortawesome/fontawesome-free/svgs/solid/hourglass-half.svg?raw';
import lock from '@fortawesome/fontawesome-free/svgs/solid/lock.svg?raw';
import minus from '@fortawesome/fontawesome-free/svgs/solid/minus.svg?raw';
import filledStar from '@fortawesome/fontawesome-free/svgs/solid/star.svg?raw';
import times from '@fortawesome/fontawesome-free/svgs/solid/xmark.svg?raw';

/**
 * The keys double as the IconName type, so a new icon needs just an import and an entry here.
 */
const ICONS = { filledStar, outlinedStar, ban, check, clock, exclamation, hourglass, lock, minus, times };
export type IconName = keyof typeof ICONS;

const MARKER =
  '<svg viewBox="0 0 35 42" width="35" height="42"><path d="M17.5 1A16.5 16.5 0 0 1 34 17.5C34 27 24 33 17.5 41 11 33 1 27 1 17.5A16.5 16.5 0 0 1 17.5 1Z" fill="#BF0411" stroke="#fff" stroke-width="1.5"/></svg>';

/**
 * Strips the leading comment of the source. Without the s flag, a comment that spans lines would
 * stay.
 */
function drawing(svg: string): SVGElement {
  const template = document.createElement('template');
  template.innerHTML = svg.replace(/<!--.*?-->/s, '');
  return template.content.firstElementChild as SVGElement;
}

export function icon(name: IconName): HTMLElement {
  const element = document.createElement('i');
  element.className = 'icon';
  element.append(drawing(ICONS[name]));
  return element;
}

/** Drop-shaped marker, coloured by the module's status. */
export function marker(): SVGElement {
  const element = drawing(MARKER);
  // Keeps screen readers from announcing the shape.
  element.setAttribute('aria-hidden', 'true');
  return element;
}
