/*
 * Checks when a stored module may show before the service replies, by calling the load's
 * `mayShowMeanwhile` directly, without a store or request.
 */
import { expect, test } from 'vitest';
import { loadCompetitionRound } from './loads';

/**
 * Meets every condition; each row changes at most one thing, which therefore decides the result.
 */
const OPEN = { attemptID: '7', status: 'current', endDate: '31/12/2099 23:59' };

test.each([
  { case: 'an attempt in play', mayShow: true },
  { case: 'an attempt in play at the module’s address', attemptId: '0', mayShow: true },
  { case: 'a finished attempt', status: 'done', mayShow: false },
  { case: 'a module that has ended since', endDate: '01/03/2026 18:00', mayShow: false },
  { case: 'a time limit', limitTime: '300', mayShow: false },
  { case: 'a module that waits for another', PREREQUISITE: { isDone: 'false' }, mayShow: false },
  { case: 'a later attempt than the address names', attemptId: '6', mayShow: false },
])(
  'while the service is slow, $case may show: $mayShow',
  ({ case: _, attemptId = '7', mayShow, ...round }) => {
    // `attemptId` is the address's attempt, not the round's: '0' names none and passes, '6'
    // contradicts attempt '7'.
    const { mayShowMeanwhile } = loadCompetitionRound('aurora', 101, 201, 2010105, attemptId).options();
    expect(mayShowMeanwhile?.({ ROOT: { ROUND: { ...OPEN, ...round } } })).toBe(mayShow);
  },
);
