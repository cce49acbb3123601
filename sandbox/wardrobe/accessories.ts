/*
 * Holds the SVG markup of hats, glasses, neckwear, beards, earrings and backdrops, each split into
 * the layers of a `Drawing`. The pieces share one field of 200 by 200 units with the face around x
 * = 100, so they fit together without being moved. Shapes in `fill` are white, `shadow` is
 * translucent black, and fixed colours stand mostly in `bg` and `fg`. The strings are built once,
 * when the module loads.
 */
import type { Drawing } from './drawing';

/**
 * The last two digits of an eight-digit colour are its opacity: `#00000059` is black at 89/255,
 * about 35%.
 */
const line = (path: string, color: string, width: number) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
const white = (path: string) => `<path d="${path}" fill="#fff"/>`;

/**
 * Layers of one hat repeat each other's edges, so they have to be moved together. In
 * `chapeu_bone`, the shadow starts with the curve that closes the fill, from (54, 72) to (146,
 * 72). The petals of `chapeu_flor` are one ellipse turned around (134, 56) in steps of 72 degrees,
 * and five of them make the full circle. `chapeu_capacete` has no `fill`, so code that reads a hat
 * can't count on that layer.
 */
export const HATS: Record<string, Drawing> = {
  chapeu_bone: {
    fill: white('M54 72c-2 -34 18 -50 46 -50s48 16 46 50q-46 -14 -92 0z'),
    shadow: '<path d="M54 72q46 -14 92 0l1 -8q-47 -14 -94 0z" fill="#000" opacity=".3"/>',
    stroke: line('M100 22v40M78 26q-8 18 -8 40M122 26q8 18 8 40', '#00000059', 2.5),
    light: line('M68 46q8 -14 22 -17', '#ffffff59', 5),
    fg: '<path d="M50 74q50 -20 100 0q12 6 4 10q-54 -14 -108 0q-8 -4 4 -10z" fill="#3a2a25"/><circle cx="100" cy="22" r="4" fill="#3a2a25"/>',
  },
  chapeu_gorro: {
    fill: `${white('M56 68c-2 -32 18 -48 44 -48s46 16 44 48z')}<circle cx="100" cy="16" r="11" fill="#fff"/>`,
    stroke: line('M76 30q-6 16 -6 34M92 24q-3 18 -3 38M108 24q3 18 3 38M124 30q6 16 6 34', '#00000059', 2.5),
    light: '<rect x="50" y="60" width="100" height="17" rx="8.5" fill="#fff" opacity=".55"/>',
  },
  chapeu_palha: {
    bg: '<path d="M62 64c0 -30 14 -42 38 -42s38 12 38 42z" fill="#ecc67c"/>',
    fill: white('M62 64q-1 -8 0 -13q38 -10 76 0q1 5 0 13z'),
    light: line('M72 44q6 -12 20 -15', '#ffffff73', 4),
    fg: '<ellipse cx="100" cy="67" rx="72" ry="12" fill="#ecc67c"/><path d="M36 65q64 16 128 0M44 71q56 10 112 0" fill="none" stroke="#c79643" stroke-width="2"/>',
  },
  chapeu_cozinha: {
    bg: '<path d="M66 66l-4 -22c-20 -6 -14 -34 10 -32c8 -16 48 -16 56 0c24 -2 30 26 10 32l-4 22z" fill="#fbfaf8"/>',
    fill: white('M64 54q36 -8 72 0l-2 13q-34 -7 -68 0z'),
    fg: line('M82 46v-12M100 43v-16M118 46v-12', '#d8d2cb', 3),
  },
  chapeu_flor: {
    fill: `<g fill="#fff">${[0, 72, 144, 216, 288].map((angle) => `<ellipse cx="134" cy="46" rx="7" ry="9" transform="rotate(${angle} 134 56)"/>`).join('')}</g>`,
    fg: '<circle cx="134" cy="56" r="6" fill="#ffc933"/><path d="M146 66q12 0 14 12q-13 1 -16 -9z" fill="#4d9674"/>',
  },
  chapeu_laco: {
    fill: white('M100 42l-26 -14q-8 14 0 30l26 -12l26 12q8 -16 0 -30z'),
    shadow: '<path d="M100 42l-14 -4v10zM100 42l14 -4v10z" fill="#000" opacity=".35"/>',
    light: '<circle cx="100" cy="43" r="7" fill="#fff" opacity=".5"/>',
  },
  chapeu_fones: {
    fill: `${line('M58 90c-4 -40 16 -58 42 -58s46 18 42 58', '#fff', 8)}<rect x="48" y="80" width="17" height="30" rx="8" fill="#fff"/><rect x="135" y="80" width="17" height="30" rx="8" fill="#fff"/>`,
    shadow:
      '<g fill="#000" opacity=".35"><rect x="59" y="82" width="7" height="26" rx="3.5"/><rect x="134" y="82" width="7" height="26" rx="3.5"/></g>',
    light: line('M66 58q8 -18 28 -21', '#ffffff80', 3),
  },
  chapeu_festa: {
    fill: white('M100 4l34 62q-34 10 -68 0z'),
    light: '<path d="M92 20l12 -8l7 12l-24 16zM78 46l38 -22l8 14l-50 30z" fill="#fff" opacity=".6"/>',
    fg: '<circle cx="100" cy="6" r="8" fill="#ffd23f"/><path d="M64 68q36 10 72 0" fill="none" stroke="#ffd23f" stroke-width="6" stroke-linecap="round"/>',
  },
  chapeu_coroa: {
    fill: white('M62 64l-6 -38l24 16l20 -26l20 26l24 -16l-6 38q-38 -10 -76 0z'),
    shadow: '<path d="M62 64q38 -10 76 0l2 -10q-40 -10 -80 0z" fill="#000" opacity=".25"/>',
    light: line('M66 40l2 12M100 28v14', '#ffffff99', 3),
    fg: '<circle cx="56" cy="25" r="5" fill="#fff3c4"/><circle cx="100" cy="15" r="5.5" fill="#fff3c4"/><circle cx="144" cy="25" r="5" fill="#fff3c4"/><circle cx="100" cy="50" r="5" fill="#e0455e"/><circle cx="80" cy="53" r="3.5" fill="#3d8bd4"/><circle cx="120" cy="53" r="3.5" fill="#3d8bd4"/>',
  },
  chapeu_capacete: {
    light: '<circle cx="100" cy="88" r="66" fill="#dcefff" opacity=".22"/>',
    fg: `<circle cx="100" cy="88" r="66" fill="none" stroke="#f4f7fa" stroke-width="7"/><circle cx="100" cy="88" r="70" fill="none" stroke="#b9c6d4" stroke-width="2"/>${line('M52 66q10 -26 34 -34', '#ffffffcc', 7)}${line('M47 84v4', '#ffffffcc', 7)}`,
  },
};

