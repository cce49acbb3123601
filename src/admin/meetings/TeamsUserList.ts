/*
 * Describes the list of Teams accounts to `recordList`: how to load it, which columns it has and
 * which command adds an account. `id`, `name` and the column keys are field names of
 * `TeamsAccount`.
 */
import { recordList } from '../kit/list/recordList';
import { loadTeamsAccounts, type TeamsAccount } from './meetingAccounts';

/** The Microsoft Teams accounts with which the company holds classes. */
export default recordList<'teamsAccounts', TeamsAccount>({
  label: 'vyx.integration.newTeams',
  plural: 'vyx.integration.teams',
  command: 'integrate/teams/all',
  testId: 'TeamsUserList',
  entity: 'teamsAccounts',
  load: loadTeamsAccounts,
  // The loader already delivers rows in the shape that the columns name, so nothing is converted.
  read: (account) => account,
  id: 'user_teams_id',
  name: 'user_teams',
  columns: { user_teams_id: { label: '#' }, user_teams: { label: 'vyx.admin.UserList.Email' } },
  add: { command: 'integrate/teams/add' },
});
