import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { isPassing } from './apiError';

/** Something that must not be stored, posted or paid a second time when only its answer was lost. */
export interface Sending<Answer, Before = undefined> {
  /** whatever one such thing could be taken for: all payments, all comments below one post */
  name: string;
  /** tells it from others of that name, such as the text that is sent */
  what: string;
  /** what the service holds before the first try, by which `find` tells this one from older ones */
  before?: () => AppThunk<Promise<Before>>;
  send: () => AppThunk<Promise<Answer>>;
  /** looks for it at the service, never in what was kept; undefined when it has not arrived */
  find: (before: Before) => AppThunk<Promise<Answer | undefined>>;
}

interface Unconfirmed {
  what: string;
  find: () => AppThunk<Promise<unknown>>;
}

/** What may have arrived; it outlives the dialogs that it was sent from. */
const unconfirmed = new Map<string, Unconfirmed>();

/**
 * Sends something once. After a failure that leaves open whether it arrived, it looks, at once and before every further
 * try; while it cannot look, nothing more of that name is sent. Rejects with the failure, for the caller to tell.
 */
export const sendOnce =
  <Answer, Before = undefined>(sending: Sending<Answer, Before>): AppThunk<Promise<Answer>> =>
  async (dispatch, getState) => {
    const { what, before, send, find } = sending;
    const { customerId, userId } = selectIdentity(getState());
    const key = `${customerId} ${userId} ${sending.name}`;
    const last = unconfirmed.get(key);
    if (last) {
      const found = await dispatch(last.find());
      unconfirmed.delete(key);
      if (found !== undefined && last.what === what) return found as Answer;
    }
    const held = (before && (await dispatch(before()))) as Before;
    try {
      return await dispatch(send());
    } catch (failure) {
      if (!isPassing(failure)) throw failure;
      unconfirmed.set(key, { what, find: () => find(held) });
      const found = await dispatch(find(held)).catch(() => undefined);
      if (found === undefined) throw failure;
      unconfirmed.delete(key);
      return found;
    }
  };
