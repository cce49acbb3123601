import { query } from '~/core/http/queries';
import { useAnswer } from '~/core/loads/useAnswer';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';

/**
 * Loads the name of a record's author. The service stores the id of a person, or the name of another system.
 */
export function useNameOf(source: string | number | null | undefined) {
  const { customerId } = useAppSelector(selectIdentity);
  const isPerson = /^\d+$/.test(String(source ?? ''));
  const { answer, status } = useAnswer(
    isPerson
      ? query<{ result?: { name: string } }>({ url: `/${customerId}/users/${source}` }, { silent: true })
      : undefined,
  );
  return { name: isPerson ? answer?.result?.name : source, isLoading: status === 'loading' };
}
