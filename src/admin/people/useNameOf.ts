import { query } from '~/core/http/queries';
import { useAnswer } from '~/core/loads/useAnswer';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';

/** The name of a record's author: the service keeps a person's id, or the name of another system. */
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
