/*
 * Works out which notifications a person has in an environment at a given moment. The list is put
 * together on each call from newly opened modules, open challenges, messages sent by the company
 * and renewal notices, then sorted by time. The first two take their wording from automatic
 * messages, so they follow later edits, while a company message keeps the texts saved with its
 * recipient if there are any. `now` is passed through to every source, so one call judges them all
 * by the same moment.
 */
import { max, subDays } from 'date-fns';
import { readDateText } from '../kit/serviceDates';
import { latestAttempt } from './attempts';
import { outcomeOf } from './challenges';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { isClosedTo } from './lateAnswers';
import { automaticMessage, wordsOf } from './messages';
import { findPerson } from './people';
import { renewalNotices } from './recertifications';
import { ownRounds, roundsTaken } from './results';
import { openingOf, type Round } from './rounds';

/**
 * `at` decides the position in the list. A notification without `round_id` leads to no module.
 */
export interface Notification {
  title: string;
  message: string;
  at: Date;
  /** The module to which the notification leads. */
  round_id?: number;
  /**
   * True for notifications that appear in every environment. Once people have seen one of them anywhere, it
   * counts as seen everywhere.
   */
  isEverywhere?: boolean;
}

/**
 * Applies only to opened modules. The limit itself is excluded: at 10:00 on 20 May, a module
 * opened at 10:00 on 6 May is no longer listed.
 */
const NEW_FOR_DAYS = 14;

/**
 * Spread before the automatic words, so that title and message are still strings when the instance
 * has no message of that type.
 */
const EMPTY = { title: '', message: '' };

/** Texts of an automatic notification, in the administrators' wording. */
function automaticWords(instance: Instance, type: string, userId: number, values: Record<string, string>) {
  // Gives undefined if there is no such message. Callers spread the result, and spreading
  // undefined adds nothing.
  const message = automaticMessage(instance, type);
  return message && wordsOf(instance, message, findPerson(instance, userId), values);
}

/**
 * When a module became playable: at its start, or when it got its first activity. Undefined without
 * activities.
 */
function openedAt({ start_date, activities }: Round): Date | undefined {
  // Dates are sorted as text, which needs them all in one format that sorts by time, such as ISO.
  // An activity without `placed_at` counts as '' and sorts first, so `first` is undefined only for
  // an empty module.
  const [first] = activities.map(({ placed_at = '' }) => placed_at).sort();
  // The later date wins: a module that starts on 1 March and got its first activity on 5 March
  // opened on 5 March. For '' the 0 stands for 1970, so the start date wins; `new Date('')` would
  // be invalid and spoil the result of `max`.
  return first === undefined ? undefined : max([readDateText(start_date), new Date(first || 0)]);
}

function openedRounds(instance: Instance, environment: Environment, userId: number, now: Date) {
  return roundsTaken(environment, userId)
    .flatMap((round) => {
      const at = openedAt(round);
      // This sets only a lower limit. A start date in the future passes too and is left to the
      // `openingOf` check below.
      return at && at > subDays(now, NEW_FOR_DAYS) ? [{ round, at }] : [];
    })
    .filter(({ round }) => openingOf(instance, round, userId, now) === 'open')
    .filter(({ round }) => !latestAttempt(instance, round, userId))
    .map(({ round: { round_id, name }, at }) => ({
      ...EMPTY,
      ...automaticWords(instance, 'modulo_aberto', userId, { '[MODULO]': name }),
      at,
      round_id,
    }));
}

function receivedChallenges(instance: Instance, environment: Environment, userId: number, now: Date) {
  // A challenge disappears from the list once its module is closed to this person, even if it was
  // never answered.
  const open = roundsTaken(environment, userId).filter(
    (round) => !isClosedTo(instance, { environment, round }, userId, now),
  );
  // The map serves both to test whether a duel's module is among the open ones and to look up its
  // name.
  const rounds = new Map(open.map((round) => [round.round_id, round]));
  return instance.duels
    .filter((duel) => rounds.has(duel.round_id) && duel.challenged_id === userId)
    .filter((duel) => outcomeOf(instance, duel, userId) === 'challenged')
    .map(({ round_id, challenger_id, registration_date }) => ({
      ...EMPTY,
      ...automaticWords(instance, 'desafio_recebido', userId, {
        '[AUTOR]': findPerson(instance, challenger_id).name,
        '[MODULO]': rounds.get(round_id)?.name ?? '',
      }),
      at: new Date(registration_date),
      round_id,
    }));
}

/**
 * Notifications that the company has sent to this person. Those about a module appear only in the environment
 * of that module.
 */
function receivedMessages(instance: Instance, environment: Environment, userId: number, now: Date) {
  const ids = new Set(ownRounds(environment).map(({ round_id }) => round_id));
  return instance.messages
    .filter(({ kind, content }) => {
      // A missing, empty or non-numeric id becomes NaN or 0. Both count as "no module", so the
      // message appears in every environment. The text "12" becomes 12 and can match the ids in
      // the set.
      const roundId = Number(content.round_id);
      return kind === 'notification' && (!roundId || ids.has(roundId));
    })
    .flatMap((message) =>
      message.recipients
        .filter(({ user_id, sent_at }) => user_id === userId && new Date(sent_at) <= now)
        .map(({ sent_at, languages = message.content.languages }) => ({
          ...wordsOf(
            instance,
            { ...message, content: { ...message.content, languages } },
            findPerson(instance, userId),
          ),
          at: new Date(sent_at),
          round_id: Number(message.content.round_id) || undefined,
          isEverywhere: !Number(message.content.round_id),
        })),
    );
}

/** A person's notifications in an environment, newest first. */
export const notificationsFor = (
  instance: Instance,
  environment: Environment,
  userId: number,
  now: Date,
): Notification[] =>
  [
    ...openedRounds(instance, environment, userId, now),
    ...receivedChallenges(instance, environment, userId, now),
    ...receivedMessages(instance, environment, userId, now),
    ...renewalNotices(instance, environment, userId, now),
  ].sort((one, other) => other.at.getTime() - one.at.getTime());
