import { createSelector } from '@reduxjs/toolkit';
import { maxBy, sortBy, uniqBy } from 'es-toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { save } from '~/core/requests/saves';
import type { Trace } from '~/core/requests/sendOnce';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { selectIsUserFromOrvaneTeam } from '~/core/user/user';

type Id = string | number;

/** A learner's attempt at a module. */
export interface AttemptRow {
  /** misspelt by the service */
  attempId: number;
  user: { userId: number; name: string; login: string };
  points: number | null;
  score: number | null;
  statusId: string;
  /** id of the recertification that the attempt was made for */
  attempRecertificationId?: number | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    attempts: ListBody<AttemptRow>;
  }
}

/** Loads the newest attempts at a module. */
export const loadAttempts = defineLoad({
  entity: 'attempts',
  request: (customerId: Id, roundIds: Id, user?: string, skip?: number, take?: number) => ({
    url: `/${customerId}/attempts`,
    params: { roundIds, user, skip, take },
    shouldUseOfflineData: false,
  }),
});

export const deleteAttemptsAsync = (
  customerId: Id,
  adminId: Id,
  roundId: Id,
  attemptIds: Id[],
  trace?: Trace,
) =>
  save(
    { url: `/${customerId}/attempts`, method: 'delete', params: { adminId, roundId }, data: attemptIds },
    { trace },
  );

/** Statuses of attempts that have renewed no certificate. */
const WITHOUT_RENEWAL = ['em_andamento', 'reprovado', 'realizado_fora_prazo'];

/** Attempts that have renewed a certificate can't be deleted, since the certificate depends on them. */
export const canBeDeleted = ({
  attempRecertificationId,
  statusId,
}: Pick<AttemptRow, 'attempRecertificationId' | 'statusId'>) =>
  !attempRecertificationId || WITHOUT_RENEWAL.includes(statusId);

/** Only the platform's own staff see attempts of staff. */
export const selectAttempts = createSelector(
  [(state: StoreState) => selectResults(state, 'attempts'), selectIsUserFromOrvaneTeam],
  (attempts, isOurs) => (isOurs ? attempts : attempts.filter(({ user }) => !user.login.includes('orvane'))),
);

/** Number of people who have attempted the module. */
export const selectTriedCount = createSelector(
  [selectAttempts],
  (attempts) => uniqBy(attempts, ({ user }) => user.userId).length,
);

/**
 * Attempts for each person's latest recertification, sorted by name. People without a recertification keep
 * all attempts.
 */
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
