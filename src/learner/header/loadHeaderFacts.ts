import { loadCustomGroupRankings } from '~/core/environment/customRankings';
import { loadInstanceSettings, loadInstanceSettingsLogo } from '~/core/instance/loads';
import { selectIdentity } from '~/core/store/auth';
import { selectResult, selectResults } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { loadUser } from '~/core/user/user';
import { loadLanguages, selectLanguages } from './languages';

/**
 * Loads the data of company and person that the headers need. After a sign-in, most of it is already there.
 */
export const loadHeaderFacts =
  (competitionId?: string): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { customerId, userId } = selectIdentity(state);
    if (selectResults(state, 'instanceSettings').length === 0) dispatch(loadInstanceSettings(customerId));
    if (!selectResult(state, 'instanceLogo')) dispatch(loadInstanceSettingsLogo(customerId));
    if (!selectResult(state, 'user')) dispatch(loadUser(customerId, userId));
    if (selectLanguages(state).length === 0) dispatch(loadLanguages(customerId));
    // Menus link to the ranking page if the environment has any ranking, including custom ones made by the
    // company.
    if (competitionId) dispatch(loadCustomGroupRankings(customerId, { competitionId }));
  };
