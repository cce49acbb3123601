/*
 * Builds a table of layered SVG drawings for garments. Most entries come from `garment`, which
 * supplies the fill, folds and seams of a plain shirt and lets an entry replace whole layers. The
 * strings are put together once, when the module loads. Patterns rely on the clip path "torso",
 * which `strip` and `portrait` in drawing.ts write into each picture, and pictures.ts looks the
 * entries up by their keys.
 */
import type { Drawing } from './drawing';

/** Outline of clothes with a round neck. */
const TORSO = 'M22 200c4 -41 32 -50 58 -52q20 22 40 0c26 2 54 11 58 52z';

/**
 * The default colour is black with an alpha of 59 in hexadecimal, 89 of 255 or about 35 percent,
 * so seams darken the tinted cloth instead of covering it. Without `fill="none"`, SVG would fill
 * the open curves with black.
 */
const line = (path: string, color = '#00000059', width = 2.5) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/**
 * Mirrored around x = 100. An entry that passes its own `stroke` replaces this layer, so it has to
 * add the sleeves again if it wants them.
 */
const SLEEVES = line('M50 176q3 12 3 24M150 176q-3 12 -3 24');
const FOLDS =
  '<path d="M60 200q4 -16 -2 -30M140 200q-4 -16 2 -30" fill="none" stroke="#000" stroke-opacity=".14" stroke-width="6"/>';

/**
 * `own` is spread last, so a given layer replaces the default one and is not added to it. Passing
 * only `light` keeps fill, shadow and stroke, while `stroke: ''` removes the seams, because
 * `painted` skips empty layers.
 */
const garment = (own: Drawing = {}): Drawing => ({
  fill: `<path d="${TORSO}" fill="#fff"/>`,
  shadow: FOLDS,
  stroke: SLEEVES + line('M78 150q22 23 44 0'),
  ...own,
});

/**
 * Needed because patterns reach past the cloth: the stripes run from x = 16 to 184, wider than the
 * shoulders.
 */
const inTorso = (shapes: string) => `<g clip-path="url(#torso)">${shapes}</g>`;

/**
 * Each number gives a band 6 units high that arches upwards. For 164 the upper edge starts at y =
 * 170 and rises to 163 in the middle, since a quadratic curve reaches half of its control offset
 * of 14.
 */
const stripes = [164, 176, 188]
  .map((y) => `<path d="M16 ${y + 6}q84 -14 168 0v6q-84 -14 -168 0z" fill="#fff" opacity=".85"/>`)
  .join('');

/**
 * Two rows of six centres, the lower one shifted 10 to 12 units to the left so that the dots
 * alternate.
 */
