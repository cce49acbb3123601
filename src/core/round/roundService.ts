import { type Service, webServiceRequest } from '../http/httpClients';
import { asList } from '../legacy';
import { runningTime } from '../runningTime';
import { rejectionOf } from './answerOutcome';
import { findOfflineAnswer, forgetAnswer } from './offlineAnswers';
import type { RoundPayload } from './payload';
import { noteServiceTime } from './serviceTime';
import { secondsLeft } from './timeLimit';

/**
 * A module that was kept, by this device's clock of today: where that was put back since, the try has not gained by it.
 */
export function keptRound(payload: unknown): RoundPayload {
  const { ROOT } = payload as RoundPayload;
  const { ROUND } = ROOT ?? {};
  if (!ROUND?.endsAt) return { ROOT };
  const endsAt = Math.min(ROUND.endsAt, runningTime() + secondsLeft(ROUND) * 1000);
  return { ROOT: { ...ROOT, ROUND: { ...ROUND, endsAt } } };
}

/** Forgets what this device keeps of a try and the service has stored, unless it was changed since. */
function forgetStored(payload: RoundPayload) {
  const { attemptID: attemptId = '', ACTIVITY } = payload.ROOT?.ROUND ?? {};
  for (const { activityId } of asList(ACTIVITY)) {
    const kept = findOfflineAnswer({ attemptId, activityId });
    if (kept && !rejectionOf(kept, payload)) forgetAnswer(kept);
  }
}

/** The page that takes answers may write the root of its reply in small letters. */
function withRoot(data: RoundPayload & { root?: RoundPayload['ROOT'] }): RoundPayload {
  return data?.root ? { ROOT: data.root } : data;
}

/**
 * The legacy service. A module in its answer gets the time at which its attempt ends, so that a kept copy gives no time
 * back. That time counts from the request: a slow line must not promise more time than there is.
 */
export const roundService = (async (request, getState) => {
  const askedAt = runningTime();
  const reply = await webServiceRequest<RoundPayload>(request, getState);
  noteServiceTime(reply.headers);
  const data = withRoot(reply.data);
  const round = data?.ROOT?.ROUND;
  if (!round) return reply;
  forgetStored(data);
  const ROUND = { ...round, askedAt, endsAt: askedAt + secondsLeft(round) * 1000 };
  return { ...reply, data: { ROOT: { ...data.ROOT, ROUND } } };
}) as Service;
