/** Pictures of ours for achievements. There is no 18 and no 19. */
const NUMBERS = Array.from({ length: 54 }, (_, index) => index + 1).filter(
  (number) => number !== 18 && number !== 19,
);

export const achievementIconLibrary = () =>
  NUMBERS.map((number) => ({
    path: '_base/conquistas',
    filename: `achievement${String(number).padStart(2, '0')}.png`,
  }));
