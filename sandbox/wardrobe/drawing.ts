/** Layers in the picture of an avatar item, from back to front. */
const FRAMES = ['bg', 'fill', 'shadow', 'light', 'stroke', 'fg'] as const;

/**
 * SVG content of each layer, 200 by 200 units. The client tints "fill", so draw it in white and light grey.
 * Draw "shadow" and "stroke" in black, because they darken the layers below.
 */
export type Drawing = Partial<Record<(typeof FRAMES)[number], string>>;

/** Clip path for patterns on clothes. */
const CLIPS =
  '<defs><clipPath id="torso"><path d="M20 200c4 -42 32 -51 58 -53q22 24 44 0c26 2 54 11 58 53z"/></clipPath></defs>';

/** Width and height of a layer in pixels, large enough for a big preview on a high-resolution screen. */
const SIZE = 428;

/** Picture of an avatar item as clients expect it: all layers side by side. */
export function strip(drawing: Drawing): string {
  const frames = FRAMES.map(
    (frame, place) =>
      `<svg x="${place * 200}" width="200" height="200" viewBox="0 0 200 200">${drawing[frame] ?? ''}</svg>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE * 6}" height="${SIZE}" viewBox="0 0 1200 200">${CLIPS}${frames.join('')}</svg>`;
}

export interface Layer {
  drawing: Drawing;
  /** Hexadecimal, without "#". */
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

/** Draws items on top of each other. `viewBox` selects the visible part. */
export const portrait = (layers: Layer[], viewBox = '0 0 200 200', size = SIZE) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="${viewBox}">${CLIPS}${layers.map(painted).join('')}</svg>`;