/**
 * Uses `shapes` twice, as faint glass and as the outline of the frame. They must not set a fill or
 * stroke of their own, which would override that of the group. The default bridge runs from x = 97
 * to 103, the gap between the square lenses, and includes two short side pieces. A caller's own
 * bridge replaces all of it.
 */
const lenses = (shapes: string, bridge = 'M97 92q3 -3 6 0M75 91l-9 -2M125 91l9 -2'): Drawing => ({
  light: `<g fill="#fff" opacity=".16">${shapes}</g>`,
  fill: `<g fill="none" stroke="#fff" stroke-width="3.4">${shapes}<path d="${bridge}" stroke-linecap="round"/></g>`,
});

/**
 * Drawn around its own origin, so that `translate` can place it. With a scale of 1.35 at y = 92,
 * the tip at 12 lands at 92 + 16.2 = 108.2.
 */
const HEART = 'M0 12c-14 -9 -13 -20 -6 -20q4 0 6 4q2 -4 6 -4c7 0 8 11 -6 20z';

export const GLASSES: Record<string, Drawing> = {
  oculos_redondo: lenses('<circle cx="86" cy="93" r="11.5"/><circle cx="114" cy="93" r="11.5"/>'),
  oculos_quadrado: lenses(
    '<rect x="73" y="83" width="24" height="18" rx="5"/><rect x="103" y="83" width="24" height="18" rx="5"/>',
  ),
  oculos_gatinho: lenses(
    '<path d="M70 82q14 -1 26 5q2 16 -11 16q-12 0 -15 -21zM130 82q-14 -1 -26 5q-2 16 11 16q12 0 15 -21z"/>',
    'M96 90q4 -3 8 0',
  ),
  oculos_sol: {
    fill: '<g fill="#fff"><path d="M70 84h27q2 20 -13 20q-13 0 -14 -20zM103 84h27q-1 20 -14 20q-15 0 -13 -20z"/><path d="M95 84h10v4h-10zM64 85h8v4h-8zM128 85h8v4h-8z"/></g>',
    light: line('M76 98l8 -10M109 98l8 -10', '#ffffff73', 3.5),
  },
  oculos_coracao: {
    fill: `<g fill="#fff"><path transform="translate(85 92) scale(1.35)" d="${HEART}"/><path transform="translate(115 92) scale(1.35)" d="${HEART}"/><path d="M92 87h16v3.5h-16z"/></g>`,
    light: line('M77 89q1 -4 5 -4M107 89q1 -4 5 -4', '#ffffffb3', 3),
  },
};

