/** The numbers of the built-in pictures. Pictures 18 and 19 do not exist. */
const NUMBERS = Array.from({ length: 54 }, (_, index) => index + 1).filter(
  (number) => number !== 18 && number !== 19,
);

export const achievementIconLibrary = () =>
  NUMBERS.map((number) => ({
    path: '_base/conquistas',
    filename: `achievement${String(number).padStart(2, '0')}.png`,
  }));
