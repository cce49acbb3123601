/*
 * Turns outlines into layered drawings of hair, in one table for the part in front of the face and
 * one for the part behind the body. They are separate because the head and body have to be painted
 * between them. pictures.ts joins an item with its companion, gives both the same colour and
 * orders them by the level of their categories. `hair` builds nearly all entries from an outline,
 * optional strand lines and an optional highlight.
 */
import type { Drawing } from './drawing';

/**
 * One string may hold several strands, each starting with its own `M`. The translucent black
 * darkens whatever colour the hair gets, so no strand colour per item is needed.
 */
const strands = (path: string) =>
  `<path d="${path}" fill="none" stroke="#000" stroke-opacity=".35" stroke-width="2.5" stroke-linecap="round"/>`;
const shine = (path: string) =>
  `<path d="${path}" fill="none" stroke="#fff" stroke-opacity=".2" stroke-width="5" stroke-linecap="round"/>`;

/**
 * `shape` is either path data or finished markup, told apart by its first character, so markup
 * must start with "<" without a space before it. Empty `lines` or `gleam` stay empty strings,
 * which `painted` skips. That is why `cabelo_baixo` can pass '' for the strands and still give a
 * highlight.
 */
const hair = (shape: string, lines = '', gleam = ''): Drawing => ({
  fill: `<g fill="#fff">${shape.startsWith('<') ? shape : `<path d="${shape}"/>`}</g>`,
  stroke: lines && strands(lines),
  light: gleam && shine(gleam),
});

/**
 * The circles carry no fill, because `hair` wraps them in a white group that can be tinted. The
 * result starts with "<", so `hair` takes it as markup.
 */
