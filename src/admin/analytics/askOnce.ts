import { delay } from 'es-toolkit';
import { failedResponseOf } from '~/core/http/apiError';
import type { RequestConfig } from '~/core/http/httpClients';
import { query } from '~/core/http/queries';
import type { Question } from '~/core/loads/useAnswer';
import { signOutCount } from '~/core/session/logout';
import type { AppThunk } from '~/core/store/store';

/**
 * Figures that were loaded before also appear after a short pause, so that people notice the change on the
 * page.
 */
const PAUSE_MS = 100;

/** Responses received in the current session, by request. */
let kept = { session: signOutCount(), answers: new Map<string, object>() };

function answersOfSession() {
  if (kept.session !== signOutCount()) kept = { session: signOutCount(), answers: new Map() };
  return kept.answers;
}

/**
 * Requests figures only once in a session, because the service takes long to count them. A response with the
 * status 404 means that there is nothing to count.
 */
export function askOnce<Body extends object>(request: Pick<RequestConfig, 'url' | 'params'>): Question<Body> {
  const key = JSON.stringify([request.url, request.params]);
  const ask: AppThunk<Promise<Body>> = async (dispatch) => {
    const answers = answersOfSession();
    const known = answers.get(key);
    if (known) {
      await delay(PAUSE_MS);
      return known as Body;
    }
    const body = await dispatch(query<Body>(request, { silent: true })).catch((error: unknown) => {
      if (failedResponseOf(error).status === 404) return {} as Body;
      throw error;
    });
    if (!body) throw new Error(`${request.url} answered without a body.`);
    answers.set(key, body);
    return body;
  };
  return Object.assign(ask, { options: () => request });
}
