import { useMemo } from 'react';
import { camelCaseKeys } from '~/core/http/camelCaseKeys';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { selectUser } from '~/core/user/user';
import { type DimensionFilter, idsIn } from '../audience/criteria';
import { type UserRow, usersRequest } from './users';

const NO_USERS: UserRow[] = [];
const STATUSES = { '1': 'active', '0': 'inactive' } as const;

interface Sought {
  text?: string;
  filter: DimensionFilter;
  isNobodyFound: boolean;
}

/**
 * Finds the users that every company has from the start, which the service's search leaves out.
 * Administrators who are not among them only see them when a search finds nobody else.
 */
export function useDefaultUsers({ text, filter, isNobodyFound }: Sought) {
  const { customerId } = useAppSelector(selectIdentity);
  const { isDefault } = useAppSelector(selectUser);
  const { userStatus, ...others } = filter;
  const isAsked = Object.keys(others).length === 0 && (isDefault || (Boolean(text) && isNobodyFound));
  const statuses = userStatus ? idsIn(filter, 'userStatus') : [];
  const status = statuses.length === 1 ? STATUSES[statuses[0] as '1'] : 'all';
  const {
    data,
    status: state,
    error,
    loadAgain,
  } = useRequest(
    isAsked ? query<{ results?: unknown[] }>(usersRequest(customerId, { search: text, status })) : undefined,
  );
  const users = useMemo(() => {
    if (!data?.results) return NO_USERS;
    return (camelCaseKeys(data.results) as UserRow[]).filter((user) => user.isDefault);
  }, [data]);
  return { users, failure: state === 'failed' ? { status: state, error, loadAgain } : undefined };
}
