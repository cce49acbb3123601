import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';

/**
 * Loads the name of a record's author. The service stores the id of a person, or the name of another system.
 */
export function useNameOf(source: string | number | null | undefined) {
  const { customerId } = useAppSelector(selectIdentity);
  const isPerson = /^\d+$/.test(String(source ?? ''));
  const { data, status } = useRequest(
    isPerson
      ? query<{ result?: { name: string } }>({ url: `/${customerId}/users/${source}` }, { silent: true })
      : undefined,
  );
  return { name: isPerson ? data?.result?.name : source, isLoading: status === 'loading' };
}