/** Shape around the neck. The chin covers its upper edge. */
const BAND = 'M68 138q32 26 64 0q9 10 2 21q-34 22 -68 0q-7 -11 2 -21z';

/**
 * `BAND` ends closed, so the hanging end of the scarf can follow in the same path. That end
 * reaches down to y = 198 between x = 116 and 142, and the fringe lines start on this edge.
 */
export const NECKWEAR: Record<string, Drawing> = {
  pescoco_cachecol: {
    fill: white(`${BAND}M112 158l22 -6l8 46h-26z`),
    shadow: '<path d="M112 162l22 -8l1 9l-22 8z" fill="#000" opacity=".3"/>',
    light: line('M72 150q28 20 56 0M116 178l24 -2M118 188l24 -2', '#ffffff8c', 4),
    stroke: line('M118 198v-6M125 198v-6M132 198v-6M139 198v-6', '#00000059', 2),
  },
  pescoco_borboleta: {
    fill: white('M100 158l-26 -13q-6 13 0 27l26 -12l26 12q6 -14 0 -27z'),
    shadow: '<path d="M100 158l-15 -5v11zM100 158l15 -5v11z" fill="#000" opacity=".3"/>',
    light: '<rect x="94" y="151" width="12" height="14" rx="4" fill="#fff" opacity=".45"/>',
  },
};

/**
 * Both halves meet at the lowest point, (100, 138). The upper edge arches between x = 84 and 116.
 */
const CHIN = 'M66 96c0 26 12 42 34 42s34 -16 34 -42c-4 8 -10 10 -18 10q-16 -6 -32 0c-8 0 -14 -2 -18 -10z';

/**
 * The full beard encloses the short curve of its `fg`, which therefore shows only when `fg` is
 * painted over `fill`.
 */
export const BEARDS: Record<string, Drawing> = {
  barba_cheia: {
    fill: white(CHIN),
    light: line('M74 114q4 12 12 17', '#ffffff2e', 4),
    fg: line('M90 115q10 7 20 0', '#f6d9cc', 4),
  },
  barba_bigode: {
    fill: white(
      'M100 104q-8 -4 -16 2q-4 4 -9 3q4 7 13 6q8 0 12 -5q4 5 12 5q9 1 13 -6q-5 1 -9 -3q-8 -6 -16 -2z',
    ),
  },
  barba_cavanhaque: { fill: white('M90 121q10 4 20 0q2 16 -10 18q-12 -2 -10 -18z') },
};

/**
 * The pairs mirror each other around x = 100, such as 59 and 141. The highlights of the pearls
 * don't: both sit 1.5 units to the upper left, as if lit from one side. After its start, the
 * star's path uses relative steps only, so one outline serves both ears.
 */
