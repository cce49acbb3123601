import { createSelector } from '@reduxjs/toolkit';
import { maxBy, sortBy, uniqBy } from 'es-toolkit';
import { save } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { selectIsUserFromOrvaneTeam } from '~/core/user/user';

type Id = string | number;

/** One try of a learner at a module; the id's name is the service's own. */
export interface AttemptRow {
  attempId: number;
  user: { userId: number; name: string; login: string };
  points: number | null;
  score: number | null;
  statusId: string;
  /** the certificate's renewal that it was made for */
  attempRecertificationId?: number | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    attempts: ListBody<AttemptRow>;
  }
}

/** The newest tries at a module, or as many as are asked for. */
export const loadAttempts = defineLoad({
  entity: 'attempts',
  request: (customerId: Id, roundIds: Id, user?: string, skip?: number, take?: number) => ({
    url: `/${customerId}/attempts`,
    params: { roundIds, user, skip, take },
    shouldUseOfflineData: false,
  }),
});

export const deleteAttemptsAsync = (customerId: Id, adminId: Id, roundId: Id, attemptIds: Id[]) =>
  save({
    url: `/${customerId}/attempts`,
    method: 'delete',
    params: { adminId, roundId },
    data: attemptIds,
  });

/** Statuses in which an attempt has renewed no certificate. */
const WITHOUT_RENEWAL = ['em_andamento', 'reprovado', 'realizado_fora_prazo'];

/** An attempt that has renewed a certificate stays: the certificate counts on it. */
export const canBeDeleted = ({
  attempRecertificationId,
  statusId,
}: Pick<AttemptRow, 'attempRecertificationId' | 'statusId'>) =>
  !attempRecertificationId || WITHOUT_RENEWAL.includes(statusId);

/** Attempts of the platform's own people show only to these. */
export const selectAttempts = createSelector(
  [(state: StoreState) => selectResults(state, 'attempts'), selectIsUserFromOrvaneTeam],
  (attempts, isOurs) => (isOurs ? attempts : attempts.filter(({ user }) => !user.login.includes('orvane'))),
);

/** How many people have tried. */
export const selectTriedCount = createSelector(
  [selectAttempts],
  (attempts) => uniqBy(attempts, ({ user }) => user.userId).length,
);

/** Of each person the tries for the last renewal, or all where there was none; by name. */
export const selectLatestAttempts = createSelector([selectAttempts], (attempts) =>
  sortBy(latestRecertification(attempts), [({ user }) => user.name]),
);

function latestRecertification(attempts: AttemptRow[]): AttemptRow[] {
  const last = new Map<number, number>();
  for (const { user, attempRecertificationId: id } of attempts) {
    last.set(user.userId, maxBy([last.get(user.userId) ?? 0, id ?? 0], (one) => one) ?? 0);
  }
  return attempts.filter(({ user, attempRecertificationId }) =>
    last.get(user.userId) ? attempRecertificationId === last.get(user.userId) : true,
  );
}