const ring = (points: [number, number][], radius: number) =>
  points.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="${radius}"/>`).join('');

/**
 * Centres of an arch that starts beside one cheek, passes over the top at (100, 38) and ends at
 * the other cheek, mirrored around x = 100. Neighbours are less than 20 units apart, so circles
 * with a radius of 19 overlap and leave no gaps.
 */
const CURLS: [number, number][] = [
  ...[
    [60, 104],
    [54, 87],
    [56, 68],
    [66, 53],
    [81, 42],
    [100, 38],
  ],
  ...[
    [119, 42],
    [134, 53],
    [144, 68],
    [146, 87],
    [140, 104],
  ],
] as [number, number][];

/**
 * Six ellipses go downwards, 13 units apart and 18 high, so they overlap. Each is narrower than
 * the one above and moved by `lean`, whose sign decides the side. For x = 57 and a lean of -1.5,
 * the last one has its centre at (49.5, 163) and a horizontal radius of 7.
 */
const braid = (x: number, lean: number) =>
  [0, 1, 2, 3, 4, 5]
    .map((knot) => `<ellipse cx="${x + lean * knot}" cy="${98 + knot * 13}" rx="${10 - knot * 0.6}" ry="9"/>`)
    .join('');

/** Hair in front of the face. */
export const HAIR: Record<string, Drawing> = {
  cabelo_longo: hair(
    'M62 86c2 -30 18 -42 40 -42c22 0 36 14 37 42c-12 -4 -22 -12 -28 -24c-8 14 -28 22 -49 24z',
    'M108 48q6 6 4 14M90 47q-14 8 -20 24',
    'M74 60q8 -9 20 -11',
  ),
  cabelo_chanel: hair(
    'M62 88c0 -28 14 -44 38 -44s38 16 38 44c-6 -16 -14 -22 -22 -24c-16 8 -40 6 -54 24z',
    'M114 50q6 6 4 14M96 48q-14 6 -22 20',
    'M74 62q7 -10 18 -13',
  ),
  cabelo_cachos: hair(
    'M59 84c0 -32 18 -46 41 -46s41 14 41 46c-8 -10 -18 -14 -24 -20c-10 8 -42 6 -58 20z',
    'M76 58a6 6 0 1 1 8 6M100 50a6 6 0 1 1 8 6M120 58a5 5 0 1 1 6 7',
  ),
  cabelo_coque: hair(
    'M61 88c0 -28 16 -44 39 -44s39 16 39 44c-8 -18 -20 -26 -39 -26s-31 8 -39 26z',
    'M100 45v16M84 48q-8 6 -10 20M116 48q8 6 10 20',
    'M76 60q6 -8 14 -11',
  ),
  cabelo_trancas: hair(
    'M61 90c-2 -30 14 -46 39 -46s41 16 39 46c-6 -18 -20 -28 -39 -34c-19 6 -33 16 -39 34z',
    'M100 45v11M88 47q-12 8 -18 24M112 47q12 8 18 24',
    'M72 64q5 -9 13 -14',
  ),
  cabelo_rabo: hair(
    'M62 86c-2 -26 14 -42 38 -42s40 14 38 42c-4 -14 -12 -20 -20 -24c-14 10 -40 6 -56 24z',
    'M120 50q-18 2 -34 16M108 46q-16 2 -30 16',
    'M76 60q7 -9 17 -12',
  ),
  cabelo_curto: hair(
    'M60 90c-4 -32 12 -54 42 -54c28 0 42 20 38 54c-4 -12 -8 -20 -14 -26c-16 6 -40 4 -52 -2c-6 8 -12 16 -14 28z',
    'M88 40q-8 8 -8 20M108 38q-6 10 -2 24',
    'M74 52q8 -9 20 -11',
  ),
  cabelo_baixo: hair(
    'M61 84c-2 -30 14 -46 39 -46s41 16 39 46c-4 -12 -8 -18 -12 -22h-54c-4 4 -8 10 -12 22z',
    '',
    'M76 52q8 -7 18 -8',
  ),
  cabelo_ondas: hair(
    'M60 88c-6 -30 8 -54 40 -54c34 0 46 24 40 52c-6 -10 -6 -16 -16 -24c-8 -6 -10 -8 -22 -6c-18 2 -36 8 -42 32z',
    'M120 42q-20 -4 -38 12M128 52q-16 -8 -32 -2',
    'M74 54q10 -12 24 -14',
  ),
  cabelo_moicano: hair(
    '<path d="M84 62q-8 -26 2 -44q6 8 8 2q4 -12 10 -12q2 8 8 4q6 18 4 50q-16 -8 -32 0z"/>',
    'M94 24q-2 18 0 32M106 20q2 18 0 36',
  ),
  cabelo_lenco: {
    fill: '<path d="M100 34c-32 0 -46 24 -44 56c2 30 16 56 44 58c28 -2 42 -28 44 -58c2 -32 -12 -56 -44 -56zm0 24c20 0 31 10 31 32c0 26 -13 42 -31 42s-31 -16 -31 -42c0 -22 11 -32 31 -32z" fill="#fff" fill-rule="evenodd"/>',
    stroke: strands('M66 66q12 -20 34 -22M134 66q-12 -20 -34 -22M78 132q22 18 44 0'),
    light: shine('M70 56q10 -14 26 -15'),
  },
  remove: {},
};

/** Hair behind the body. */
export const HAIR_BACKS: Record<string, Drawing> = {
  fundo_longo: hair(
    'M52 92c0 -44 26 -62 48 -62s48 18 48 62c0 30 6 44 10 62h-116c4 -18 10 -32 10 -62z',
    'M58 104q-2 24 -8 44M142 104q2 24 8 44',
  ),
  fundo_chanel: hair('M54 92c0 -42 24 -60 46 -60s46 18 46 60c0 16 2 26 0 34h-92c-2 -8 0 -18 0 -34z'),
  fundo_cachos: hair(
    ring(CURLS, 19),
    'M48 84a6 6 0 1 1 6 8M60 50a6 6 0 1 1 8 5M134 48a6 6 0 1 1 7 7M146 82a6 6 0 1 1 5 8',
  ),
  fundo_coque: hair(
    '<circle cx="100" cy="29" r="18"/><path d="M60 90c-2 -34 16 -50 40 -50s42 16 40 50z"/>',
    'M90 24a11 11 0 0 1 20 2',
  ),
  fundo_trancas: hair(
    `${braid(57, -1.5)}${braid(143, 1.5)}<path d="M60 96c-2 -36 16 -54 40 -54s42 18 40 54z"/>`,
    'M50 106q8 4 14 -1M48 119q8 4 14 -1M47 132q7 4 13 -1M136 105q6 5 14 1M138 118q6 5 14 1M140 131q6 5 13 1',
  ),
  fundo_rabo: hair(
    'M128 46c34 -12 50 16 42 46c-4 18 -14 26 -12 46c-20 -12 -22 -32 -18 -52c2 -14 -4 -24 -14 -28z',
    'M146 54q16 14 8 42q-4 14 -4 24',
  ),
  fundo_lenco: hair(
    'M58 84c0 40 -8 66 -22 76h128c-14 -10 -22 -36 -22 -76z',
    'M60 116q-4 22 -12 36M140 116q4 22 12 36',
  ),
};