export const EARRINGS: Record<string, Drawing> = {
  brinco_argola: {
    fill: '<g fill="none" stroke="#fff" stroke-width="3.5"><circle cx="59" cy="109" r="7.5"/><circle cx="141" cy="109" r="7.5"/></g>',
  },
  brinco_perola: {
    fill: '<g fill="#fff"><circle cx="60" cy="104" r="4.5"/><circle cx="140" cy="104" r="4.5"/></g>',
    light:
      '<g fill="#fff" opacity=".8"><circle cx="58.5" cy="102.5" r="1.5"/><circle cx="138.5" cy="102.5" r="1.5"/></g>',
  },
  brinco_estrela: {
    fill: `<g fill="#fff">${[60, 140].map((x) => `<path d="M${x} 101l2.6 5l5.6 .8l-4 4l1 5.6l-5.2 -2.6l-5.2 2.6l1 -5.6l-4 -4l5.6 -.8z"/>`).join('')}</g>`,
  },
};

const FIELD = '<rect width="200" height="200" fill="#fff"/>';
/**
 * The stalk is at the origin and the leaf grows upwards, so `rotate` turns it around the stalk and
 * `translate` sets where the stalk stands.
 */
const LEAF = 'M0 0c-4 -16 2 -28 14 -34c6 14 2 28 -14 34z';

/**
 * Each backdrop fills the whole field first. The dots shift every second row by 20, so x runs from
 * 20 to 180 in one row and from 40 to 200 in the next. The twelve rays are 190 units long, more
 * than the 147 or so from (100, 92) to the farthest corner. The lists of numbers hold x, y and
 * angle for leaves, but x, y and radius for stars. The night sky covers the fill at 84%, so a
 * little of it still shows.
 */
export const BACKDROPS: Record<string, Drawing> = {
  cenario_liso: { fill: FIELD },
  cenario_sol: {
    fill: FIELD,
    light:
      '<circle cx="100" cy="92" r="80" fill="#fff" opacity=".45"/><circle cx="100" cy="92" r="62" fill="#fff" opacity=".4"/>',
  },
  cenario_bolinhas: {
    fill: FIELD,
    light: `<g fill="#fff" opacity=".6">${[0, 1, 2, 3, 4, 5].flatMap((row) => [0, 1, 2, 3, 4].map((column) => `<circle cx="${20 + column * 40 + (row % 2) * 20}" cy="${16 + row * 34}" r="6"/>`)).join('')}</g>`,
  },
  cenario_raios: {
    fill: FIELD,
    light: `<g fill="#fff" opacity=".42">${[0, 30, 60, 90, 120, 150, 180, 210, 240, 270, 300, 330].map((angle) => `<path d="M100 92l-22 -190h44z" transform="rotate(${angle} 100 92)"/>`).join('')}</g>`,
  },
  cenario_folhas: {
    fill: FIELD,
    fg: `<g fill="#4d9674" opacity=".75">${[
      [24, 70, -20],
      [14, 120, -50],
      [38, 30, 10],
      [172, 64, 0],
      [186, 112, 30],
      [158, 28, -20],
    ]
      .map(
        ([x, y, angle]) => `<path d="${LEAF}" transform="translate(${x} ${y}) rotate(${angle}) scale(1.3)"/>`,
      )
      .join('')}</g>`,
  },
  cenario_estrelas: {
    fill: FIELD,
    light: '<rect width="200" height="200" fill="#1b1a4a" opacity=".84"/>',
    fg: `<g fill="#fff8d6">${[
      [22, 30, 3],
      [50, 14, 2],
      [160, 24, 3.5],
      [184, 60, 2],
      [14, 84, 2.5],
      [176, 104, 3],
      [30, 130, 2],
      [130, 10, 2],
      [40, 56, 1.5],
      [168, 140, 2],
    ]
      .map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}"/>`)
      .join(
        '',
      )}</g><circle cx="162" cy="58" r="11" fill="#ffe08a"/><ellipse cx="162" cy="58" rx="20" ry="4" fill="none" stroke="#f6b04a" stroke-width="3" transform="rotate(-18 162 58)"/>`,
  },
};
