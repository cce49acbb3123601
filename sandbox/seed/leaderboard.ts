import { range } from 'es-toolkit';

const FIRST = [
  'Alice',
  'Bento',
  'Caio',
  'Dandara',
  'Elisa',
  'Fábio',
  'Gilda',
  'Heitor',
  'Inês',
  'João Pedro',
];
const LAST = ['Amaral', 'Barreto', 'Cordeiro', 'D’Ávila', 'Esteves'];
const UNITS = ['Unidade Norte', 'Unidade Sul', 'Centro de Distribuição', 'Matriz'];

/**
 * A company's own ranking data, shown on its ranking page. Every two neighbouring places, such as 1 and 2,
 * have equal scores.
 */
export const leaderboard = range(50).map((place) => ({
  pos: place + 1,
  name: `${UNITS[(place * 7) % UNITS.length]} - ${FIRST[place % FIRST.length]} ${LAST[Math.floor(place / FIRST.length)]}`,
  score: String((98_765 - Math.floor(place / 2) * 1234) / 10).replace('.', ','),
}));
