import { apiRequest } from '../http/httpClients';
import { logFailure } from '../log';
import { defineLoad } from '../requests/defineLoad';
import { selectResults } from '../store/entities';
import type { AppThunk, StoreState } from '../store/store';

type Id = string | number;

/** A person's progress and rank in an environment. */
export interface UserCompetition {
  competitionId: number;
  name: string;
  description?: string;
  thumb?: string;
  logoUrl?: string;
  backgroundUrl?: string;
  groupName?: string;
  /** rank, or -1 if the person has none */
  position: number;
  score: number;
  maxScore: number;
  percentOfCompetition: number;
  /** "gestor" for a manager, "jogador" for a player */
  competitionProfile: string;
  /** true if the person starts in this environment */
  initialCompetition?: boolean;
  isFirstAccess?: boolean;
  showHelp?: boolean;
  enableUserRankingPosition?: boolean;
  enableUserPoints?: boolean;
  enableUserRanking?: boolean;
  enableViewingMyProfileInEnvironment?: boolean;
  totalRounds: number;
  totalAttemptsPerformed: number;
  totalAttemptsReproved: number;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    userCompetition: ListBody<UserCompetition>;
    userCompetitions: ListBody<UserCompetition>;
  }
}

/** Loads the learner's progress in the open environment. */
export const loadUserCompetition = defineLoad({
  entity: 'userCompetition',
  clearFirst: true,
  request: (customerId: Id, userId: Id, competitionId: Id) => ({
    url: `/${customerId}/users/${userId}/competitions/${competitionId}`,
    isPersistent: true,
  }),
});

const NOWHERE: Partial<UserCompetition> = {};

export const selectUserCompetition = (state: StoreState): Partial<UserCompetition> =>
  selectResults(state, 'userCompetition')[0] ?? NOWHERE;

/** Loads all environments of a person. The old list stays visible until the response arrives. */
export const loadUserCompetitions = defineLoad({
  entity: 'userCompetitions',
  failureReport: 'Erro no userCompetitionsServiceAction /competitions Error: ',
  // `_component` only names the caller in error logs.
  request: (customerId: Id, userId: Id, _component?: string) => ({
    url: `/${customerId}/users/${userId}/competitions`,
    isPersistent: true,
  }),
});

/** The person's environments, or only the first `count`. */
export function selectUserCompetitions(state: StoreState, count?: number): UserCompetition[] {
  const all = selectResults(state, 'userCompetitions');
  return count === undefined ? all : all.slice(0, count);
}

/**
 * Notes in the background that the learner has seen the environment's start page. Failures show no notice.
 */
export const postCompetitionMarkAsVisited =
  (customerId: Id, userId: Id, competitionId: Id): AppThunk<Promise<void>> =>
  async (_, getState) => {
    const url = `/${customerId}/users/${userId}/competitions/${competitionId}/markasvisited`;
    try {
      await apiRequest({ url, method: 'post' }, getState);
    } catch (error) {
      logFailure(error);
    }
  };

type Progress = Pick<UserCompetition, 'totalRounds' | 'totalAttemptsPerformed' | 'totalAttemptsReproved'>;

/** Red if no module is finished, green if all are, yellow in between. */
export function getCompetitionProgressColor(progress: Progress): 'red' | 'yellow' | 'green' {
  const { totalRounds, totalAttemptsPerformed, totalAttemptsReproved } = progress;
  const behind = totalAttemptsPerformed + totalAttemptsReproved;
  if (behind === 0) return 'red';
  return behind > 0 && behind < (totalRounds || 1) ? 'yellow' : 'green';
}
