import { delay, Mutex } from 'es-toolkit';
import { changeSharedRecords, readSharedRecords } from '../sharedRecords';
import { isDeviceStorage } from '../storage';
import { selectIdentity } from '../store/auth';
import type { AppThunk, GetState } from '../store/store';
import { isGone, isPassing, isRefused } from './apiError';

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
  /** People may not want both: where another one of the name turns out to have arrived, this one is not sent. */
  isInstead?: boolean;
  /**
   * The device remembers it, for another try after a reload or in another tab. The name has to mean the same there, and
   * the remembered value should be short and no secret.
   */
  isKept?: boolean;
}

/** Something that must not be stored, posted or paid a second time when only its answer was lost. */
export interface Sending<Answer, Before = undefined> extends Trace<Answer, Before> {
  send: () => AppThunk<Promise<Answer>>;
}

/** An earlier request of the same name has arrived after all, with other contents. */
export class SentBefore extends Error {}

interface Unconfirmed {
  what: string;
  before: unknown;
  /** epoch milliseconds */
  since: number;
  /** what another tab has found, which may have sent the next one since; null for nothing */
  found?: unknown;
}

/** What may have arrived; it outlives the dialogs that it was sent from. */
const ofThisPage = new Map<string, Unconfirmed & Pick<Trace, 'find' | 'isKept'>>();

const KEPT = 'unconfirmed';
/** A page that is left breaks its request off, but the service may be at work on it. */
const AFTERMATH_MS = 10_000;
/** After a day, the same request counts as a new one. */
const KEPT_MS = 24 * 60 * 60 * 1000;

const withoutOld = (records: Record<string, Unconfirmed>) =>
  Object.fromEntries(Object.entries(records).filter(([, { since }]) => Date.now() - since < KEPT_MS));

const ofTheDevice = async () => withoutOld(await readSharedRecords<Unconfirmed>(KEPT));

const keep = (key: string, sent: Unconfirmed | undefined) =>
  changeSharedRecords<Unconfirmed>(KEPT, (records) => {
    const { [key]: _, ...others } = withoutOld(records);
    return sent ? { ...others, [key]: sent } : others;
  });

async function forget(key: string, isKept: boolean | undefined) {
  ofThisPage.delete(key);
  if (isKept) await keep(key, undefined);
}

async function remember<Answer, Before>(
  key: string,
  { what, find, isKept }: Trace<Answer, Before>,
  before: Before,
) {
  const sent = { what, before, since: Date.now() };
  ofThisPage.set(key, { ...sent, find: find as Trace['find'], isKept });
  if (isKept) await keep(key, sent);
}

function keyOf(name: string, getState: GetState) {
  const { customerId, userId } = selectIdentity(getState());
  return `${customerId} ${userId} ${name}`;
}

const turns = new Map<string, Mutex>();

/** One thing of a name after the other: what arrives of one would be taken for the next. What is kept waits for other tabs. */
async function inTurn<Outcome>(
  key: string,
  act: () => Promise<Outcome>,
  isKept: boolean | undefined,
): Promise<Outcome> {
  const turn = turns.get(key) ?? new Mutex();
  turns.set(key, turn);
  await turn.acquire();
  try {
    if (!isKept || !navigator.locks || !isDeviceStorage()) return await act();
    return await navigator.locks.request(`${KEPT} ${key}`, act);
  } finally {
    turn.release();
  }
}

/** Where a tab finds what another one has found out about its sending. */
const noteOf = (key: string, { since }: Unconfirmed) => `${key} ${since}`;

interface Outcome<Answer> {
  what: string;
  found: Answer | undefined;
}

/** `find` is for what was sent before a reload or in another tab. */
const settle =
  <Answer>(key: string, find?: Trace['find']): AppThunk<Promise<Outcome<Answer> | undefined>> =>
  async (dispatch) => {
    const own = ofThisPage.get(key);
    const last = own ?? (find && (await ofTheDevice())[key]);
    const look = own?.find ?? find;
    if (!last || !look) return;
    const note = own?.isKept ? (await ofTheDevice())[noteOf(key, own)] : undefined;
    if (own && note) {
      ofThisPage.delete(key);
      await keep(noteOf(key, own), undefined);
      if (note.found !== null) return { what: own.what, found: note.found as Answer };
      // The other tab may have sent one since, whose outcome is open, too.
      return dispatch(settle<Answer>(key, find));
    }
    if (!own) await delay(Math.max(0, last.since + AFTERMATH_MS - Date.now()));
    const found = await dispatch(look(last.before)).catch((error) => {
      // Its place is gone or closed, so its outcome stays unknown.
      if (!isGone(error) && !isRefused(error)) throw error;
    });
    await forget(key, !own || own.isKept);
    if (!own) await keep(noteOf(key, last), { ...last, found: found ?? null });
    return { what: last.what, found: found as Answer | undefined };
  };

/** Running lookups of outcomes: a further request of the same name waits for them. */
const looks = new Map<string, Promise<Outcome<unknown> | undefined>>();

/**
 * Looks up whether the last request of a name has arrived, and forgets it then; rejects while that can't be looked up.
 */
export const findUnconfirmed =
  <Answer>(name: string, find?: Trace['find']): AppThunk<Promise<Outcome<Answer> | undefined>> =>
  (dispatch, getState) => {
    const key = keyOf(name, getState);
    const look = inTurn(key, () => dispatch(settle<Answer>(key, find)), find !== undefined).finally(() =>
      looks.delete(key),
    );
    looks.set(key, look);
    return look;
  };

/** Requests on their way, by name and contents: sending the same again gives the first one's outcome. */
const onTheWay = new Map<string, Promise<unknown>>();

const sendNow =
  <Answer, Before>(
    key: string,
    sending: Sending<Answer, Before>,
    look: Promise<Outcome<Answer> | undefined> | undefined,
  ): AppThunk<Promise<Answer>> =>
  async (dispatch) => {
    const { what, before, send, find, isUnique, isInstead, isKept } = sending;
    const last =
      (await look) ?? (await dispatch(settle<Answer>(key, isKept ? (find as Trace['find']) : undefined)));
    if (last?.found !== undefined && last.what === what) return last.found;
    if (last?.found !== undefined && isInstead) throw new SentBefore();
    const held = (before && (await dispatch(before()))) as Before;
    // The page may be left before there is an answer.
    await remember(key, sending, held);
    try {
      const answer = await dispatch(send());
      await forget(key, isKept);
      return answer;
    } catch (failure) {
      if (!isPassing(failure)) await forget(key, isKept);
      if (!isPassing(failure) && !isUnique) throw failure;
      const found = await dispatch(find(held)).catch(() => undefined);
      if (found === undefined) throw failure;
      await forget(key, isKept);
      return found;
    }
  };

/**
 * Sends something once. After a failure that leaves open whether it arrived, it looks, at once and before every further
 * try; while it cannot look, nothing more of that name is sent. Rejects with the failure, for the caller to tell.
 */
export const sendOnce =
  <Answer, Before = undefined>(sending: Sending<Answer, Before>): AppThunk<Promise<Answer>> =>
  (dispatch, getState) => {
    const key = keyOf(sending.name, getState);
    const same = `${key} ${sending.what}`;
    const running = onTheWay.get(same) as Promise<Answer> | undefined;
    if (running) return running;
    const look = looks.get(key) as Promise<Outcome<Answer> | undefined> | undefined;
    const outcome = inTurn(key, () => dispatch(sendNow(key, sending, look)), sending.isKept).finally(() =>
      onTheWay.delete(same),
    );
    onTheWay.set(same, outcome);
    return outcome;
  };
