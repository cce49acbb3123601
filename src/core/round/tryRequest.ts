import type { Service } from '../http/httpClients';
import { roundService } from './roundService';

let decision: Promise<unknown> = Promise.resolve();

/** Delays requests that could end an attempt while people decide about kept answers that belong to it. */
export const holdTries = (deciding: Promise<unknown>) => {
  decision = deciding;
};

/**
 * The legacy service for requests that may end an attempt, even by only reading it. Kept answers are sent
 * first.
 */
export const tryRequest: Service = async (request, getState) => {
  await decision.catch(() => undefined);
  return roundService(request, getState);
};
