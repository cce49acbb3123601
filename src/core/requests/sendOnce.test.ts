/*
 * Sends creations through `sendOnce` while the sandboxed service loses, refuses or fails requests,
 * then counts the stored records to see whether something was stored twice or not at all. `create`
 * builds the usual request, and `named` counts its results in the sandbox itself, past any fault.
 * The last two tests build their own requests, because they need a lookup that compares the data
 * with those from before.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { apiRequest } from '../http/httpClients';
import type { AppDispatch, AppThunk } from '../store/store';
import { findAdded } from './findAdded';
import { type Sending, sendOnce } from './sendOnce';

let world: Awaited<ReturnType<typeof startWorld>>;

beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'marina');
});

afterEach(() => world.close());

const skills = () => world.sandbox.world.instances[0]!.skills;
/**
 * 1 means stored once; 2 would be a duplicate, and 0 a request that never arrived.
 */
const named = (name: string) => skills().filter(({ name_languages: [first] }) => first?.text === name).length;

/**
 * All names share the group `skills`, so these requests wait for each other. Only those with the
 * same name count as the same request.
 */
const create = (name: string) =>
  sendOnce({
    name: 'skills',
    what: name,
    send: () => async (_, getState) => {
      const data = { name_languages: [{ language_id: 1, text: name }], score: 1 };
      return (await apiRequest({ url: '/aurora/skills', method: 'post', data }, getState)).status;
    },
    find: () => async (_, getState) => {
      const { data } = await apiRequest<{ results: unknown[] }>(
        { url: '/aurora/skills', params: { take: 999 } },
        getState,
      );
      // `undefined` tells `sendOnce` that the request has not arrived. When the response to the
      // POST is lost, a result of 200 can only come from this lookup.
      return JSON.stringify(data.results).includes(name) ? 200 : undefined;
    },
  });

const lose = () => world.sandbox.faults.add({ on: 'POST /api/aurora/skills', lose: true, times: 9 });

test('a request that the service has stored counts as sent, though its response was lost', async () => {
  lose();
  await expect(world.store.dispatch(create('Moagem'))).resolves.toBe(200);
  expect(named('Moagem')).toBe(1);
});

test('while nobody can look up whether the last request was stored, the next ones fail; afterwards none is sent twice', async () => {
  const { store, sandbox } = world;
  lose();
  // The first 503 hits the lookup right after Moagem's lost response, the second the lookup that
  // must precede Extração. As that one fails too, Extração is not sent at all.
  sandbox.faults.add({ on: 'GET /api/aurora/skills', status: 503, times: 2 });
  await expect(store.dispatch(create('Moagem'))).rejects.toThrow();
  await expect(store.dispatch(create('Extração'))).rejects.toThrow();
  expect([named('Moagem'), named('Extração')]).toEqual([1, 0]);
  sandbox.faults.clear();
  // The lookup now finds Moagem, and the contents are the same, so the found result is returned
  // without another POST.
  await expect(store.dispatch(create('Moagem'))).resolves.toBe(200);
  expect(named('Moagem')).toBe(1);
});

test('sending the same twice at once makes one request', async () => {
  const { store } = world;
  // The second call finds the first one in `onTheWay` and gets the same promise.
  await Promise.all([store.dispatch(create('Moagem')), store.dispatch(create('Moagem'))]);
  expect(named('Moagem')).toBe(1);
});

test('a refused request can be sent again', async () => {
  // A refusal is a definite answer: the request is forgotten, and the next one is sent without a
  // lookup.
  world.sandbox.faults.add({ on: 'POST /api/aurora/skills', status: 400 });
  await expect(world.store.dispatch(create('Moagem'))).rejects.toThrow();
  await world.store.dispatch(create('Moagem'));
  expect(named('Moagem')).toBe(1);
});

test('a request that the browser has repeated by itself counts as sent, though the second one was refused', async () => {
  const login = 'bia';
  const add: AppThunk<Promise<unknown>> = (_, getState) =>
    apiRequest({ url: '/aurora/users/one', method: 'post', data: { name: 'Bia', login } }, getState);
  const list = { url: '/aurora/users', params: { search: login } };
  const sending = {
    name: 'people',
    what: login,
    isUnique: true,
    // The first request adds Bia and the second is refused as a duplicate, so `sendOnce` sees only
    // the refusal. Because of `isUnique`, it looks for a new record before it passes the failure
    // on.
    send: () => (dispatch: AppDispatch) => dispatch(add).then(() => dispatch(add)),
    ...findAdded({ list, id: 'user_id' }),
  };
  const { user_id } = (await world.store.dispatch(sendOnce(sending))) as { user_id: number };
  const person = world.sandbox.world.instances[0]!.people.find((one) => one.user_id === user_id);
  expect(person).toMatchObject({ login });
  // Bia is already in the list when the same login is added again, so the service's refusal must not count as
  // a success.
  await expect(world.store.dispatch(sendOnce(sending))).rejects.toThrow('já está em uso');
});

test('a request that never arrived is sent again, though another tab has sent a similar one meanwhile', async () => {
  const { store, sandbox } = world;
  const address = '/aurora/skills';
  const newest = (): AppThunk<Promise<number>> => async (_, getState) => {
    const request = { url: address, params: { take: 999 } };
    const { data } = await apiRequest<{ results: { skill_id: number }[] }>(request, getState);
    return Math.max(...data.results.map(({ skill_id }) => skill_id));
  };
  const add = (name: string): Sending<unknown, number> => ({
    name: 'skills',
    what: name,
    isKept: true,
    before: newest,
    // Any new skill raises the highest id, even one from another tab. Alone, this lookup would
    // therefore mistake Extração for Moagem.
    find: (before) => async (dispatch) => ((await dispatch(newest())) === before ? undefined : true),
    send: () => (_, getState) => {
      const data = { name_languages: [{ language_id: 1, text: name }], score: 1 };
      return apiRequest({ url: address, method: 'post', data }, getState);
    },
  });
  // The query makes this a second instance of the module with its own maps, as in another tab. The
  // two share only what is kept on the device.
  const otherTab = (await import('./sendOnce?otherTab' as string)) as { sendOnce: typeof sendOnce };

  // Pretends that the request was sent a minute ago. Otherwise, the other tab would first give the service
  // time to finish it.
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() - 60_000);
  sandbox.faults.add({ on: 'POST /api/aurora/skills', status: 503 });
  // The list can be read before the save, but not after it, so this tab can't find out whether the save has
  // arrived.
  sandbox.faults.add({ on: 'GET /api/aurora/skills', delay: 0 });
  sandbox.faults.add({ on: 'GET /api/aurora/skills', status: 503 });
  await expect(store.dispatch(sendOnce(add('Moagem')))).rejects.toThrow();
  // The request is now 60 seconds old. The other tab's wait, 10,000 − 60,000 ms, is negative and
  // is clamped to 0.
  now.mockRestore();

  // Before sending, this tab finds the highest id unchanged and leaves a note on the device that
  // Moagem had not arrived.
  await store.dispatch(otherTab.sendOnce(add('Extração')));
  // The note is read before any lookup. Without it, Extração's new id would count as Moagem's
  // arrival, and Moagem would be lost.
  await store.dispatch(sendOnce(add('Moagem')));
  expect([named('Moagem'), named('Extração')]).toEqual([1, 1]);
});
