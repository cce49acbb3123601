import { type Service, webServiceRequest } from '../http/httpClients';
import { asList } from '../legacy';
import { runningTime } from '../time/runningTime';
import { rejectionOf } from './answerOutcome';
import { followActivities } from './keptLocations';
import { findOfflineAnswer, forgetAnswer } from './offlineAnswers';
import type { RoundPayload } from './payload';
import { noteServiceTime } from './serviceTime';
import { secondsLeft } from './timeLimit';

/**
 * Prepares a module that was stored on the device. Its time limit goes on, even if somebody has put the
 * device's clock back.
 */
export function keptRound(payload: unknown): RoundPayload {
  const { ROOT } = payload as RoundPayload;
  const { ROUND } = ROOT ?? {};
  if (!ROUND?.endsAt) return { ROOT };
  const endsAt = Math.min(ROUND.endsAt, runningTime() + secondsLeft(ROUND) * 1000);
  return { ROOT: { ...ROOT, ROUND: { ...ROUND, endsAt } } };
}

/**
 * Removes answers from the device that the service has stored. A questionnaire without `xmlData` was handed
 * in on another device, which its sending tells the learner.
 */
function forgetStored(payload: RoundPayload) {
  const { attemptID: attemptId = '', ACTIVITY } = payload.ROOT?.ROUND ?? {};
  for (const { activityId } of asList(ACTIVITY)) {
    const kept = findOfflineAnswer({ attemptId, activityId });
    const isUnstored = kept?.entries !== undefined && kept.xmlData === undefined;
    if (kept && !isUnstored && !rejectionOf(kept, payload)) forgetAnswer(kept);
  }
}

/** /setAnswers.aspx may write the root of its reply in small letters. */
function withRoot(data: RoundPayload & { root?: RoundPayload['ROOT'] }): RoundPayload {
  return data?.root ? { ROOT: data.root } : data;
}

/**
 * Sends a request for a module. Adds `endsAt`, the time at which the learner's attempt ends, to the response.
 * The time left counts from the request, so that a slow connection gives no extra time.
 */
export const roundService = (async (request, getState) => {
  const requestedAt = runningTime();
  const reply = await webServiceRequest<RoundPayload>(request, getState);
  noteServiceTime(reply.headers);
  const data = withRoot(reply.data);
  const round = data?.ROOT?.ROUND;
  if (!round) return reply;
  forgetStored(data);
  followActivities(data);
  const ROUND = { ...round, endsAt: requestedAt + secondsLeft(round) * 1000 };
  return { ...reply, data: { ROOT: { ...data.ROOT, ROUND } } };
}) as Service;
