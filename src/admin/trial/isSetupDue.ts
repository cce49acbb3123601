import { query } from '~/core/http/queries';
import { loadInstanceSettings } from '~/core/instance/loads';
import { askBeside } from '~/core/loads/askBeside';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { allTracks } from '~/core/tracks/trackRecords';
import { checkUserPermission } from '~/core/user/permissions';
import { loadCompetitions, selectCompetitionRows } from '../environments/environments';
import { loadUserPermissions } from '../kit/host/rights';

/** Whether this person is to set the company up: it has no environment yet, and they may change all that it takes. */
export const isSetupDue = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const learn = async (load: Parameters<typeof askBeside>[0][number]) =>
    (await dispatch(askBeside([load]))).forEach(dispatch);

  await learn(loadUserPermissions(customerId, userId));
  const mayUse = (screen: 'competition/add' | 'instance/edit') => checkUserPermission(getState(), screen);
  if (!mayUse('competition/add') || !mayUse('instance/edit')) return false;
  // Also one that is switched off: what the company looks like was settled with it.
  await learn(loadCompetitions(customerId, '', 'all'));
  if (selectCompetitionRows(getState()).length > 0) return false;
  // That list leaves out what others manage: the company is new only if it has no track at all.
  const { url, params } = allTracks(customerId);
  const one = { url, params: { ...params, take: 1 } };
  const { results = [] } = await dispatch(query<{ results?: object[] }>(one, { silent: true }));
  if (results.length > 0) return false;
  await dispatch(loadInstanceSettings(customerId));
  return true;
};
