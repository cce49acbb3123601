import { loadCustomGroupRankings } from '~/core/environment/customRankings';
import { loadCompetition, selectCompetition, selectTopUsersOnRanking } from '~/core/environment/environment';
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { sameId } from '~/core/legacy';
import { useLoad } from '~/core/requests/useLoad';
import { selectCompetitionSettings } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';
import { loadCustomerTokenSync } from '~/core/user/customerToken';
import { rankingChoices } from './rankingChoices';

/** The rankings that the learner may see in an environment, and how many people they show. */
export function useRankings(competitionId: string) {
  const { customerId } = useAppSelector(selectIdentity);
  const custom = useLoad('customGroupRankings', loadCustomGroupRankings(customerId, { competitionId }));
  const environment = useLoad('competition', loadCompetition(customerId, competitionId));
  // `importData` contains the interval at which rankings are calculated.
  useLoad('importData', loadCustomerTokenSync(customerId));

  const settings = useAppSelector((state) => selectCompetitionSettings(state));
  const customRankings = useAppSelector((state) => selectResults(state, 'customGroupRankings'));
  const isManager = useAppSelector((state) => selectUserCompetition(state).competitionProfile === 'gestor');
  // The learner's role and points in the environment are loaded by `useEnvironment`. Rankings wait for
  // them only if the store has none of this environment.
  const isStandingComing = useAppSelector((state) => selectIsFetching(state, 'userCompetition'));
  const hasStanding = useAppSelector((state) =>
    sameId(selectUserCompetition(state).competitionId, competitionId),
  );
  const standingError = useAppSelector((state) => selectServiceError(state, 'userCompetition'));
  const hasNoStanding = !hasStanding && standingError.message !== undefined;
  const top = useAppSelector((state) =>
    sameId(selectCompetition(state).competition_id, competitionId) ? selectTopUsersOnRanking(state) : null,
  );

  const choices = rankingChoices({ competitionId, settings, isManager, customRankings });
  return {
    choices,
    /** Maximum number of rows, if the environment shows only the best; null shows everybody. */
    top,
    isReady:
      environment.status !== 'loading' &&
      (hasStanding || !isStandingComing) &&
      (custom.status !== 'loading' || choices.some((choice) => !choice.custom)),
    /**
     * True if the learner's rights could not be loaded. An empty list of rankings does not mean then that
     * there are none.
     */
    hasFailed: choices.length === 0 && (custom.status === 'failed' || hasNoStanding),
    error: custom.error ?? standingError,
  };
}
