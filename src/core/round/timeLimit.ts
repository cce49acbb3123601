import { readDate } from '../dates';
import { isTrue } from '../legacy';
import { selectInstanceSettingEnabled } from '../settings';
import type { StoreState } from '../store/store';
import type { Round } from './payload';

/** A module in play that has a time limit. */
export const hasTimer = ({ limitTime, status }: Partial<Round>) =>
  Number(limitTime) > 0 && status === 'current';

/** Whether the learner sees the clock; where they don't, none runs on the device either. */
export const selectIsStopwatchVisible = (state: StoreState, round: Partial<Round>) =>
  hasTimer(round) &&
  (!selectInstanceSettingEnabled(state, 'enable_new_environment_screen') || isTrue(round.showStopwatch));

/** Seconds until the module's window ends, when the attempt ends with it. */
function secondsToEndDate(round: Partial<Round>, now: Date) {
  const { equalizeMissionTimeWithRoundEndDate: isEqualized, endDate } = round;
  if (!isEqualized || isEqualized === '0' || !endDate) return Number.POSITIVE_INFINITY;
  const seconds = Math.round((readDate(endDate).getTime() - now.getTime()) / 1000);
  return seconds > 0 ? seconds : Number.POSITIVE_INFINITY;
}

/** What is left of an attempt, in seconds. Reopening a half-used module gives no time back. */
export function secondsLeft(round: Partial<Round>, now = new Date()): number {
  return Math.max(0, Math.min(Number(round.timeLeft ?? 0), secondsToEndDate(round, now)));
}

/** The time that a learner is told of before playing: the whole of it, or what is left once it runs. */
export function announcedTime(round: Partial<Round>, now = new Date()) {
  const limit = Math.min(Number(round.limitTime ?? 0), secondsToEndDate(round, now));
  const left = round.timeLeft === undefined ? limit : secondsLeft(round, now);
  const hasStarted = round.status === 'current' && limit > left;
  return { hasStarted, limit, seconds: hasStarted ? left : limit };
}
