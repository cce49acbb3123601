/** Colours of a medal: `strong` for ribbon and rim, `ground` for the background, `dark` for dark shapes. */
type Colors = [strong: string, ground: string, dark: string];

/**
 * The order inside the tuple matters, because `medalPicture` takes the colours by position. Medals
 * share these tuples, so a change here recolours the ribbon, rim and background of each medal that
 * names this one.
 */
const GREEN: Colors = ['#4d9674', '#e5f3ec', '#2f7d5c'];
/**
 * Shapes with colours of their own ignore the palette. Medal 2 uses neither "S" nor "D", so this
 * red shows only around its picture.
 */
const RED: Colors = ['#bf6a54', '#f8e6df', '#8c4230'];
/**
 * The strong tone is also written out as a literal in medals 8 and 49, which have other palettes.
 * Changing it here leaves those two as they are.
 */
const GOLD: Colors = ['#e0a018', '#fff3dc', '#a8740a'];
const VIOLET: Colors = ['#7068cf', '#eae8fb', '#4338a8'];
/**
 * The middle colour has no letter of its own in the shapes, so a shape can't refer to it. Details
 * that should stand out from the strong colour are mostly drawn in white instead.
 */
const BLUE: Colors = ['#3563df', '#e1e9fd', '#1f409f'];
const PINK: Colors = ['#d0608d', '#fbe6ef', '#973a60'];

/**
 * Helpers that draw shapes, 80 units wide with the origin in the middle. `S` stands for the strong colour,
 * `D` for the dark one.
 */
const fill = (path: string, color = 'S') => `<path d="${path}" fill="${color}"/>`;
/**
 * Uses the dark colour unless told otherwise, while the other helpers start from the strong one.
 * Round caps lengthen a stroke by half its width at each end: the 16 units of `M-8 -34h16` with a
 * width of 8 cover x = -12 to 12.
 */
const line = (path: string, color = 'D', width = 5) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * Later shapes cover earlier ones, so the order of calls matters. In medal 37 the teeth reach
 * inwards to 20 units from the centre, and the dot with a radius of 25 is drawn after them to hide
 * their inner ends. The white dot comes last to form the hole.
 */
const dot = (x: number, y: number, radius: number, color = 'S') =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${color}"/>`;
/**
 * SVG centres a stroke on its outline, so half of the width lies outside the radius. A radius of
 * 30 with the default width of 6 covers 27 to 33 units from the centre, which counts when a ring
 * has to fit into the medal.
 */
