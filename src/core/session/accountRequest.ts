import { type ApiErrorBody, failedResponseOf } from '../http/apiError';
import { camelCaseKeys } from '../http/camelCaseKeys';
import { apiRequest, type RequestConfig, type Service } from '../http/httpClients';
import type { AppThunk } from '../store/store';
import { getLoginText } from '../translation/loginText';

/** Longer descriptions are the service's internal errors, which don't help people. */
const LONGEST_DESCRIPTION = 400;

export function accountErrorOf(failure: unknown): ApiErrorBody {
  const { data } = failedResponseOf(failure);
  // Only the REST API's failures have been read by now.
  return typeof data === 'object' ? (camelCaseKeys(data) as ApiErrorBody) : {};
}

/** What to tell the person about a failed sign-in or account request. */
export function accountErrorText(failure: unknown): string {
  if (!failedResponseOf(failure).status) return getLoginText('', 'Sem-conexao');
  const { error, errors, errorDescription } = accountErrorOf(failure);
  if (error === 'internal_error') return getLoginText('', 'Instancia-inativa');
  const description = errorDescription || errors?.[0]?.message;
  // Mostly a passing trouble: loading the page afresh would only lose what was typed.
  if (!description) return getLoginText('', 'Servico-falhou');
  return description.length <= LONGEST_DESCRIPTION ? description : getLoginText('', 'Tente-recarregar');
}

/** A request about a person's account. It fails with an error whose message is meant for the person. */
export const accountRequest =
  <Body>(request: RequestConfig, service: Service = apiRequest): AppThunk<Promise<Body>> =>
  async (_, getState) => {
    try {
      return (await service<Body>(request, getState)).data;
    } catch (failure) {
      throw new Error(accountErrorText(failure), { cause: failure });
    }
  };
