import { selectIdentity } from '../store/auth';
import type { AppThunk, GetState } from '../store/store';
import { isPassing } from './apiError';

/** How to tell whether something has arrived whose answer was lost. */
export interface Trace<Answer = unknown, Before = unknown> {
  /** whatever one such thing could be taken for: all payments, all comments below one post */
  name: string;
  /** tells it from others of that name, such as the text that is sent */
  what: string;
  /** what the service holds before the first try, by which `find` tells this one from older ones */
  before?(): AppThunk<Promise<Before>>;
  /** looks for it at the service, never in what was kept; undefined when it has not arrived */
  find(before: Before): AppThunk<Promise<Answer | undefined>>;
  /**
   * The service refuses a second one of the same. Browsers repeat a request by themselves when its answer is lost, so a
   * refusal may mean that the first is through.
   */
  isUnique?: boolean;
}

/** Something that must not be stored, posted or paid a second time when only its answer was lost. */
export interface Sending<Answer, Before = undefined> extends Trace<Answer, Before> {
  send: () => AppThunk<Promise<Answer>>;
}

interface Unconfirmed {
  what: string;
  find: () => AppThunk<Promise<unknown>>;
}

/** What may have arrived; it outlives the dialogs that it was sent from. */
const unconfirmed = new Map<string, Unconfirmed>();

function keyOf(name: string, getState: GetState) {
  const { customerId, userId } = selectIdentity(getState());
  return `${customerId} ${userId} ${name}`;
}

/** Looks for the last thing of a name that may have arrived, and forgets it then; rejects while nobody can look. */
export const findUnconfirmed =
  <Answer>(name: string): AppThunk<Promise<{ what: string; found: Answer | undefined } | undefined>> =>
  async (dispatch, getState) => {
    const key = keyOf(name, getState);
    const last = unconfirmed.get(key);
    if (!last) return;
    const found = (await dispatch(last.find())) as Answer | undefined;
    unconfirmed.delete(key);
    return { what: last.what, found };
  };

/**
 * Sends something once. After a failure that leaves open whether it arrived, it looks, at once and before every further
 * try; while it cannot look, nothing more of that name is sent. Rejects with the failure, for the caller to tell.
 */
export const sendOnce =
  <Answer, Before = undefined>(sending: Sending<Answer, Before>): AppThunk<Promise<Answer>> =>
  async (dispatch, getState) => {
    const { name, what, before, send, find } = sending;
    const last = await dispatch(findUnconfirmed<Answer>(name));
    if (last?.found !== undefined && last.what === what) return last.found;
    const held = (before && (await dispatch(before()))) as Before;
    try {
      return await dispatch(send());
    } catch (failure) {
      if (!isPassing(failure) && !sending.isUnique) throw failure;
      const key = keyOf(name, getState);
      if (isPassing(failure)) unconfirmed.set(key, { what, find: () => find(held) });
      const found = await dispatch(find(held)).catch(() => undefined);
      if (found === undefined) throw failure;
      unconfirmed.delete(key);
      return found;
    }
  };
