import type { Service } from '../http/httpClients';
import { sameId } from '../legacy';
import { selectIdentity } from '../store/auth';
import { within } from '../time/within';
import { listOfflineAnswers } from './offlineAnswers';
import { roundService } from './roundService';

interface Run {
  /** Resolves when people have decided whether to send what they answered offline. */
  decided: Promise<unknown>;
  /** Resolves when no more answers are being sent. */
  over: Promise<unknown>;
}

let run: Run = { decided: Promise.resolve(), over: Promise.resolve() };

/** Makes requests that may end an attempt wait for answers with a time limit. */
export const holdTries = (started: Run) => {
  run = started;
};

/** How long a request waits for answers to other modules. */
const PATIENCE_MS = 5_000;

/**
 * Sends a request that may end an attempt, as even loading a module can. Waits for stored answers with a
 * time limit, which must arrive before the end. A request for the module of such an answer waits until all
 * are sent, because the service could otherwise begin the next attempt although the answers complete this
 * one.
 */
export const tryRequest: Service = async (request, getState) => {
  const timed = listOfflineAnswers(selectIdentity(getState())).filter(({ isTimed }) => isTimed !== false);
  if (timed.length) {
    const { decided, over } = run;
    await decided;
    const isTheirs = timed.some(({ roundId }) => sameId(roundId, request.params?.roundId as string));
    await (isTheirs ? over : within(PATIENCE_MS, over));
  }
  return roundService(request, getState);
};
