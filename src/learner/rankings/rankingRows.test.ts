/*
 * Checks how service rows are normalised, put in order and measured for bars, and how points are
 * gathered by module. The row cases pass through `readRow` first, so ordering and widths are
 * tested on its converted values; the module case uses bare `rounds` lists.
 */
import { expect, test } from 'vitest';
import { averagePoints, modulesOf } from './moduleTable';
import {
  barBeside,
  barOfPerson,
  type RankedRound,
  readRow,
  type ServiceRow,
  withOwnFirst,
} from './rankingRows';

test('readRow reads the rows of both services alike', () => {
  // The doubled space and the capitals must disappear, and the texts '5', '2' and 'true' must
  // equal the typed values below.
  const legacy = readRow({ userid: '5', name: 'ANTÔNIO  schüler', position: '2', myRanking: 'true' });
  const api = readRow({ userId: 5, userName: 'antônio schüler', position: 2, isMyRanking: true });
  expect(legacy).toEqual(api);
  expect(api).toMatchObject({ userId: '5', name: 'Antônio Schüler', isOwn: true });
  // People who don't compete have no place, so their row is not highlighted.
  expect(readRow({ userId: 5, position: -1, isMyRanking: true }, 5).isOwn).toBe(false);
});

const person = (userId: number, own: ServiceRow = {}) => readRow({ userId, position: userId, ...own }, 9);

test.each([
  ['learners below the best come first', 2, 3, '9 1 2'],
  ['the last of the best stay in their place', 3, 3, '1 2 9'],
  ['all stay where all are shown', undefined, 3, '1 2 9'],
])('the order of a ranking: %s', (_, best, position, order) => {
  const rows = [person(1), person(2), person(9, { position })];
  expect(
    withOwnFirst(rows, best)
      .map(({ userId }) => userId)
      .join(' '),
  ).toBe(order);
});

test('the learner’s group stays at its place in the ranking', () => {
  // Group 2 is marked and its position 2 exceeds the best 1, so only the missing `userId` keeps it
  // from moving up.
  const groups = [1, 2].map((groupId) => readRow({ groupId, position: groupId, myRanking: groupId === 2 }));
  expect(withOwnFirst(groups, 1)).toEqual(groups);
});

test.each<[ServiceRow, alone: number, besideForty: number]>([
  [{ score: '20', maxScore: '50', showScoreAsPercentage: 'false' }, 40, 50],
  [{ score: 20, maxScore: 50, percentageScore: 39.6, showScoreAsPercentage: true }, 40, 50],
  [{ score: 0, maxScore: 0 }, 0, 0],
])('the width of the bar for %j', (row, alone, besideForty) => {
  const read = readRow(row);
  expect(barOfPerson(read)).toBe(alone);
  // The first place has 40 points, so 20 points give 20 / 40 = 50, whatever the row's own maximum.
  expect(barBeside(readRow({ score: 40, maxScore: 80 }), read)).toBe(besideForty);
  expect(barBeside(readRow({ score: 0 }), read)).toBe(0);
});

test('each module’s column shows its own points, also for people who lack some modules', () => {
  const round = (roundId: string, roundscorebonus: number): RankedRound => ({
    roundId,
    name: roundId,
    status: 'done',
    roundscorebonus,
  });
  const people = [
    { rounds: [round('c', 10)] },
    { rounds: [round('a', 5), round('b', 1), round('c', 20)] },
    { rounds: [round('d', 9), round('c', 0)] },
  ];
  expect(modulesOf(people).map(({ roundId }) => roundId)).toEqual(['a', 'b', 'c', 'd']);
  // The points for c are 10, 20 and 0, at a different index for each person. The 0 counts too: 30
  // / 3 = 10.
  expect(averagePoints(people, 'c')).toBe(10);
});
