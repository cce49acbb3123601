import type { Service } from '../http/httpClients';
import { roundService } from './roundService';

let decision: Promise<unknown> = Promise.resolve();

/**
 * Delays requests that could end an attempt while people decide whether to send stored answers that belong to
 * it.
 */
export const holdTries = (deciding: Promise<unknown>) => {
  decision = deciding;
};

/**
 * Sends a request that may end an attempt, as even loading a module can. Waits until people have decided
 * whether to send stored answers, which must arrive before the end.
 */
export const tryRequest: Service = async (request, getState) => {
  await decision.catch(() => undefined);
  return roundService(request, getState);
};
