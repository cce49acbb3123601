/** Colours that a colourable item can have, hexadecimal without "#", in the order of the rainbow. */
export const storePalette = (
  'ff0000 ff4000 ff8000 ffbf00 e8e866 bfff00 80ff00 5fd138 4ff04f ' +
  '22b547 00ff80 00ffbf 00ffff 00bfff 0080ff 0040ff 2323e8 4000ff ' +
  '8000ff bf00ff c92ac9 ff00bf ff0080 de335e c21919 0f0f0f e7e5eb'
).split(' ');
