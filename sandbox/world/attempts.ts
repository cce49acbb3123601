import { addSeconds, differenceInSeconds } from 'date-fns';
import { sum, sumBy } from 'es-toolkit';
import { lookup } from '../kit/lookup';
import { readDateText } from '../kit/serviceDates';
import type { Draw } from './drawing';
import type { FormAnswers } from './forms';
import type { Instance } from './instance';
import type { Person } from './people';
import { renewalOf } from './renewals';
import type { Round, RoundPlace } from './rounds';
import type { World } from './world';

/** One try of one person at a module. */
export interface Attempt {
  attempt_id: number;
  round_id: number;
  user_id: number;
  /** the renewal of the track that it belongs to; null the first time */
  renewal_id: number | null;
  /** When play began, from which a time limit counts. A try that was only looked at has not begun. */
  started_at: string | null;
  /** none while it can be played */
  ended_at: string | null;
  status_id: AttemptStatus;
  is_approved: boolean;
  /** in percent */
  score: number;
  points: number;
  /** paid for it so far */
  coins?: number;
  answers: Answer[];
  /** what has fallen to this try, where the module or an activity draws by lot */
  drawn: Draw;
  /** by activity: what its player keeps to go on from there, and the seconds spent on it */
  locations: Record<string, string>;
  seconds: Record<string, number>;
  /** addresses of the files that were handed in, by activity */
  files: Record<string, string>;
  /** to the questions of questionnaires, by activity */
  form_answers: Record<string, FormAnswers>;
}

export type AttemptStatus =
  'em_andamento' | 'aguardando_correcao' | 'aprovado' | 'reprovado' | 'realizado_fora_prazo';

export interface Answer {
  activity_id: number;
  /** as its player sent it */
  text: string;
  answered_at: string;
  /** after the module's end */
  is_late: boolean;
  /** earned part of the activity's points, 0 to 1; none while it waits for a corrector */
  share: number | null;
  /** from the corrector */
  feedback: string;
  /** its share is a corrector's verdict */
  is_corrected?: boolean;
}

/** One person at one module, now. */
export interface Play extends RoundPlace {
  world: World;
  instance: Instance;
  person: Person;
  now: Date;
}

const attemptsByPlace = lookup<Attempt>(({ round_id, user_id }) => `${round_id} ${user_id}`);

const attemptsByPerson = lookup<Attempt>(({ user_id }) => user_id);

export const attemptsOf = ({ attempts }: Instance, userId: number) => attemptsByPerson(attempts, userId);

/** All attempts of a learner at a module, those before a renewal too. */
export const everyAttemptAt = (
  { attempts }: Instance,
  { round_id }: Pick<Round, 'round_id'>,
  userId: number,
) => attemptsByPlace(attempts, `${round_id} ${userId}`);

/** Whether an attempt counts now: a renewed track begins anew. */
export const isOfNow = (instance: Instance, { track_id }: Pick<Round, 'track_id'>, attempt: Attempt) =>
  attempt.renewal_id === (renewalOf(instance, track_id, attempt.user_id)?.renewal_id ?? null);

export const attemptsAt = (instance: Instance, round: Pick<Round, 'round_id' | 'track_id'>, userId: number) =>
  everyAttemptAt(instance, round, userId).filter((attempt) => isOfNow(instance, round, attempt));

/** The last try that has begun. */
export const latestAttempt = (instance: Instance, round: Round, userId: number) =>
  attemptsAt(instance, round, userId).findLast(({ started_at }) => started_at !== null);

export const secondsIn = ({ seconds }: Attempt) => sum(Object.values(seconds));

/** The outcome of a learner's attempts at a module: the best one earns the points, the last one decides. */
export function outcomeOfTries(tries: Attempt[]) {
  const begun = tries.filter(({ started_at }) => started_at !== null);
  const last = begun.at(-1);
  return {
    tries: begun,
    status: last?.status_id ?? ('nao_iniciado' as const),
    ended_at: last?.ended_at ?? null,
    points: Math.max(0, ...begun.map(({ points }) => points)),
    seconds: sumBy(begun, secondsIn),
  };
}

/** When a try's time is up; none at a module without a time limit. */
export function deadlineOf(round: Round, startedAt: Date | string): Date | undefined {
  if (!round.limit_time) return;
  const ends = addSeconds(startedAt, round.limit_time);
  const roundEnds = readDateText(round.end_date);
  const endsWithRound = round.equalize_mission_time_with_round_end_date && new Date(startedAt) < roundEnds;
  return endsWithRound && roundEnds < ends ? roundEnds : ends;
}

export function secondsLeft(round: Round, attempt: Attempt | undefined, now: Date): number {
  const deadline = deadlineOf(round, attempt?.started_at ?? now);
  return deadline ? Math.max(0, differenceInSeconds(deadline, now)) : 0;
}
