import { readDate } from '../dates';
import { isTrue } from '../legacy';
import { runningTime } from '../runningTime';
import { selectInstanceSettingEnabled } from '../settings';
import type { StoreState } from '../store/store';
import type { Round } from './payload';
import { isBlocked } from './prerequisite';
import { selectRound } from './selectors';
import { serviceTime } from './serviceTime';

/** A try with a time limit. It goes on when the module's own time ends meanwhile, which makes it "not_done". */
export const hasTimer = (round: Partial<Round>) =>
  Number(round.limitTime) > 0 && Boolean(round.attemptID) && round.status !== 'done' && !isBlocked(round);

/** Whether the learner sees the clock; where they don't, none runs on the device either. */
export const selectIsStopwatchVisible = (state: StoreState, round: Partial<Round>) =>
  hasTimer(round) &&
  (!selectInstanceSettingEnabled(state, 'enable_new_environment_screen') || isTrue(round.showStopwatch));

const isEqualized = ({ equalizeMissionTimeWithRoundEndDate: flag }: Partial<Round>) =>
  Boolean(flag) && flag !== '0';

/** Seconds until the module's window ends, when the attempt ends with it. */
function secondsToEndDate(round: Partial<Round>, now: Date) {
  if (!isEqualized(round) || !round.endDate) return Number.POSITIVE_INFINITY;
  const seconds = Math.round((readDate(round.endDate).getTime() - now.getTime()) / 1000);
  return seconds > 0 ? seconds : Number.POSITIVE_INFINITY;
}

/** What was left of an attempt when the service told it, in seconds. Reopening a half-used module gives no time back. */
export function secondsLeft(round: Partial<Round>, now = serviceTime()): number {
  return Math.max(0, Math.min(Number(round.timeLeft ?? 0), secondsToEndDate(round, now)));
}

/**
 * When the try in play ends, by the time that runs. One that was begun in time may end with its module, whatever the
 * service says is left of its own limit.
 */
export function selectEndOfTry(state: StoreState, round: Partial<Round>): number {
  const isCut = isEqualized(round) && selectRound(state).status === 'current' && round.status === 'not_done';
  return isCut ? 0 : (round.endsAt ?? 0);
}

/** Below zero once it has passed. */
export const secondsUntil = (moment: number) => Math.round((moment - runningTime()) / 1000);

export const selectHasTimeLeft = (state: StoreState, round: Partial<Round>) =>
  hasTimer(round) && secondsUntil(selectEndOfTry(state, round)) > 0;

/**
 * The time that a learner is told of before playing: the whole of it, or what is left once it runs. A try without any
 * goes on without a clock.
 */
export function announcedTime(round: Partial<Round>, now = serviceTime()) {
  const limit = Math.min(Number(round.limitTime ?? 0), secondsToEndDate(round, now));
  const left = round.timeLeft === undefined ? limit : secondsLeft(round, now);
  const hasStarted = round.status !== 'done' && left > 0 && limit > left;
  return { hasStarted, limit, seconds: hasStarted ? left : limit };
}
