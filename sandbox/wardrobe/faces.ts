/*
 * Draws heads with their expressions, and the neck and shoulders below them. `face` gives each
 * expression the same head, ears, nose and cheeks, and puts the features in `fg`, where they stay
 * untinted and above the other layers of the face. Features are joined strings, so whatever comes
 * later is painted on top. pictures.ts looks the faces up by key and also builds its mannequin
 * from this module.
 */
import type { Drawing } from './drawing';

/**
 * Has no fill of its own and inherits white from the group in `face`, which tinting then turns
 * into the skin colour.
 */
const HEAD =
  '<circle cx="62" cy="94" r="8"/><circle cx="138" cy="94" r="8"/><path d="M64 84c0 -26 14 -38 36 -38s36 12 36 38c0 32 -14 52 -36 52s-36 -20 -36 -52z"/>';

const line = (path: string, color: string, width: number) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

const INK = '#2b1a14';
const LIP = '#8c3a2c';

const BROWS = line('M79 80q7 -5 14 -1M107 79q7 -4 14 1', '#2b1a14b0', 3.5);
/**
 * The highlight lies 1.5 units right of the centre and 1.6 above it in both eyes, so they seem lit
 * from the same side. For x = 86 it is at 87.5.
 */
const eye = (x: number) =>
  `<circle cx="${x}" cy="92" r="4.4" fill="${INK}"/><circle cx="${x + 1.5}" cy="90.4" r="1.4" fill="#fff"/>`;
const EYES = eye(86) + eye(114);
const SMILE = line('M88 113q12 10 24 0', LIP, 4);
const GRIN = `<path d="M86 110h28q-1 15 -14 15t-14 -15z" fill="#7a2a24"/><path d="M88 110h24v4h-24z" fill="#fff"/><path d="M93 121q7 -6 14 0q-7 6 -14 0z" fill="#e07a6c"/>`;

const face = (features: string, light = ''): Drawing => ({
  fill: `<g fill="#fff">${HEAD}</g>`,
  shadow: `<g fill="#000"><circle cx="61" cy="95" r="3.6" opacity=".18"/><circle cx="139" cy="95" r="3.6" opacity=".18"/></g>${line('M98 102q3 3 6 0', '#00000059', 3)}`,
  light: `<g fill="#ff7d6b" opacity=".28"><ellipse cx="76" cy="106" rx="7" ry="4.5"/><ellipse cx="124" cy="106" rx="7" ry="4.5"/></g>${light}`,
  fg: features,
});

/**
 * Places with an odd index sit at y = 101 and even ones at 104, which gives a zigzag: 73, 78 and
 * 83 get 104, 101 and 104.
 */
const FRECKLES = [73, 78, 83, 117, 122, 127]
  .map((x, place) => `<circle cx="${x}" cy="${place % 2 ? 101 : 104}" r="1.3" fill="#7a4023" opacity=".7"/>`)
  .join('');

export const FACES: Record<string, Drawing> = {
  rosto_sorriso: face(EYES + BROWS + SMILE),
  rosto_risada: face(EYES + BROWS + GRIN),
  rosto_cilios: face(
    `${EYES}${BROWS}${line('M80 90l-4 -3M81 87l-3 -4M120 90l4 -3M119 87l3 -4', INK, 2)}<path d="M90 112q5 -4 10 -1q5 -3 10 1q-10 10 -20 0z" fill="#c4453f"/>`,
  ),
  rosto_sardas: face(EYES + BROWS + SMILE + FRECKLES),
  rosto_piscada: face(
    `${eye(86)}${line('M108 93q6 -5 12 0', INK, 3.6)}${BROWS}${line('M88 112q14 10 24 -2', LIP, 4)}`,
  ),
  rosto_sereno: face(line('M80 91q6 6 12 0M108 91q6 6 12 0', INK, 3.4) + BROWS + SMILE),
  rosto_curioso: face(
    `${EYES}${line('M79 80q7 -4 14 0M107 74q8 -5 14 1', '#2b1a14b0', 3.5)}${line('M93 115q9 3 15 -3', LIP, 4)}`,
  ),
};

/** Neck and shoulders, tinted like the face. */
export const BODY: Drawing = {
  fill: '<g fill="#fff"><path d="M84 118h32v40h-32z"/><path d="M26 200c4 -38 32 -48 62 -50h24c30 2 58 12 62 50z"/></g>',
  shadow: '<path d="M84 122q16 18 32 0v14q-16 16 -32 2z" fill="#000" opacity=".3"/>',
};
