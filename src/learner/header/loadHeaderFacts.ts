import { loadCustomGroupRankings } from '~/core/environment/customRankings';
import { loadInstanceSettings, loadInstanceSettingsLogo } from '~/core/instance/loads';
import { selectIdentity } from '~/core/store/auth';
import { selectResult, selectResults } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { loadUser } from '~/core/user/user';
import { loadLanguages, selectLanguages } from './languages';

/** What every learner's page knows of its company and its person. Signing in has loaded most of it already. */
export const loadHeaderFacts =
  (competitionId?: string): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { customerId, userId } = selectIdentity(state);
    if (selectResults(state, 'instanceSettings').length === 0) dispatch(loadInstanceSettings(customerId));
    if (!selectResult(state, 'instanceLogo')) dispatch(loadInstanceSettingsLogo(customerId));
    if (!selectResult(state, 'user')) dispatch(loadUser(customerId, userId));
    if (selectLanguages(state).length === 0) dispatch(loadLanguages(customerId));
    // An environment may have no other ranking: then the menus offer theirs.
    if (competitionId) dispatch(loadCustomGroupRankings(customerId, { competitionId }));
  };
