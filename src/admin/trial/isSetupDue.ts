import { loadInstanceSettings } from '~/core/instance/loads';
import { fetchBeside } from '~/core/requests/fetchBeside';
import { query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { allTracks } from '~/core/tracks/trackRecords';
import { checkUserPermission } from '~/core/user/permissions';
import { loadCompetitions, selectCompetitionRows } from '../environments/environments';
import { loadUserPermissions } from '../rights';

/**
 * Whether this person has to set up the company: it has no environment yet, and the person has the necessary
 * rights.
 */
export const isSetupDue = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const learn = async (load: Parameters<typeof fetchBeside>[0][number]) =>
    (await dispatch(fetchBeside([load]))).forEach(dispatch);

  await learn(loadUserPermissions(customerId, userId));
  const mayUse = (screen: 'competition/add' | 'instance/edit') => checkUserPermission(getState(), screen);
  if (!mayUse('competition/add') || !mayUse('instance/edit')) return false;
  // An inactive environment also shows that the company has been set up.
  await learn(loadCompetitions(customerId, '', 'all'));
  if (selectCompetitionRows(getState()).length > 0) return false;
  // `loadCompetitions` leaves out environments that other people manage. If the company has any track, such
  // an environment exists.
  const { url, params } = allTracks(customerId);
  const one = { url, params: { ...params, take: 1 } };
  const { results = [] } = await dispatch(query<{ results?: object[] }>(one, { silent: true }));
  if (results.length > 0) return false;
  await dispatch(loadInstanceSettings(customerId));
  return true;
};
