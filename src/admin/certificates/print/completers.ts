import { query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { companyRules } from '~/data/companyRules';
import { MAX_TAKE } from '~/data/listConstants';
import { type UserFilter, usersRequest } from '../../people/users';

/** A person who has completed a track. */
export interface Completer {
  user_id: number;
  user_name: string;
  user_login: string;
  /** in percent */
  progress: number;
  score: number;
  /** id of the track */
  course_id: number;
  course_name: string;
  competition_id: number;
  entity_type_id: string;
  first_start_date: string | null;
  finalization_date: string | null;
}

export interface Sought {
  trackId: string;
  search?: string;
  status?: UserFilter['status'];
  /** true asks for all people; otherwise, the service returns only the first of them */
  isWhole?: boolean;
}

interface Completers {
  people: Completer[];
  /** whether the list is complete */
  isWhole: boolean;
}

/** Largest number of people whose ids the service accepts in one request. */
const MOST_NAMED = 100;

const historyOf = (customerId: string, trackId: string, users: number[], take?: number) =>
  query<{ results?: Completer[] }>(
    {
      url: `/${customerId}/attempts/historyData`,
      method: 'post',
      // The request only reads data, although it is a POST.
      writes: false,
      params: { skip: 0, take },
      data: {
        entity_type_id: 'TR',
        course_external_codes: [trackId],
        users,
        attempt_status: ['aprovado', 'concluido'],
        origin: 'api',
      },
    },
    { silent: true },
  );

/**
 * Finds the people who match a search and have completed a track. If their ids don't fit into one request,
 * loads everybody's results and filters them here.
 */
export const findCompleters =
  ({ trackId, search = '', status = 'active', isWhole }: Sought): AppThunk<Promise<Completers>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const found = await dispatch(
      query<{ results?: { user_id: number }[] }>(usersRequest(customerId, { search, status }), {
        silent: true,
      }),
    );
    const ids = (found.results ?? []).map(({ user_id }) => user_id);
    if (!ids.length) return { people: [], isWhole: true };

    const areNamed = ids.length <= MOST_NAMED || companyRules[customerId]?.namesAllCertified === true;
    const isMeant = new Set(ids);
    async function fetchPeople(take?: number): Promise<Completers> {
      const { results = [] } = await dispatch(historyOf(customerId, trackId, areNamed ? ids : [], take));
      return { people: results.filter(({ user_id }) => isMeant.has(user_id)), isWhole: Boolean(take) };
    }
    const isSearch = search !== '' || status !== 'active';
    if (isWhole || isSearch) return fetchPeople(MAX_TAKE);
    const first = await fetchPeople();
    // Unless the request names the people, its first results may all belong to others, such as inactive
    // people. In that case, load all results.
    return first.people.length || areNamed ? first : fetchPeople(MAX_TAKE);
  };
