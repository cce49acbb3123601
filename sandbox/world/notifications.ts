import { subDays } from 'date-fns';
import { readDateText } from '../kit/serviceDates';
import { latestAttempt } from './attempts';
import { outcomeOf } from './challenges';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { wordsFor } from './messages';
import { findPerson } from './people';
import { ownRounds } from './results';
import { openingOf } from './rounds';

export interface Notification {
  title: string;
  message: string;
  at: Date;
  /** the module that it leads to */
  round_id?: number;
}

const NEW_FOR_DAYS = 14;

function openedRounds(instance: Instance, environment: Environment, userId: number, now: Date) {
  return ownRounds(environment)
    .map((round) => ({ round, at: readDateText(round.start_date) }))
    .filter(({ at }) => at > subDays(now, NEW_FOR_DAYS))
    .filter(({ round }) => openingOf(instance, round, userId, now) === 'open')
    .filter(({ round }) => !latestAttempt(instance, round, userId))
    .map(({ round: { round_id, name }, at }) => ({
      title: 'Módulo aberto',
      message: `${name} já está disponível para você.`,
      at,
      round_id,
    }));
}

function receivedChallenges(instance: Instance, environment: Environment, userId: number) {
  const rounds = new Map(ownRounds(environment).map((round) => [round.round_id, round]));
  return instance.duels
    .filter((duel) => rounds.has(duel.round_id) && duel.challenged_id === userId)
    .filter((duel) => outcomeOf(instance, duel, userId) === 'challenged')
    .map(({ round_id, challenger_id, registration_date }) => ({
      title: 'Você foi desafiado',
      message: `${findPerson(instance, challenger_id).name} quer disputar ${rounds.get(round_id)?.name} com você.`,
      at: new Date(registration_date),
      round_id,
    }));
}

/** What others have written to somebody: about a module where it stands, anything else everywhere. */
function receivedMessages(instance: Instance, environment: Environment, userId: number) {
  const ids = new Set(ownRounds(environment).map(({ round_id }) => round_id));
  return instance.messages
    .filter(({ kind, content }) => {
      const roundId = Number(content.round_id);
      return kind === 'notification' && (!roundId || ids.has(roundId));
    })
    .flatMap(({ content, recipients }) => {
      const { title = '', message = '' } = wordsFor(content, findPerson(instance, userId)) ?? {};
      return recipients
        .filter(({ user_id }) => user_id === userId)
        .map(({ sent_at }) => ({
          title,
          message,
          at: new Date(sent_at),
          round_id: Number(content.round_id) || undefined,
        }));
    });
}

/** What somebody should know of in an environment, newest first. */
export const notificationsFor = (
  instance: Instance,
  environment: Environment,
  userId: number,
  now: Date,
): Notification[] =>
  [
    ...openedRounds(instance, environment, userId, now),
    ...receivedChallenges(instance, environment, userId),
    ...receivedMessages(instance, environment, userId),
  ].sort((one, other) => other.at.getTime() - one.at.getTime());
