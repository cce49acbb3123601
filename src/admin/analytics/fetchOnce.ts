import { delay } from 'es-toolkit';
import { failedResponseOf } from '~/core/http/apiError';
import type { RequestConfig } from '~/core/http/httpClients';
import { query } from '~/core/requests/queries';
import type { ReadRequest } from '~/core/requests/useRequest';
import { signOutCount } from '~/core/session/logout';
import type { AppThunk } from '~/core/store/store';

/**
 * Figures that were loaded before also appear after a short pause, so that people notice the change on the
 * page.
 */
const PAUSE_MS = 100;

/** Responses received in the current session, by request. */
let kept = { session: signOutCount(), responses: new Map<string, object>() };

function responsesOfSession() {
  if (kept.session !== signOutCount()) kept = { session: signOutCount(), responses: new Map() };
  return kept.responses;
}

/**
 * Requests figures only once in a session, because the service takes long to count them. A response with the
 * status 404, or null in place of a list, means that there is nothing to count.
 */
export function fetchOnce<Body extends object>(
  request: Pick<RequestConfig, 'url' | 'params'>,
): ReadRequest<Body> {
  const key = JSON.stringify([request.url, request.params]);
  const load: AppThunk<Promise<Body>> = async (dispatch) => {
    const responses = responsesOfSession();
    const known = responses.get(key);
    if (known) {
      await delay(PAUSE_MS);
      return known as Body;
    }
    const found = await dispatch(query<Body | '' | null>(request, { silent: true })).catch(
      (error: unknown) => {
        if (failedResponseOf(error).status === 404) return null;
        throw error;
      },
    );
    if (found === '') throw new Error(`${request.url} returned no body.`);
    const body = found ?? ({} as Body);
    responses.set(key, body);
    return body;
  };
  return Object.assign(load, { options: () => request });
}
