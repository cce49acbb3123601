/*
 * Passes a stage and an event to `nextStage` for each row of a table and compares the result with
 * the expected fields. Nothing is rendered or requested, because the function only maps one stage
 * to the next. Most rows send a `job` event, whose outcome depends on `params`, `isDue` and
 * `isLate`.
 */
import { expect, test } from 'vitest';
import { nextStage, type Stage, type StageEvent } from './reportStage';

const FILTERS = { competitionId: '201' };
const opening: Stage = { is: 'opening', turn: 0, params: FILTERS, isDue: true };
/**
 * Without an argument the status is `undefined`, which stands for a report that has no job yet.
 */
const ended = (status?: 'success' | 'failed'): StageEvent => ({ type: 'job', status });

// `toMatchObject` checks just the listed fields, so a row without `turn` leaves the turn
// unchecked.
test.each<[string, Stage, StageEvent, Partial<Stage>]>([
  ['a report with filters starts at once', opening, ended(), { is: 'requesting', turn: 1 }],
  [
    'an older run ends before its own',
    opening,
    { type: 'job', status: 'waiting' },
    { is: 'waiting', turn: 0 },
  ],
  [
    'its own run follows the older one',
    { ...opening, is: 'waiting' },
    ended('success'),
    { is: 'requesting' },
  ],
  [
    'without filters, the older run will do',
    { ...opening, is: 'waiting', params: {} },
    ended('success'),
    { is: 'reading' },
  ],
  [
    'with filters in sight, only a click starts a run',
    { ...opening, isLate: true },
    ended('success'),
    { is: 'panel', hasEarlier: true },
  ],
  [
    'a run with a result is offered',
    { is: 'opening', turn: 0 },
    ended('success'),
    { is: 'panel', hasEarlier: true },
  ],
  ['its failure is shown', { is: 'opening', turn: 0 }, ended('failed'), { is: 'reading' }],
  [
    'a run that people don’t wait for only offers its result',
    { is: 'panel', turn: 2, isComing: true },
    ended('success'),
    { is: 'panel', hasEarlier: true },
  ],
  [
    'a late reply to an earlier request changes nothing',
    { is: 'requesting', turn: 3 },
    { type: 'requested', turn: 2, isAccepted: false },
    { is: 'requesting', turn: 3 },
  ],
])('%s', (_, stage, event, next) => expect(nextStage(stage, event)).toMatchObject(next));
