/*
 * Reports to the service how long a learner spent on an activity and that an attempt ran out of
 * time. The first is a plain request that rejects on failure; the second is a load tied to the
 * entity `competitionRoundClosed`, which can be cleared separately.
 */
import { apiRequest } from '../http/httpClients';
import { defineLoad } from '../requests/defineLoad';
import { clearEntity } from '../store/entities';
import type { AppThunk } from '../store/store';
import { tryRequest } from './tryRequest';

type Id = string | number;

/** Adds seconds to the time that the learner has spent on an activity. */
export const postActivityAccess =
  (customerId: Id, attemptId: Id, activityId: Id, seconds = 10): AppThunk<Promise<void>> =>
  async (_, getState) => {
    try {
      await apiRequest(
        {
          url: `/${customerId}/attempts/${attemptId}/activityAccess`,
          method: 'post',
          data: { activity_id: activityId, time_in_seconds: seconds },
        },
        getState,
      );
    } catch (cause) {
      // Callers get this message, with the original failure kept as `cause`.
      throw new Error('Ocorreu um erro ao enviar seu tempo de atividade', { cause });
    }
  };

export interface AttemptIds {
  customerId: Id;
  userId: Id;
  activityId?: Id;
  attemptId?: Id;
  roundId?: Id;
  competitionId?: Id;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    competitionRoundClosed: unknown;
  }
}

export const setCompetitionRoundClosed = defineLoad({
  entity: 'competitionRoundClosed',
  // Always reports zero time left and a timeout, so dispatch it only for an expired attempt, as
  // `closeRound` does.
  request: (ids: AttemptIds) => ({
    url: '/setRoundClosed.aspx',
    service: tryRequest,
    writes: true,
    shouldCamelizeKeys: false,
    params: { ...ids, timeLeft: 0, timeOut: true, returnFormat: 'json' },
  }),
});

export const clearCompetitionRoundClosed = () => clearEntity('competitionRoundClosed');
