/*
 * Checks how the time left of an attempt follows from its own limit, its module's end and its
 * status. The tables pass a fixed present to the calculations with dates, while the last test uses
 * the real running clock, because `keptRound` takes no time as an argument.
 */
import { expect, test } from 'vitest';
import type { StoreState } from '../store/store';
import { runningTime } from '../time/runningTime';
import { keptRound } from './roundService';
import { announcedTime, secondsLeft, selectEndOfTry } from './timeLimit';

/**
 * The end dates below carry no offset. Their expected results hold only if `readDate` takes them
 * day first and at UTC-3: 12:10 is then 600 seconds away.
 */
const NOW = new Date('2026-03-10T12:00:00-03:00');

// The smaller of the two limits wins: 12:50 is 3000 seconds away, so 300 stays. An end in the
// past, such as 11:00, counts as no limit at all instead of giving zero.
test.each([
  { case: 'half used', timeLeft: '300', endDate: '', left: 300 },
  { case: 'a window that ends first', timeLeft: '3600', endDate: '10/03/2026 12:10', left: 600 },
  { case: 'half used, with a later end', timeLeft: '300', endDate: '10/03/2026 12:50', left: 300 },
  { case: 'a window that has ended', timeLeft: '300', endDate: '10/03/2026 11:00', left: 300 },
  { case: 'nothing left', timeLeft: '0', endDate: '10/03/2026 12:50', left: 0 },
])('an attempt with $case has $left seconds', ({ timeLeft, endDate, left }) => {
  const round = { limitTime: '3600', timeLeft, endDate, equalizeMissionTimeWithRoundEndDate: '1' };
  expect(secondsLeft(round, NOW)).toBe(left);
});

// The rest is announced only if it is above zero, below the limit and the status isn't "done". So
// 80 of 300 gives 80, but 0 of 300 gives the whole 300 again.
test.each([
  { tries: 'a new try', status: 'current', timeLeft: '300', seconds: 300 },
  { tries: 'one under way', status: 'current', timeLeft: '80', seconds: 80 },
  { tries: 'one under way whose module is over', status: 'not_done', timeLeft: '80', seconds: 80 },
  { tries: 'one without time left', status: 'not_done', timeLeft: '0', seconds: 300 },
  { tries: 'one that has ended', status: 'done', timeLeft: '80', seconds: 300 },
])('the introduction of $tries announces $seconds seconds', ({ status, timeLeft, seconds }) => {
  expect(announcedTime({ limitTime: '300', status, timeLeft }, NOW).seconds).toBe(seconds);
});

test('the module’s end doesn’t shorten a try if the module has no rule for that', () => {
  // The flag '0' is a non-empty string and therefore truthy, so it needs its own comparison. If it
  // counted as set, the result would be 600.
  const round = { timeLeft: '3600', endDate: '10/03/2026 12:10', equalizeMissionTimeWithRoundEndDate: '0' };
  expect(secondsLeft(round, NOW)).toBe(3600);
});

// The end becomes 0 only if the stored module was "current", the given round is "not_done" and the
// flag is set. Each of the other rows breaks one condition and keeps `endsAt`.
test.each([
  { tries: 'a try that ends with its module', began: 'current', flag: '1', end: 0 },
  { tries: 'one that goes on', began: 'current', flag: '0', end: 5000 },
  { tries: 'one that was begun late', began: 'not_done', flag: '1', end: 5000 },
])('once the module is over, $tries ends at $end', ({ began, flag, end }) => {
  const state = { entities: { competitionRound: { ROOT: { ROUND: { status: began } } } } };
  const round = { status: 'not_done', endsAt: 5000, equalizeMissionTimeWithRoundEndDate: flag };
  expect(selectEndOfTry(state as unknown as StoreState, round)).toBe(end);
});

// `told` is how many seconds away the kept `endsAt` lies. The 3900 seconds exceed the 300 of
// `timeLeft`, which caps them; 100 is below and stays.
test.each([
  { since: 'the clock has gone on since', told: 100, left: 100 },
  { since: 'the clock was put back an hour', told: 3900, left: 300 },
])('a kept copy of a module has $left seconds left if $since', ({ told, left }) => {
  const ROUND = { timeLeft: '300', endsAt: runningTime() + told * 1000 };
  const { endsAt = 0 } = keptRound({ ROOT: { ROUND } }).ROOT?.ROUND ?? {};
  // Rounding absorbs the few milliseconds that pass between the two readings of the clock.
  expect(Math.round((endsAt - runningTime()) / 1000)).toBe(left);
});
