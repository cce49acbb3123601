import { addSeconds, differenceInSeconds } from 'date-fns';
import { sum, sumBy } from 'es-toolkit';
import { lookup } from '../kit/lookup';
import { readDateText } from '../kit/serviceDates';
import type { FormAnswers } from './forms';
import type { Instance } from './instance';
import type { Person } from './people';
import type { RandomPicks } from './randomPicks';
import { renewalOf } from './renewals';
import type { Round, RoundPlace } from './rounds';
import type { World } from './world';

export interface Attempt {
  attempt_id: number;
  round_id: number;
  user_id: number;
  /**
   * A renewal opens a completed track again. Id of the renewal to which the attempt belongs; null for the
   * first time through the track.
   */
  renewal_id: number | null;
  /** When play began; null while the learner has only looked at the module. */
  started_at: string | null;
  /**
   * Set for reopened attempts: when their learner opened them again, from which a time limit counts; null
   * until then.
   */
  resumed_at?: string | null;
  /** Null while the attempt can be played. */
  ended_at: string | null;
  status_id: AttemptStatus;
  is_approved: boolean;
  /** Percentage. */
  score: number;
  points: number;
  /** Coins paid for this attempt so far. */
  coins?: number;
  /**
   * Whether the attempt has been passed. Stays true when the service grades it again by changed answers, so
   * that nobody loses a certificate by that.
   */
  has_passed?: boolean;
  /** Whether the learner has been congratulated on passing. */
  is_congratulated?: boolean;
  answers: Answer[];
  /** Number that other systems have reported for an individual goal. */
  counted?: number;
  /** Activities and choices that were picked at random for this attempt. */
  drawn: RandomPicks;
  /** Position saved by each activity's player, and the seconds spent there, keyed by activity id. */
  locations: Record<string, string>;
  seconds: Record<string, number>;
  /** Addresses of files that the learner handed in, keyed by activity id. */
  files: Record<string, string>;
  /** Answers to questionnaires, keyed by activity id. */
  form_answers: Record<string, FormAnswers>;
}

export type AttemptStatus =
  'em_andamento' | 'aguardando_correcao' | 'aprovado' | 'reprovado' | 'realizado_fora_prazo';

export interface Answer {
  activity_id: number;
  /** The answer as the activity's player sends it. */
  text: string;
  answered_at: string;
  /** Whether the answer was given after the module's end. */
  is_late: boolean;
  /** Earned part of the activity's points, 0 to 1; null while the answer waits for somebody to grade it. */
  share: number | null;
  /** Comment of the person who graded the answer. */
  feedback: string;
  /** Whether a person has graded the answer, rather than the service. */
  is_corrected?: boolean;
}

/** A person who plays a module, and the current time. */
export interface Play extends RoundPlace {
  world: World;
  instance: Instance;
  person: Person;
  now: Date;
}

const attemptsByPlace = lookup<Attempt>(({ round_id, user_id }) => `${round_id} ${user_id}`);

const attemptsByPerson = lookup<Attempt>(({ user_id }) => user_id);

export const attemptsOf = ({ attempts }: Instance, userId: number) => attemptsByPerson(attempts, userId);

/** A person's attempts at a module, including those from before a renewal of the track. */
export const everyAttemptAt = (
  { attempts }: Instance,
  { round_id }: Pick<Round, 'round_id'>,
  userId: number,
) => attemptsByPlace(attempts, `${round_id} ${userId}`);

/** Whether an attempt counts now. Attempts from before the track's latest renewal don't. */
export const isOfNow = (instance: Instance, { track_id }: Pick<Round, 'track_id'>, attempt: Attempt) =>
  attempt.renewal_id === (renewalOf(instance, track_id, attempt.user_id)?.renewal_id ?? null);

export const attemptsAt = (instance: Instance, round: Pick<Round, 'round_id' | 'track_id'>, userId: number) =>
  everyAttemptAt(instance, round, userId).filter((attempt) => isOfNow(instance, round, attempt));

/**
 * The learner's last attempt at a module. Ignores attempts in which the learner has only looked at the
 * module.
 */
export const latestAttempt = (instance: Instance, round: Round, userId: number) =>
  attemptsAt(instance, round, userId).findLast(({ started_at }) => started_at !== null);

export const secondsIn = ({ seconds }: Attempt) => sum(Object.values(seconds));

/**
 * Outcome of a learner's attempts at a module: the last attempt gives the status.
 */
export function outcomeOfTries(tries: Attempt[]) {
  const begun = tries.filter(({ started_at }) => started_at !== null);
  const last = begun.at(-1);
  return {
    tries: begun,
    status: last?.status_id ?? ('nao_iniciado' as const),
    ended_at: last?.ended_at ?? null,
    seconds: sumBy(begun, secondsIn),
  };
}

/**
 * When an attempt's time is up; undefined for modules without a time limit. An attempt that its learner has
 * not opened yet would begin now.
 */
export function deadlineOf(round: Round, attempt: Attempt | undefined, now: Date): Date | undefined {
  if (!round.limit_time) return;
  const { started_at = null, resumed_at = started_at } = attempt ?? {};
  const start = resumed_at ? new Date(resumed_at) : now;
  const ends = addSeconds(start, round.limit_time);
  const roundEnds = readDateText(round.end_date);
  const endsWithRound = round.equalize_mission_time_with_round_end_date && start < roundEnds;
  return endsWithRound && roundEnds < ends ? roundEnds : ends;
}

export function secondsLeft(round: Round, attempt: Attempt | undefined, now: Date): number {
  const deadline = deadlineOf(round, attempt, now);
  return deadline ? Math.max(0, differenceInSeconds(deadline, now)) : 0;
}
