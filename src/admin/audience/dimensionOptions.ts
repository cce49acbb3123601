import { sameId } from '~/core/legacy';
import { query } from '~/core/requests/queries';
import type { AppThunk } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import { type GroupRecord, queryGroups } from '../people/groups';
import { queryUsers } from '../people/users';
import { type DimensionFilter, type Id, idsIn } from './criteria';
import { type DimensionName, type DimensionOption, OPEN_ENVIRONMENTS } from './dimensions';

interface OptionsWanted {
  customerId: string;
  /** conditions that people have chosen so far, such as the environment whose tracks to load */
  filter: DimensionFilter;
}

type FetchOptions = (requested: OptionsWanted) => AppThunk<Promise<DimensionOption[]>>;
type Rows<Row> = { results?: Row[] };

/**
 * Sends a request for each chosen environment in turn: with many environments, parallel requests would
 * overload the service.
 */
const inEachEnvironment =
  <Row>(
    filter: DimensionFilter,
    fetchRows: (competitionId: string) => AppThunk<Promise<Rows<Row>>>,
  ): AppThunk<Promise<Row[]>> =>
  async (dispatch) => {
    const found: Row[] = [];
    const ids = OPEN_ENVIRONMENTS.flatMap((key) => idsIn(filter, key)).map(String);
    for (const id of new Set(ids)) found.push(...((await dispatch(fetchRows(id))).results ?? []));
    return found;
  };

const byId = (options: DimensionOption[]) => [
  ...new Map(options.map((option) => [String(option.id), option])).values(),
];

const WHOLE = { skip: 0, take: MAX_TAKE };
/** Prevents error notices, because the filter's dialog shows a failed load itself. */
const QUIET = { silent: true };

const competitions: FetchOptions =
  ({ customerId }) =>
  async (dispatch) => {
    const params = { ...WHOLE, status: 'active', decentralizedManagementFilterTypeKeys: 'Editable' };
    type Row = { competition_id: number; name: string };
    const response = await dispatch(query<Rows<Row>>({ url: `/${customerId}/competitions`, params }, QUIET));
    return (response.results ?? []).map(({ competition_id: id, name }) => ({ id, name }));
  };

const tracks: FetchOptions =
  ({ customerId, filter }) =>
  async (dispatch) => {
    type Row = { track_id: number; description: string };
    const rows = await dispatch(
      inEachEnvironment(filter, (id) =>
        query<Rows<Row>>({ url: `/${customerId}/competitions/${id}/tracks` }, QUIET),
      ),
    );
    const options = rows.map(({ track_id: id, description: name }) => ({ id, name }));
    return byId(options).sort((one, other) => Number(one.id) - Number(other.id));
  };

const rounds: FetchOptions =
  ({ customerId, filter }) =>
  async (dispatch) => {
    type Row = { round_id: number; name: string; track_name: string; order: number };
    const rows = await dispatch(
      inEachEnvironment(filter, (competitionId) =>
        query<Rows<Row>>(
          { url: `/${customerId}/rounds/notRecurrents`, params: { ...WHOLE, competitionId } },
          QUIET,
        ),
      ),
    );
    rows.sort((one, other) => one.track_name.localeCompare(other.track_name) || one.order - other.order);
    return byId(rows.map(({ round_id: id, name, track_name }) => ({ id, name: `${track_name}: ${name}` })));
  };

/**
 * Offers only the groups of a single chosen environment, unless the filter contains other groups, which must
 * stay visible.
 */
const groups: FetchOptions =
  ({ customerId, filter }) =>
  async (dispatch) => {
    const environments = idsIn(filter, 'competition');
    let found: GroupRecord[] | undefined;
    if (environments.length === 1) {
      const url = `/${customerId}/competitions/${environments[0]}/groups`;
      const { results = [] } = await dispatch(query<Rows<GroupRecord>>({ url }, QUIET));
      const isThere = (id: Id) => results.some(({ group_id }) => sameId(group_id, id));
      if (idsIn(filter, 'group').every(isThere)) found = results;
    }
    if (!found) {
      const all = queryGroups(customerId, { status: true, getOnlyGroupsWithoutChildren: false });
      found = (await dispatch(all)).results ?? [];
    }
    const ids = new Set(found.map(({ group_id }) => group_id));
    return found.map(({ group_id: id, name, parent_group_id }) => {
      // If the parent of a group is not among the options, show the group at the top of the tree.
      return { id, name, parentId: ids.has(parent_group_id ?? 0) ? parent_group_id : null };
    });
  };

const users: FetchOptions =
  ({ customerId }) =>
  async (dispatch) => {
    const response = await dispatch(queryUsers(customerId, { search: '' }));
    return (response.results ?? []).map(({ user_id: id, name, email, login }) => ({
      id,
      name,
      email,
      login,
    }));
  };

const adminProfiles: FetchOptions =
  ({ customerId }) =>
  async (dispatch) => {
    type Row = { profile_id: number; name: string };
    const response = await dispatch(query<Rows<Row>>({ url: `/${customerId}/adminProfiles` }, QUIET));
    return (response.results ?? []).map(({ profile_id: id, name }) => ({ id, name }));
  };

/** Requests for the records that people can filter by, such as all tracks of the chosen environments. */
export const optionRequests: Partial<Record<DimensionName, FetchOptions>> = {
  competition: competitions,
  track: tracks,
  round: rounds,
  group: groups,
  user: users,
  adminProfile: adminProfiles,
};
