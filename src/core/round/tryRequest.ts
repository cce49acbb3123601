import type { Service } from '../http/httpClients';
import { roundService } from './roundService';

let decision: Promise<unknown> = Promise.resolve();

/** Holds back what could end a try while people decide about answers that belong to it. */
export const holdTries = (deciding: Promise<unknown>) => {
  decision = deciding;
};

/**
 * The legacy service, for whatever ends a try whose time is up, be it only by looking: answers that were given in time
 * get there first.
 */
export const tryRequest: Service = async (request, getState) => {
  await decision.catch(() => undefined);
  return roundService(request, getState);
};
