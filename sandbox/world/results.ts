import { groupBy, maxBy } from 'es-toolkit';
import { type Attempt, attemptsOf, isOfNow, latestAttempt } from './attempts';
import { duelOf, outcomeOf } from './challenges';
import { type Environment, type Member, memberOf } from './environments';
import type { Instance } from './instance';
import { findRound, isSpared, type Round } from './rounds';
import { isEnabled } from './settings';
import { takesTrack, tracksTakenIn } from './trackProfiles';
import type { Track } from './tracks';

export interface Result {
  score: number;
  /** Number of finished modules. Failed ones count in `reproved` instead. */
  performed: number;
  reproved: number;
  /** Number of other modules that count as done, because the person is exempted from them for good. */
  spared: number;
}

const NOTHING: Result = { score: 0, performed: 0, reproved: 0, spared: 0 };

export const isDone = (instance: Instance, round: Round, userId: number): boolean =>
  Boolean(latestAttempt(instance, round, userId)?.ended_at) || isSpared(instance, round, userId);

/** Number of modules that are done: passed, failed, or spared. */
export const countDone = ({ performed, reproved, spared }: Result) => performed + reproved + spared;

/**
 * Active modules that lie in these tracks. Links to modules of other tracks are left out, because those
 * modules count there.
 */
export const ownRounds = ({ tracks }: Pick<Environment, 'tracks'>): Round[] =>
  tracks.flatMap(({ rounds }) => rounds).filter(({ link, status }) => status && !link);

/** The modules of `ownRounds` that learners can see. Hidden modules still count for points. */
export const shownRounds = (place: Pick<Environment, 'tracks'>): Round[] =>
  ownRounds(place).filter(({ visible }) => visible);

export const isShown = ({ record }: Track) => record.status && record.is_visible;

const shownAmong = (tracks: Track[]) => tracks.filter(isShown);

/** Tracks that a person sees in an environment. */
export const tracksShownTo = (environment: Environment, userId: number): Track[] =>
  shownAmong(tracksTakenIn(environment, userId));

/** Modules that a person sees in an environment. */
export const roundsTaken = (environment: Environment, userId: number): Round[] =>
  shownRounds({ tracks: tracksShownTo(environment, userId) });

/** The modules of a track, with the modules of other tracks to which it links. */
export const roundsToDo = (instance: Instance, { rounds }: Track): Round[] =>
  rounds
    .filter(({ status, visible, link }) => status && visible && (!link || link.type === 'round'))
    .map((round) => (round.link ? findRound(instance, round.link.round_url_id ?? 0).round : round));

/** Unfinished attempts only count if the environment counts partial scores. */
function countsIn({ settings }: Environment, until?: Date) {
  const countsPartly = isEnabled(settings, 'count_partial_score_in_rankings');
  return ({ started_at, ended_at }: Attempt): boolean => {
    const moment = countsPartly ? started_at : ended_at;
    return moment !== null && (!until || new Date(moment) <= until);
  };
}

/**
 * Returns a function that gives a person's points at a module. The best attempt counts, and a won duel adds a
 * bonus.
 */
export function scoringIn(instance: Instance, environment: Environment, until?: Date) {
  const counts = countsIn(environment, until);
  return (round: Round, userId: number, tries: readonly Attempt[]): number => {
    const counted = tries.filter(counts);
    if (!counted.length) return 0;
    const duel = duelOf(instance, round, userId);
    const hasWon = duel && outcomeOf(instance, duel, userId) === 'winner';
    return Math.max(...counted.map(({ points }) => points)) + (hasWon ? round.challenge.points : 0);
  };
}

/** Returns a function that gives the attempts with which a person has earned points, one for each module. */
export function bestTriesIn(instance: Instance, environment: Environment, modules: Round[], until?: Date) {
  const ids = new Set(modules.map(({ round_id }) => round_id));
  const counts = countsIn(environment, until);
  return (userId: number): Attempt[] => {
    const tries = attemptsOf(instance, userId).filter((one) => ids.has(one.round_id) && counts(one));
    const byRound = Object.values(groupBy(tries, ({ round_id }) => round_id));
    return byRound.map((ofRound) => maxBy(ofRound, ({ points }) => points)!);
  };
}

interface Counted {
  /** Modules that count; by default, all of the environment. */
  modules?: Round[];
  /** Ignores later attempts. */
  until?: Date;
  /**
   * Picks the attempts that decide whether a module is done; by default, those since the track's latest
   * renewal.
   */
  turnOf?(round: Round, begun: Attempt[]): Attempt[];
}

/** Points and numbers of done modules for each member of an environment, keyed by user id. */
export function resultsIn(
  instance: Instance,
  environment: Environment,
  {
    modules = ownRounds(environment),
    until,
    turnOf = (round, begun) => begun.slice(-1).filter((attempt) => isOfNow(instance, round, attempt)),
  }: Counted = {},
): Map<number, Result> {
  const rounds = new Map(modules.map((round) => [round.round_id, round]));
  const shown = new Set(shownRounds({ tracks: shownAmong(environment.tracks) }));
  const pointsAt = scoringIn(instance, environment, until);
  const exemptions = groupBy(instance.exemptions, ({ user_id }) => user_id);

  function resultOf(member: Member): Result {
    const result = { ...NOTHING };
    const done = new Set<Round>();
    const tries = attemptsOf(instance, member.user_id).filter(({ round_id }) => rounds.has(round_id));
    for (const ofRound of Object.values(groupBy(tries, ({ round_id }) => round_id))) {
      const round = rounds.get(ofRound[0]!.round_id)!;
      result.score += pointsAt(round, member.user_id, ofRound);
      // Modules that the person no longer has, or has to repeat, keep their points but don't count as done.
      if (!shown.has(round) || !takesTrack(member, round.track_id)) continue;
      const begun = ofRound.filter(({ started_at }) => started_at !== null);
      const last = turnOf(round, begun).at(-1);
      if (!last?.ended_at) continue;
      done.add(round);
      if (last.status_id === 'reprovado') result.reproved += 1;
      else result.performed += 1;
    }
    for (const { round_id, start_date } of exemptions[member.user_id] ?? []) {
      const round = rounds.get(round_id);
      if (!round || start_date || done.has(round)) continue;
      if (shown.has(round) && takesTrack(member, round.track_id)) result.spared += 1;
    }
    return result;
  }

  return new Map(environment.members.map((member) => [member.user_id, resultOf(member)]));
}

export function resultIn(instance: Instance, environment: Environment, userId: number): Result {
  const member = memberOf(environment, { user_id: userId });
  const members = member ? [member] : [];
  return resultsIn(instance, { ...environment, members }).get(userId) ?? NOTHING;
}

/** Percentage of the modules that a person has done. */
export function progressIn(instance: Instance, rounds: Round[], userId: number): number {
  const done = rounds.filter((round) => isDone(instance, round, userId));
  return Math.round((100 * done.length) / (rounds.length || 1));
}
