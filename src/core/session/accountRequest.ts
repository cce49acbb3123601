import { type ApiErrorBody, failedResponseOf } from '../http/apiError';
import { camelCaseKeys } from '../http/camelCaseKeys';
import { apiRequest, type RequestConfig, type Service } from '../http/httpClients';
import type { AppThunk } from '../store/store';
import { getLoginText } from '../translation/loginText';

/** Error descriptions longer than this are the service's internal errors, which don't help people. */
const LONGEST_DESCRIPTION = 400;

export function accountErrorOf(failure: unknown): ApiErrorBody {
  const { data } = failedResponseOf(failure);
  // Only the REST API's errors have camelCase keys already. Other services may also send a text.
  return typeof data === 'object' ? (camelCaseKeys(data) as ApiErrorBody) : {};
}

/** The message for people about a failed sign-in or account request. */
function accountErrorText(failure: unknown): string {
  if (!failedResponseOf(failure).status) return getLoginText('', 'Sem-conexao');
  const { error, errors, errorDescription } = accountErrorOf(failure);
  if (error === 'internal_error') return getLoginText('', 'Instancia-inativa');
  const description = errorDescription || errors?.[0]?.message;
  // Failures without a description are mostly temporary. Reloading the page would only lose the person's
  // input.
  if (!description) return getLoginText('', 'Servico-falhou');
  return description.length <= LONGEST_DESCRIPTION ? description : getLoginText('', 'Tente-recarregar');
}

/** Sends a request about a person's account. Errors have a message for people. */
export const accountRequest =
  <Body>(request: RequestConfig, service: Service = apiRequest): AppThunk<Promise<Body>> =>
  async (_, getState) => {
    try {
      return (await service<Body>(request, getState)).data;
    } catch (failure) {
      throw new Error(accountErrorText(failure), { cause: failure });
    }
  };