const DOTS = [
  ...[
    [50, 176],
    [72, 170],
    [94, 178],
    [116, 172],
    [138, 178],
    [158, 186],
  ],
  ...[
    [38, 190],
    [62, 192],
    [84, 194],
    [106, 194],
    [128, 194],
    [148, 198],
  ],
]
  .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="4" fill="#fff" opacity=".9"/>`)
  .join('');

/**
 * They sit on x = 100, on top of the front seam of the shirt, and therefore belong in `fg`, which
 * is painted after `stroke`.
 */
const BUTTONS = [172, 186].map((y) => `<circle cx="100" cy="${y}" r="2.6" fill="#fff"/>`).join('');

/**
 * Only `fill` takes the colour of the item. Parts in other layers, such as the bib of the
 * dungarees, keep the colours written here.
 */
export const CLOTHES: Record<string, Drawing> = {
  roupa_camiseta: garment(),
  roupa_listras: garment({ light: inTorso(stripes) }),
  roupa_bolinhas: garment({ light: inTorso(DOTS) }),
  roupa_camisa: garment({
    stroke: SLEEVES + line('M100 160v40'),
    light: '<path d="M79 146l21 15l-12 12l-17 -22zM121 146l-21 15l12 12l17 -22z" fill="#fff" opacity=".55"/>',
    fg: BUTTONS,
  }),
  roupa_moletom: garment({
    shadow: `${FOLDS}<path d="M70 148q30 40 60 0q8 4 8 10q-38 40 -76 0q0 -6 8 -10z" fill="#000" opacity=".22"/>`,
    fg: `${line('M88 170v16M112 170v16', '#fff', 3)}<circle cx="88" cy="188" r="2.6" fill="#fff"/><circle cx="112" cy="188" r="2.6" fill="#fff"/>`,
  }),
  roupa_regata: {
    fill: '<path d="M58 200c0 -18 4 -34 10 -50l12 -2q4 24 20 26q16 -2 20 -26l12 2c6 16 10 32 10 50z" fill="#fff"/>',
    stroke: line('M80 149q4 24 20 25q16 -1 20 -25'),
  },
  roupa_jardineira: garment({
    fg: '<path d="M72 200v-30h56v30z" fill="#3e5f8a"/><path d="M74 172l-10 -21M126 172l10 -21" stroke="#3e5f8a" stroke-width="9"/><path d="M86 182h28v14h-28z" fill="#55799f"/><circle cx="77" cy="176" r="3.2" fill="#f2c14e"/><circle cx="123" cy="176" r="3.2" fill="#f2c14e"/>',
  }),
  roupa_avental: garment({
    fg: '<path d="M70 158l6 42h48l6 -42q-30 14 -60 0z" fill="#54270f"/><path d="M88 184h24v4h-24z" fill="#e5a27f"/>',
  }),
  roupa_blazer: garment({
    bg: `<path d="M78 148h44l-22 52z" fill="#fff"/>`,
    fill: '<path d="M22 200c4 -41 32 -50 56 -52l20 52zM178 200c-4 -41 -32 -50 -56 -52l-20 52z" fill="#fff"/><path d="M78 148h44l-22 52z" fill="#fff"/>',
    shadow: `${FOLDS}<path d="M78 148l-14 8l8 10l-6 4l32 30zM122 148l14 8l-8 10l6 4l-32 30z" fill="#000" opacity=".24"/>`,
    stroke: SLEEVES,
    fg: '<path d="M80 148q20 22 40 0l-20 48z" fill="#fbfaf8"/><path d="M100 162l5 6l-3 22l-2 6l-2 -6l-3 -22z" fill="#b04a22"/>',
  }),
  roupa_college: garment({
    light: inTorso('<path d="M14 200v-60h34q8 24 6 60zM186 200v-60h-34q-8 24 -6 60z" fill="#fbf4e6"/>'),
    stroke: line('M100 160v40') + SLEEVES,
    fg: `${line('M77 150q23 24 46 0', '#fbf4e6', 5)}<text x="122" y="188" font-family="Georgia,serif" font-weight="700" font-size="20" fill="#fbf4e6" text-anchor="middle">A</text>`,
  }),
  roupa_heroi: garment({
    bg: '<path d="M14 200c-2 -36 26 -52 64 -55h44c38 3 66 19 64 55z" fill="#c62f39"/>',
    fill: '<path d="M40 200c4 -34 22 -48 42 -52q18 20 36 0c20 4 38 18 42 52z" fill="#fff"/>',
    stroke: '',
    fg: '<path d="M72 146q28 34 56 0l6 8q-34 38 -68 0z" fill="#c62f39"/><path d="M100 172l5 9.5l10.5 1.5l-7.5 7.5l1.8 10.5l-9.8 -5l-9.8 5l1.8 -10.5l-7.5 -7.5l10.5 -1.5z" fill="#ffd23f"/>',
  }),
  roupa_astronauta: garment({
    fill: '<path d="M18 200c4 -45 34 -52 82 -52s78 7 82 52z" fill="#fff"/>',
    stroke: `${SLEEVES}${line('M62 152q38 26 76 0')}`,
    fg: '<path d="M62 148q38 28 76 0l4 10q-42 30 -84 0z" fill="#c9d3de"/><rect x="82" y="178" width="36" height="18" rx="5" fill="#5d7389"/><circle cx="92" cy="187" r="3.5" fill="#ff6b4a"/><circle cx="102" cy="187" r="3.5" fill="#ffd23f"/><circle cx="112" cy="187" r="3.5" fill="#5ee0a0"/>',
  }),
};
