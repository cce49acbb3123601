import { isOnline } from '~/core/device/platform';
import { NetworkError } from '~/core/http/apiError';
import { camelCaseKeys } from '~/core/http/camelCaseKeys';
import { defineLoad } from '~/core/requests/defineLoad';
import { query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import { selectEntity } from '~/core/store/entities';
import { selectServiceError } from '~/core/store/services';
import type { AppThunk } from '~/core/store/store';
import {
  loadUserAchievements,
  selectUserAchievements,
  type UserAchievement,
} from '../achievements/userAchievements';

type Id = string | number;

export interface HistoryResult {
  competitionId: number;
  competitionName: string;
  trackId: number;
  trackName: string;
  roundId: number;
  roundName: string;
  attemptScore: number | null;
  attemptLastUpdateDate: string | null;
  isTrackCompleted: boolean;
  isCompetitionCompleted: boolean;
}

export interface HistoryCertificate {
  /** "TR" for a track, "RD" for a module, "AT" for an activity. */
  certificateOrigin: string;
  originName: string;
  certificateIssueDate: string;
  certificateGuid: string;
  canPrintCertificate: boolean;
}

/** The service may leave out empty lists. */
interface HistorySummary {
  /** The metrics' names end in "Count". */
  summary?: { metric: string; count: number | null }[] | null;
  results?: HistoryResult[] | null;
  certificatesObtained?: HistoryCertificate[] | null;
  purchasedItems?: { itemLabel: string; purchaseDate: string }[] | null;
}

export interface UserHistory extends HistorySummary {
  achievements: UserAchievement[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    userHistorySummaryDetails: HistorySummary;
  }
}

const addressOf = (customerId: Id, userId: Id) => `/${customerId}/users/${userId}`;

const loadUserHistorySummary = defineLoad({
  entity: 'userHistorySummaryDetails',
  request: (customerId: Id, userId: Id) => ({
    url: `${addressOf(customerId, userId)}/history/summaryDetails`,
    disableErrorMessage: true,
  }),
});

/**
 * Loads the person's own history, which is also kept for offline use. Rejects if a part is neither loaded nor
 * kept.
 */
const fetchOwnHistory = (): AppThunk<Promise<UserHistory>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  await Promise.all([
    dispatch(loadUserHistorySummary(customerId, userId)),
    dispatch(loadUserAchievements(customerId, userId)),
  ]);
  const history = selectEntity(getState(), 'userHistorySummaryDetails');
  const error = selectServiceError(getState(), 'userHistorySummaryDetails');
  if (!history.summary && error.message) throw error;
  // Without a network, an empty response only means that the device has not stored the history, so it counts
  // as a failure.
  if (!history.summary && !isOnline()) throw new NetworkError();
  const achievements = selectUserAchievements(getState());
  const failure = selectServiceError(getState(), 'userAchievement');
  if (!achievements.length && failure.message) throw failure;
  return { ...history, achievements };
};

/** Loads another person's history without storing it, because it would replace the reader's own. */
const fetchHistoryOf =
  (userId: Id): AppThunk<Promise<UserHistory>> =>
  async (dispatch, getState) => {
    const address = addressOf(selectIdentity(getState()).customerId, userId);
    const [history, achievements] = await Promise.all([
      dispatch(query({ url: `${address}/history/summaryDetails` }, { silent: true })),
      dispatch(query({ url: `${address}/achievements` }, { silent: true })),
    ]);
    const { results = [] } = camelCaseKeys(achievements) as { results?: UserAchievement[] };
    return { ...(camelCaseKeys(history) as HistorySummary), achievements: results };
  };

export const fetchUserHistory = (userId?: Id) => (userId ? fetchHistoryOf(userId) : fetchOwnHistory());
