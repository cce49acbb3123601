import { clamp, delay } from 'es-toolkit';
import { changeSharedRecords, readSharedRecords } from '../device/sharedRecords';
import { isDeviceStorage } from '../device/storage';
import { isGone, isPassing, isRefused } from '../http/apiError';
import { selectIdentity } from '../store/auth';
import type { AppThunk, GetState } from '../store/store';
import { oneByOne } from '../time/oneByOne';

/** Tells how to find out whether the service has received a request whose response was lost. */
export interface Trace<Data = unknown, Before = unknown> {
  /** group of requests whose results could be mixed up, such as all payments or all comments on one post */
  name: string;
  /**
   * contents of the request as text; within a group, requests with equal contents count as the same request
   */
  what: string;
  /** reads the service's data before the request is sent, so that new records can be told from older ones */
  before?(): AppThunk<Promise<Before>>;
  /**
   * looks for the request's result in the service, never in stored responses; undefined if the request has
   * not arrived
   */
  find(before: Before): AppThunk<Promise<Data | undefined>>;
  /**
   * true if the service refuses duplicates. Browsers may repeat a request whose response was lost, so a
   * refusal can mean that the first one has arrived.
   */
  isUnique?: boolean;
  /**
   * true to refuse a request if an earlier one of the group, whose response was lost, turns out to have
   * arrived. Sending then fails with `SentBefore`, so that nobody pays twice, for example.
   */
  isInstead?: boolean;
  /**
   * true to remember the request on the device, over reloads and for other tabs. The group's `name` must then
   * never change, and the request's contents must not be secret.
   */
  isKept?: boolean;
}

/** A request that must not be stored, posted or paid twice when only its response was lost. */
export interface Sending<Data, Before = undefined> extends Trace<Data, Before> {
  send: () => AppThunk<Promise<Data>>;
}

/**
 * Thrown instead of sending: an earlier request of the same group, but with other contents, has arrived
 * although its response was lost.
 */
export class SentBefore extends Error {}

interface Unconfirmed {
  what: string;
  before: unknown;
  /** epoch milliseconds */
  since: number;
  /**
   * response to the request, as another tab has found it in the service; null if the request had not arrived
   */
  found?: unknown;
}

/**
 * Requests whose response was lost. They are remembered here, because the dialogs that sent them may have
 * closed.
 */
const ofThisPage = new Map<string, Unconfirmed & Pick<Trace, 'find' | 'isKept'>>();

const KEPT = 'unconfirmed';
/**
 * Time that the service may need for a request after its page was closed. Only then can another page find out
 * whether the request has arrived.
 */
const AFTERMATH_MS = 10_000;
/**
 * Time for which a request with a lost response is remembered. Later, an equal request is sent as a new one.
 */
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