const ring = (x: number, y: number, radius: number, color = 'S', width = 6) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="${color}" stroke-width="${width}"/>`;
/**
 * Repeats a shape at equal angles around the origin, so the shape must be drawn away from the
 * centre, as a rule above it with negative y. A count of 8 gives steps of 45 degrees: index 0
 * stays at the top and index 2 is turned by 90 degrees to the right. `offset` turns the whole set,
 * in degrees.
 */
const around = (count: number, shape: string, offset = 0) =>
  Array.from(
    { length: count },
    (_, index) => `<g transform="rotate(${offset + (index * 360) / count})">${shape}</g>`,
  ).join('');

/**
 * Transforms apply from right to left: the bean is shrunk, then tilted, then moved down by 8
 * units. The scale of 0.26 makes the ellipse of 68 by 100 units about 18 by 26, and thins its line
 * from 6 to about 1.6. Its colours are fixed, so it looks the same with any palette.
 */
const BEAN =
  '<g transform="translate(0 8) rotate(20) scale(0.26)"><ellipse rx="34" ry="50" fill="#6b3a1f"/><path d="M3 -43C-15 -24 17 -8 2 11C-9 26 -1 37 -3 43" fill="none" stroke="#fff" stroke-opacity="0.55" stroke-width="6" stroke-linecap="round"/></g>';

/** Keyed by the number in the file name. Numbers 18 and 19 don't exist. */
const MEDALS: Record<number, [Colors, string]> = {
  1: [
    GREEN,
    '<path d="M0 30V-6M0 4c-26 0 -32 -16 -32 -28c20 0 32 10 32 28zM0 -4c0 -20 12 -30 32 -30c0 16 -8 30 -32 30z" fill="S" stroke="D" stroke-width="4" stroke-linejoin="round"/>',
  ],
  2: [
    RED,
    `${fill('M-24 -18q-10 26 0 46h48q10 -20 0 -46z', '#d8b08a')}${fill('M-18 -30h36l-6 12h-24z', '#bf8f66')}${BEAN}`,
  ],
  3: [
    GOLD,
    `${fill('M-28 -10h48v14c0 18 -10 24 -24 24s-24 -6 -24 -24z', '#fff')}${line('M20 -4c16 -2 16 18 -2 16', '#fff', 6)}${line('M-14 -18q-6 -8 0 -16M2 -18q-6 -8 0 -16', '#c98a10')}`,
  ],
  4: [VIOLET, `${dot(0, 4, 28, '#fff')}${line('M0 4V-14M0 4l12 8', 'D', 6)}${line('M-8 -34h16', 'D', 8)}`],
  5: [BLUE, fill('M-10 -30h20l18 62h-56z') + line('M0 -24v10M0 -4v12M0 18v12', '#fff')],
  6: [GOLD, fill('M0 -34l10 22l24 3l-18 16l5 24l-21 -12l-21 12l5 -24l-18 -16l24 -3z')],
  7: [
    GOLD,
    `${line('M-18 -22h-12q0 20 16 22M18 -22h12q0 20 -16 22', 'D')}${fill('M-20 -30h40v16q0 22 -20 24q-20 -2 -20 -24z')}${fill('M-4 8h8v12h-8zM-16 20h32v9h-32z', 'D')}`,
  ],
  8: [
    BLUE,
    `${fill('M-12 14l-14 12l2 -20zM12 14l14 12l-2 -20z', 'D')}${fill('M0 -38q18 18 14 52h-28q-4 -34 14 -52z')}${dot(0, -8, 7, '#fff')}${fill('M-8 18h16l-8 18z', '#e0a018')}`,
  ],
  9: [
    RED,
    `${fill('M0 -16q-14 -12 -34 -8v42q20 -4 34 8z')}${fill('M0 -16q14 -12 34 -8v42q-20 -4 -34 8z', 'D')}${line('M-26 -10q10 -1 18 4M-26 2q10 -1 18 4', '#fff', 3)}`,
  ],
  10: [
    GOLD,
    `${fill('M0 -34a22 22 0 0 1 12 40v10h-24v-10a22 22 0 0 1 12 -40z')}${line('M-9 23h18M-6 31h12', 'D')}${line('M-10 -14q2 -10 10 -11', '#fff', 4)}`,
  ],
  11: [PINK, fill('M0 30c-46 -28 -34 -60 -14 -58q10 1 14 12q4 -11 14 -12c20 -2 32 30 -14 58z')],
  12: [
    RED,
    `${fill('M2 -38q24 22 24 44a26 26 0 0 1 -52 0q0 -14 10 -24q2 10 8 12q-4 -18 10 -32z')}${fill('M1 -4q13 12 12 22a13 13 0 0 1 -26 0q0 -8 6 -12q2 5 5 5q-2 -8 3 -15z', '#ffd98a')}`,
  ],
  13: [GOLD, fill('M8 -36l-30 40h18l-8 32l32 -42h-18z')],
  14: [
    VIOLET,
    `${fill('M-30 -18l14 14l16 -24l16 24l14 -14l-6 40h-48z')}${dot(-30, -21, 4, 'D')}${dot(0, -31, 4, 'D')}${dot(30, -21, 4, 'D')}${fill('M-24 26h48v7h-48z', 'D')}`,
  ],
  15: [RED, ring(0, 0, 30) + ring(0, 0, 16) + dot(0, 0, 6, 'D') + line('M0 0l26 -28M20 -30l6 2l2 6', 'D', 4)],
  16: [
    BLUE,
    `${fill('M-38 28l26 -48l18 32z', 'D')}${fill('M-16 28l28 -52l26 52z')}${fill('M12 -24l-9 17l7 -3l5 6l6 -5z', '#fff')}`,
  ],
  17: [GREEN, line('M-16 -32v66', 'D', 6) + fill('M-13 -30q16 -8 26 0t20 0v28q-10 8 -20 0t-26 0z')],
  20: [GOLD, ring(-12, -12, 15, 'S', 9) + line('M0 0l28 28M18 18l8 -8M26 26l7 -7', 'D', 7)],
  21: [
    GREEN,
    fill('M0 -34q14 10 30 10q2 40 -30 58q-32 -18 -30 -58q16 0 30 -10z') +
      line('M-13 0l10 11l18 -20', '#fff', 7),
  ],
  22: [
    VIOLET,
    `${fill('M-32 -24h64v40h-34l-16 16v-16h-14z')}${dot(-15, -4, 4.5, '#fff')}${dot(0, -4, 4.5, '#fff')}${dot(15, -4, 4.5, '#fff')}`,
  ],
  23: [
    PINK,
    `${dot(14, -14, 11, 'D')}${fill('M-4 30q0 -28 18 -28t20 28z', 'D')}${dot(-12, -12, 13)}${fill('M-34 32q0 -30 22 -30t22 30z')}`,
  ],
  24: [
    BLUE,
    `${fill('M-18 -26h36l16 18l-34 42l-34 -42z')}${line('M-32 -8h64M-12 -8l12 40l12 -40l-12 -17z', '#fff', 3)}`,
  ],
  25: [GOLD, dot(0, 0, 17) + around(8, line('M0 -25v-9', 'S', 7))],
  26: [
    VIOLET,
    fill('M12 -32a32 32 0 1 0 20 46a26 26 0 0 1 -20 -46z') + dot(20, -16, 4, 'D') + dot(28, 0, 3, 'D'),
  ],
  27: [GREEN, fill('M-28 30q-8 -56 58 -60q4 64 -48 54z') + line('M-30 34q20 -34 42 -46', '#fff', 4)],
  28: [
    GREEN,
    `${fill('M-5 8h10v26h-10z', '#8c6239')}${dot(-14, -2, 15)}${dot(14, -2, 15)}${dot(0, -17, 17, 'D')}`,
  ],
  29: [BLUE, ring(0, -26, 7) + line('M0 -18v48M-13 -8h26M-28 8q2 22 28 24q26 -2 28 -24', 'D', 6)],
  30: [
    RED,
    ring(0, 0, 30) + fill('M18 -18l-10 26l-8 -8z', 'D') + fill('M-18 18l10 -26l8 8z') + dot(0, 0, 3, '#fff'),
  ],
  31: [
    BLUE,
    `${fill('M-36 -20h42v36h-42z')}${fill('M9 -8h16l10 12v12h-26z', 'D')}${dot(-20, 19, 8, 'D')}${dot(20, 19, 8, 'S')}${dot(-20, 19, 3, '#fff')}${dot(20, 19, 3, '#fff')}`,
  ],
  32: [
    GREEN,
    `${ring(-20, 12, 13, 'D', 5)}${ring(20, 12, 13, 'D', 5)}${line('M-20 12l10 -24h18l12 24M-10 -12l12 24l6 -24M-20 12h22M4 -20h10', 'S')}`,
  ],
  33: [
    VIOLET,
    fill(
      'M34 -34q-8 -4 -16 4l-10 10l-34 -8l-6 6l28 16l-12 13l-11 -2l-5 5l14 8l8 14l5 -5l-2 -11l13 -12l16 28l6 -6l-8 -34l10 -10q8 -8 4 -16z',
    ),
  ],
  34: [PINK, `${fill('M-34 -16h16l6 -10h24l6 10h16v42h-68z')}${dot(0, 4, 15, '#fff')}${dot(0, 4, 9, 'D')}`],
  35: [VIOLET, line('M-14 20v-44l32 -8v44', 'S', 6) + dot(-22, 21, 10, 'D') + dot(10, 13, 10, 'D')],
  36: [GOLD, fill('M-28 -20h18q-6 -16 8 -16t8 16h20v18q16 -6 16 8t-16 8v16h-54v-18q12 4 12 -7t-12 -7z')],
  37: [RED, around(8, fill('M-6 -34h12v14h-12z')) + dot(0, 0, 25) + dot(0, 0, 11, '#fff')],
  38: [
    GOLD,
    '<g transform="rotate(45)"><path d="M-8 -34h16v46h-16z" fill="S"/><path d="M-8 12h16l-8 18z" fill="#f3d6a4"/><path d="M-3 23h6l-3 7z" fill="D"/><path d="M-8 -40h16v9h-16z" fill="D"/></g>',
  ],
  39: [
    BLUE,
    `${fill('M-22 0v18q22 14 44 0v-18l-22 10z', 'D')}${fill('M0 -24l38 16l-38 16l-38 -16z')}${line('M32 -6v22', 'D', 4)}${dot(32, 19, 4, 'D')}`,
  ],
  40: [
    GREEN,
    `${fill('M-32 -24h64v42h-64z', '#fff')}${line('M-20 -12h40M-20 -2h28', 'S', 4)}${fill('M8 12l-4 24l10 -6l10 6l-4 -24z', 'D')}${dot(14, 10, 10)}`,
  ],
  41: [BLUE, dot(0, 0, 31) + line('M-30 0h60M0 -30v60M0 -30q-30 30 0 60M0 -30q30 30 0 60', '#fff', 3)],
  42: [
    VIOLET,
    `${fill('M-18 -28h36q0 18 -14 28q14 10 14 28h-36q0 -18 14 -28q-14 -10 -14 -28z', '#fff')}${fill('M-11 -16h22q-3 9 -11 14q-8 -5 -11 -14zM-14 28q2 -12 14 -16q12 4 14 16z')}${line('M-22 -30h44M-22 30h44', 'D', 7)}`,
  ],
  43: [
    PINK,
    `${fill('M-26 -2h52v34h-52z')}${fill('M-31 -16h62v14h-62z', 'D')}${fill('M-5 -16h10v48h-10z', '#fff')}${line('M0 -17q-22 -2 -16 -14q8 -6 16 14q8 -20 16 -14q6 12 -16 14z', 'S')}`,
  ],
  44: [
    RED,
    `${line('M-13 12q6 12 12 22M14 4q-6 16 -14 30', 'D', 3)}<ellipse cx="-14" cy="-8" rx="15" ry="19" fill="S"/><ellipse cx="15" cy="-15" rx="15" ry="19" fill="D"/>${line('M-22 -14q2 -6 7 -7M7 -21q2 -6 7 -7', '#fff', 3)}`,
  ],
  45: [
    GOLD,
    `${fill('M-32 -4h14v34h-14z', 'D')}${fill('M-14 -4l14 -30q12 0 9 14l-2 10h20q9 2 6 11l-6 22q-2 7 -9 7h-32z')}`,
  ],
  46: [
    GREEN,
    `${fill('M4 -36l24 24l-24 34l-24 -34z')}${line('M4 -36v58M-20 -12h48', '#fff', 3)}${line('M4 22q-14 2 -12 8t-14 6', 'D', 4)}`,
  ],
  47: [
    VIOLET,
    `${line('M0 -30v54q0 10 -10 8q-4 -2 -4 -6', 'D')}${fill('M-34 2a34 32 0 0 1 68 0q-9 -8 -17 0q-8 -8 -17 0q-9 -8 -17 0q-8 -8 -17 0z')}`,
  ],
  48: [
    BLUE,
    fill('M-34 0q24 -32 48 -4l18 -16v40l-18 -16q-24 28 -48 -4z') +
      dot(-16, -5, 4, '#fff') +
      line('M-2 -9q6 9 0 18', '#fff', 3),
  ],
  49: [
    RED,
    `${fill('M-30 -16q12 -14 24 -4q4 12 18 12l22 -12q-2 40 -34 42q-26 0 -24 -28z')}${fill('M-30 -16l-9 6l10 4z', '#e0a018')}${dot(-19, -12, 3, '#fff')}${line('M2 2q8 10 20 2', '#fff', 3)}`,
  ],
  50: [PINK, around(6, '<ellipse cy="-19" rx="10" ry="14" fill="S"/>') + dot(0, 0, 10, '#ffd23f')],
  51: [
    GREEN,
    `${line('M-13 -6v-10q0 -14 13 -14q11 0 13 9', 'D', 7)}${fill('M-24 -6h48v36h-48z')}${dot(0, 9, 5, '#fff')}${line('M0 11v9', '#fff')}`,
  ],
  52: [GOLD, fill('M-32 30v-14h16v-14h16v-14h16v-14h16v56z') + line('M-30 -2l26 -26M-14 -29h11v11', 'D')],
  53: [
    VIOLET,
    fill('M-30 6h14v24h-14zM-8 -8h14v38h-14zM14 -24h14v54h-14z') + line('M-30 -8l20 -14l12 6l18 -18', 'D', 4),
  ],
  54: [
    BLUE,
    line(
      'M0 0c-10 -14 -16 -16 -20 -16a16 16 0 0 0 0 32c10 0 30 -32 40 -32a16 16 0 0 1 0 32c-4 0 -10 -2 -20 -16z',
      'S',
      9,
    ),
  ],
};

/** Draws the picture of an achievement, such as `aurora/conquistas/achievement01.png`. */
export function medalPicture(path: string): string | undefined {
  // Demands exactly two digits and the whole path, so `achievement1.png` or a deeper folder does
  // not match. `match` returns null then, and the empty array turns that into an undefined
  // `number` instead of an error.
  const [, number] = path.match(/^\w+\/conquistas\/achievement(\d\d)\.png$/) ?? [];
  // `Number` drops the leading zero, so "01" finds key 1. An undefined `number` becomes NaN, which
  // is no key of the table, so a path of another form ends in the same early return as a number
  // without a medal.
  const medal = MEDALS[Number(number)];
  if (!medal) return;
  // These names depend on the order in `Colors`. `shapes` still contains the letters in place of
  // colours at this point.
  const [[strong, ground, dark], shapes] = medal;
  // The quotes are part of the search, so only whole attribute values are replaced: `fill="S"`
  // becomes `fill="#4d9674"` for a green medal, while a capital S or D inside path data stays
  // untouched. A new shape must therefore write the letter alone between double quotes.
  const drawn = shapes.replaceAll('"S"', `"${strong}"`).replaceAll('"D"', `"${dark}"`);
  // Painted from back to front: ribbon tails, rim, background, shapes. The tails start at y = 98,
  // behind the disc that ends at y = 128, so their upper edges are hidden. The radii of 60 and 48
  // leave a rim of 12 units. The shapes have their origin in the middle, so the group moves it to
  // the centre of the disc at (80, 68).
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 160" width="160" height="160"><path d="M52 98l-16 52l26 -12l14 18l14 -44zM108 98l16 52l-26 -12l-14 18l-14 -44z" fill="${strong}"/><circle cx="80" cy="68" r="60" fill="${strong}"/><circle cx="80" cy="68" r="48" fill="${ground}"/><g transform="translate(80 68)">${drawn}</g></svg>`;
}
