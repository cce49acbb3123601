/**
 * Colours that learners can choose for an item, in the order of the rainbow. Each has its hexadecimal code
 * and the translation key of its name.
 */
export const storePalette = [
  ['ff0000', 'vyx.store.color.red'],
  ['ff4000', 'vyx.store.color.redorange'],
  ['ff8000', 'vyx.store.color.orange'],
  ['ffbf00', 'vyx.store.color.amber'],
  ['e8e866', 'vyx.store.color.paleyellow'],
  ['bfff00', 'vyx.store.color.lime'],
  ['80ff00', 'vyx.store.color.yellowgreen'],
  ['5fd138', 'vyx.store.color.leafgreen'],
  ['4ff04f', 'vyx.store.color.lightgreen'],
  ['22b547', 'vyx.store.color.green'],
  ['00ff80', 'vyx.store.color.springgreen'],
  ['00ffbf', 'vyx.store.color.aquamarine'],
  ['00ffff', 'vyx.store.color.cyan'],
  ['00bfff', 'vyx.store.color.skyblue'],
  ['0080ff', 'vyx.store.color.lightblue'],
  ['0040ff', 'vyx.store.color.blue'],
  ['2323e8', 'vyx.store.color.darkblue'],
  ['4000ff', 'vyx.store.color.indigo'],
  ['8000ff', 'vyx.store.color.violet'],
  ['bf00ff', 'vyx.store.color.purple'],
  ['c92ac9', 'vyx.store.color.orchid'],
  ['ff00bf', 'vyx.store.color.magenta'],
  ['ff0080', 'vyx.store.color.pink'],
  ['de335e', 'vyx.store.color.raspberry'],
  ['c21919', 'vyx.store.color.darkred'],
  ['0f0f0f', 'vyx.store.color.black'],
  ['e7e5eb', 'vyx.store.color.white'],
] as const;