async function remember<Data, Before>(
  key: string,
  { what, find, isKept }: Trace<Data, Before>,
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

const turns = new Map<string, ReturnType<typeof oneByOne>>();

/**
 * Runs requests of the same group one after the other, because their results could be mixed up. If `isKept`,
 * requests of other tabs have their turns, too.
 */
function inTurn<Outcome>(
  key: string,
  act: () => Promise<Outcome>,
  isKept: boolean | undefined,
): Promise<Outcome> {
  const turn = turns.get(key) ?? oneByOne();
  turns.set(key, turn);
  const isAlone = !isKept || !navigator.locks || !isDeviceStorage();
  return turn(isAlone ? act : () => navigator.locks.request(`${KEPT} ${key}`, act));
}

/** The key under which another tab stores on the device whether this tab's request has arrived. */
const noteOf = (key: string, { since }: Unconfirmed) => `${key} ${since}`;

interface Outcome<Data> {
  what: string;
  found: Data | undefined;
}

/**
 * Finds out whether the last request of a group (see `Trace.name`) has arrived. Requests from before a reload
 * or from another tab can only be looked up with `find`.
 */
const settle =
  <Data>(key: string, find?: Trace['find']): AppThunk<Promise<Outcome<Data> | undefined>> =>
  async (dispatch) => {
    const own = ofThisPage.get(key);
    const last = own ?? (find && (await ofTheDevice())[key]);
    const look = own?.find ?? find;
    if (!last || !look) return;
    const note = own?.isKept ? (await ofTheDevice())[noteOf(key, own)] : undefined;
    if (own && note) {
      ofThisPage.delete(key);
      await keep(noteOf(key, own), undefined);
      if (note.found !== null) return { what: own.what, found: note.found as Data };
      // The other tab has found out that this tab's request had not arrived. It may then have sent its own
      // request, whose outcome must be found out as well.
      return dispatch(settle<Data>(key, find));
    }
    // The device's clock may have been put back since.
    if (!own) await delay(clamp(last.since + AFTERMATH_MS - Date.now(), 0, AFTERMATH_MS));
    const found = await dispatch(look(last.before)).catch((error) => {
      // After a 403 or 404, another request is useless: nobody can find out whether the request has arrived.
      if (!isGone(error) && !isRefused(error)) throw error;
    });
    await forget(key, !own || own.isKept);
    if (!own) await keep(noteOf(key, last), { ...last, found: found ?? null });
    return { what: last.what, found: found as Data | undefined };
  };

/**
 * Checks that are running to find out whether an earlier request has arrived. New requests of the same group
 * wait for them.
 */
const looks = new Map<string, Promise<Outcome<unknown> | undefined>>();

/**
 * Finds out whether the last request of a group has arrived, and then forgets that request. Rejects if this
 * can't be found out now.
 */
export const findUnconfirmed =
  <Data>(name: string, find?: Trace['find']): AppThunk<Promise<Outcome<Data> | undefined>> =>
  (dispatch, getState) => {
    const key = keyOf(name, getState);
    const look = inTurn(key, () => dispatch(settle<Data>(key, find)), find !== undefined).finally(() =>
      looks.delete(key),
    );
    looks.set(key, look);
    return look;
  };

/**
 * Forgets the last request of a group although nobody can tell whether it has arrived. Call this only if
 * people want to send another one nevertheless.
 */
export const forgetUnconfirmed =
  (name: string): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const find = () => async () => undefined;
    const own = ofThisPage.get(keyOf(name, getState));
    if (own) own.find = find;
    return dispatch(findUnconfirmed(name, find));
  };

/**
 * Requests that are waiting for their response, by name and contents. A double click gets the response of the
 * first request instead of sending a second one.
 */
const onTheWay = new Map<string, Promise<unknown>>();

const sendNow =
  <Data, Before>(
    key: string,
    sending: Sending<Data, Before>,
    look: Promise<Outcome<Data> | undefined> | undefined,
  ): AppThunk<Promise<Data>> =>
  async (dispatch) => {
    const { what, before, send, find, isUnique, isInstead, isKept } = sending;
    const last =
      (await look) ?? (await dispatch(settle<Data>(key, isKept ? (find as Trace['find']) : undefined)));
    if (last?.found !== undefined && last.what === what) return last.found;
    if (last?.found !== undefined && isInstead) throw new SentBefore();
    const held = (before && (await dispatch(before()))) as Before;
    // Remember the request before sending, because the page may close before the response.
    await remember(key, sending, held);
    try {
      const response = await dispatch(send());
      await forget(key, isKept);
      return response;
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
 * Sends a request that must not arrive twice, such as a payment. If an earlier response was lost, first finds
 * out whether that request has arrived.
 */
export const sendOnce =
  <Data, Before = undefined>(sending: Sending<Data, Before>): AppThunk<Promise<Data>> =>
  (dispatch, getState) => {
    const key = keyOf(sending.name, getState);
    const same = `${key} ${sending.what}`;
    const running = onTheWay.get(same) as Promise<Data> | undefined;
    if (running) return running;
    const look = looks.get(key) as Promise<Outcome<Data> | undefined> | undefined;
    const outcome = inTurn(key, () => dispatch(sendNow(key, sending, look)), sending.isKept).finally(() =>
      onTheWay.delete(same),
    );
    onTheWay.set(same, outcome);
    return outcome;
  };
