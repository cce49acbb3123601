import { type Service, webServiceRequest } from '../http/httpClients';
import { runningTime } from '../runningTime';
import type { RoundPayload } from './payload';
import { secondsLeft } from './timeLimit';

/**
 * The legacy service. A module that it answers with says when its try ends, so that what is kept of it gives no time
 * back. That counts from the question: on a slow line nobody is promised more time than there is.
 */
export const roundService = (async (request, getState) => {
  const askedAt = runningTime();
  const reply = await webServiceRequest<RoundPayload>(request, getState);
  const round = reply.data?.ROOT?.ROUND;
  if (!round) return reply;
  const ROUND = { ...round, endsAt: askedAt + secondsLeft(round) * 1000 };
  return { ...reply, data: { ...reply.data, ROOT: { ...reply.data.ROOT, ROUND } } };
}) as Service;
