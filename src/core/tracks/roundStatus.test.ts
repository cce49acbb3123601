/*
 * Checks the status derived from a module's fields, with the clock stopped so that exemptions can
 * be to come, running or over. Each row names the expected entry of `ActivityStatus` and whether
 * the score is hidden. The rows follow the order in which the rules are tried: onlookers,
 * exemption, last attempt, then plain status.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ActivityStatus } from '~/data/activityStatuses';
import { deriveRoundStatus, type RoundFacts } from './roundStatus';

beforeEach(() => {
  // `deriveRoundStatus` reads the clock itself, so the time has to be faked. At this noon, an
  // exemption from the next day is to come, and one that began the day before is running.
  vi.useFakeTimers({ now: new Date('2026-03-10T12:00:00') });
});
afterEach(() => vi.useRealTimers());

const exempted = (start: string, end = '') => ({
  idroundexemption: '4',
  startdateroundexemption: start,
  enddateroundexemption: end,
});

/**
 * `isHidden` is left out of rows that keep the score; the final check treats a missing value as
 * "shown".
 */
type Case = [
  rule: string,
  round: RoundFacts | undefined,
  state: keyof typeof ActivityStatus,
  isHidden?: true,
];

// An empty `lastattemptstatus` is not the same as a missing one: it gives CURRENT although
// `status` is 'done'.
test.each<Case>([
  ['no module', undefined, 'CURRENT', true],
  ['an onlooker', { userProfile: 'gestor', status: 'done' }, 'NOT_PARTICIPATE', true],
  ['not taking part', { status: 'not_participate' }, 'NOT_PARTICIPATE', true],

  ['exempted for good', { ...exempted(''), status: 'done' }, 'DISPENSADA'],
  ['exemption to come', { ...exempted('11/03/2026 00:00'), lastattemptstatus: 'aprovado' }, 'WAITING'],
  [
    'exemption running',
    { ...exempted('09/03/2026 00:00', '12/03/2026 00:00'), status: 'not_done' },
    'CURRENT',
  ],
  ['exemption over', { ...exempted('2026-03-01T00:00', '2026-03-05T00:00'), status: 'not_done' }, 'NOT_DONE'],

  ['late and passed', { lastattemptstatus: 'realizado_fora_prazo', approved: '1' }, 'FORA_PRAZO_APROVADO'],
  ['late and failed', { lastattemptstatus: 'realizado_fora_prazo', approved: '0' }, 'FORA_PRAZO'],
  [
    'late and failed, in words',
    { lastattemptstatus: 'realizado_fora_prazo', approved: 'false' },
    'FORA_PRAZO',
  ],
  ['passed', { lastattemptstatus: 'aprovado', status: 'not_done' }, 'DONE'],
  ['not begun', { lastattemptstatus: 'nao_iniciado', status: 'current' }, 'CURRENT', true],
  ['not begun in time', { lastattemptstatus: 'nao_iniciado', status: 'not_done' }, 'NOT_DONE'],
  ['under way', { lastattemptstatus: 'em_andamento', status: 'current' }, 'CURRENT'],
  ['under way for too long', { lastattemptstatus: 'em_andamento', status: 'not_done' }, 'NOT_DONE'],
  ['an empty attempt', { lastattemptstatus: '', status: 'done' }, 'CURRENT'],

  [
    'done, to be corrected',
    { status: 'done', waiting: 'true', approved: 'true' },
    'WAITING_CORRECTION',
    true,
  ],
  ['done', { status: 'done', approved: '1' }, 'DONE'],
  ['a link done', { status: 'done', approved: 'true', typeround: 'link' }, 'CONCLUDED'],
  ['done late', { status: 'done', approved: 'false', isstudentlate: 'true' }, 'FORA_PRAZO'],
  ['failed', { status: 'done', approved: 'false' }, 'FAILED'],
  ['exempted in a word', { status: 'null' }, 'DISPENSADA'],
  ['unheard of', {}, 'WAITING'],
])('the status of a module: %s', (_, round, state, isHidden) => {
  // The translator returns its key, so texts can be compared with the raw entries. A `showscore`
  // of 'true' goes in, so false can come out only if the verdict hides the score.
  const derived = deriveRoundStatus(round && { ...round, showscore: 'true' }, (key) => key);
  expect(derived).toEqual({ ...ActivityStatus[state], showscore: isHidden ? false : 'true' });
});
