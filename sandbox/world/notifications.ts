import { subDays } from 'date-fns';
import { readDateText } from '../kit/serviceDates';
import { latestAttempt } from './attempts';
import { outcomeOf } from './challenges';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { findPerson } from './people';
import { ownRounds } from './results';
import { openingOf } from './rounds';

export interface Notification {
  title: string;
  message: string;
  at: Date;
  round_id: number;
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
  ].sort((one, other) => other.at.getTime() - one.at.getTime());
