import { isTrue } from '../legacy';
import { selectInstanceSettingEnabled } from '../settings';
import type { StoreState } from '../store/store';
import { readDate } from '../time/dates';
import { runningTime } from '../time/runningTime';
import type { Round } from './payload';
import { isBlocked } from './prerequisite';
import { selectRound } from './selectors';
import { serviceTime } from './serviceTime';

/**
 * Whether a time limit applies to an open attempt. An attempt continues after its module's period has ended,
 * then with the status "not_done".
 */
export const hasTimer = (round: Partial<Round>) =>
  Number(round.limitTime) > 0 && Boolean(round.attemptID) && round.status !== 'done' && !isBlocked(round);

/**
 * Whether the learner sees how much time is left. If not, this device does not end the attempt when the time
 * is up; only the service does.
 */
export const selectIsStopwatchVisible = (state: StoreState, round: Partial<Round>) =>
  hasTimer(round) &&
  (!selectInstanceSettingEnabled(state, 'enable_new_environment_screen') || isTrue(round.showStopwatch));

const isEqualized = ({ equalizeMissionTimeWithRoundEndDate: flag }: Partial<Round>) =>
  Boolean(flag) && flag !== '0';

/** Seconds until the module's period ends; infinite if that does not limit the attempt. */
function secondsToEndDate(round: Partial<Round>, now: Date) {
  if (!isEqualized(round) || !round.endDate) return Number.POSITIVE_INFINITY;
  const seconds = Math.round((readDate(round.endDate).getTime() - now.getTime()) / 1000);
  return seconds > 0 ? seconds : Number.POSITIVE_INFINITY;
}

/** Seconds that are left of an attempt at the moment when the service sends it. */
export function secondsLeft(round: Partial<Round>, now = serviceTime()): number {
  return Math.max(0, Math.min(Number(round.timeLeft ?? 0), secondsToEndDate(round, now)));
}

/**
 * Returns when the attempt ends, on a clock that never goes back. Some attempts end with their module's
 * period, even if the service still reports time left.
 */
export function selectEndOfTry(state: StoreState, round: Partial<Round>): number {
  const isCut = isEqualized(round) && selectRound(state).status === 'current' && round.status === 'not_done';
  return isCut ? 0 : (round.endsAt ?? 0);
}

/**
 * Seconds until a moment that is given in the milliseconds of `runningTime()`; negative once it has passed.
 */
export const secondsUntil = (moment: number) => Math.round((moment - runningTime()) / 1000);

export const selectHasTimeLeft = (state: StoreState, round: Partial<Round>) =>
  hasTimer(round) && secondsUntil(selectEndOfTry(state, round)) > 0;

/**
 * The time that learners are told before playing: the whole limit, or the rest of it for an attempt that has
 * started.
 */
export function announcedTime(round: Partial<Round>, now = serviceTime()) {
  const limit = Math.min(Number(round.limitTime ?? 0), secondsToEndDate(round, now));
  const left = round.timeLeft === undefined ? limit : secondsLeft(round, now);
  const hasStarted = round.status !== 'done' && left > 0 && limit > left;
  return { hasStarted, limit, seconds: hasStarted ? left : limit };
}
