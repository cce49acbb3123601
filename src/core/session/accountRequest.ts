import { type ApiErrorBody, errorDescriptionOf, failedResponseOf } from '../http/apiError';
import { apiRequest, type RequestConfig } from '../http/httpClients';
import type { AppThunk } from '../store/store';
import { getLoginText } from '../translation/loginText';

/** Longer descriptions are the service's own troubles and help nobody. */
const LONGEST_DESCRIPTION = 400;

export function accountErrorOf(failure: unknown): ApiErrorBody {
  const { data } = failedResponseOf(failure);
  return typeof data === 'object' ? data : {};
}

/** What to tell the person about a failed sign-in or account request. */
export function accountErrorText(failure: unknown): string {
  if (!failedResponseOf(failure).status) return getLoginText('', 'Sem-conexao');
  const { error, errors } = accountErrorOf(failure);
  if (error === 'internal_error') return getLoginText('', 'Instancia-inativa');
  const description = errorDescriptionOf(failure) || errors?.[0]?.message;
  const canBeShown = description && description.length <= LONGEST_DESCRIPTION;
  return canBeShown ? description : getLoginText('', 'Tente-recarregar');
}

/** A request about somebody's account. It fails with an error whose message is meant for the person. */
export const accountRequest =
  <Body>(request: RequestConfig): AppThunk<Promise<Body>> =>
  async (_, getState) => {
    try {
      return (await apiRequest<Body>(request, getState)).data;
    } catch (failure) {
      throw new Error(accountErrorText(failure), { cause: failure });
    }
  };
