/** The six frames of an avatar item's picture, from the back to the front. */
export const FRAMES = ['bg', 'fill', 'shadow', 'light', 'stroke', 'fg'] as const;

/**
 * What is drawn in each frame, on a field of 200 by 200. "fill" takes a colour, so it is drawn in white and light grey;
 * "shadow" and "stroke" darken what lies beneath, so they are drawn in black.
 */
export type Drawing = Partial<Record<(typeof FRAMES)[number], string>>;

/** The torso, for what is printed on clothes; the field, for what fills it. */
const CLIPS =
  '<defs><clipPath id="torso"><path d="M20 200c4 -42 32 -51 58 -53q22 24 44 0c26 2 54 11 58 53z"/></clipPath></defs>';

/** Side of a frame in pixels: enough for a large preview on a fine screen. */
const SIZE = 428;

/** An item as the compositor gets it: its frames side by side. */
export function strip(drawing: Drawing): string {
  const frames = FRAMES.map(
    (frame, place) =>
      `<svg x="${place * 200}" width="200" height="200" viewBox="0 0 200 200">${drawing[frame] ?? ''}</svg>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE * 6}" height="${SIZE}" viewBox="0 0 1200 200">${CLIPS}${frames.join('')}</svg>`;
}

export interface Layer {
  drawing: Drawing;
  /** hexadecimal without "#" */
  color?: string;
}

const share = (color: string, place: number) =>
  (Number.parseInt(color.slice(place, place + 2), 16) / 255).toFixed(3);

const tint = (color: string, id: string) =>
  `<filter id="${id}" color-interpolation-filters="sRGB"><feColorMatrix values="${share(color, 0)} 0 0 0 0 0 ${share(color, 2)} 0 0 0 0 0 ${share(color, 4)} 0 0 0 0 0 1 0"/></filter>`;

const ATTRIBUTES: Partial<Record<string, string>> = {
  shadow: 'style="mix-blend-mode:overlay"',
  stroke: 'style="mix-blend-mode:overlay"',
};

const painted = ({ drawing, color }: Layer, place: number) =>
  FRAMES.map((frame) => {
    const shapes = drawing[frame];
    if (!shapes) return '';
    if (frame !== 'fill' || !color) return `<g ${ATTRIBUTES[frame] ?? ''}>${shapes}</g>`;
    return `${tint(color, `tint${place}`)}<g filter="url(#tint${place})">${shapes}</g>`;
  }).join('');

/** Items one over the other in a single picture: a part of the field as "x y width height". */
export const portrait = (layers: Layer[], viewBox = '0 0 200 200', size = SIZE) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="${viewBox}">${CLIPS}${layers.map(painted).join('')}</svg>`;
