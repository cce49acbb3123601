/*
 * Runs `save` and the request helpers against a sandboxed service and checks what people would
 * then see. Before each test a fresh world is started and a user signed in. Faults added to
 * `sandbox.faults` change the answer to a matching request, so they must be in place before that
 * request is sent. The outcome is read from the returned promise, from the notices and
 * `isSubmitting` in the store, and from the sandbox's own records.
 */
import { inspect } from 'node:util';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { apiRequest, serverlessRequest } from '../http/httpClients';
import { readStoredKey } from '../session/storedSession';
import { selectIsLoggedIn } from '../store/auth';
import { save } from './saves';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'teresa');
});
afterEach(() => world.close());

/**
 * Pairs of type and message, so that `toEqual` ignores other fields but still fails on an extra or
 * missing notice.
 */
const notices = () => world.store.getState().ui.notifications.map(({ type, message }) => [type, message]);

test('after status 404, a save fails and a load is empty', async () => {
  const { store, sandbox } = world;
  const url = '/aurora/tracks/999';
  const body = { count: 1, errors: [{ error_code: 'E1', message: 'A trilha não existe.' }] };
  // Three times, because the load and the two deletions each use up one of these answers.
  sandbox.faults.add({ on: '* /api/aurora/tracks/999', status: 404, body, times: 3 });

  await expect(apiRequest({ url }, store.getState)).resolves.toMatchObject({ status: 200, data: {} });
  await expect(store.dispatch(save({ url, method: 'delete' }))).rejects.toThrow('A trilha não existe.');
  expect(notices()).toEqual([['error', 'A trilha não existe.']]);
  // Deleting a record that is already gone counts as success.
  await store.dispatch(save({ url, method: 'delete' }, { isRemoval: true, silent: true }));
});

test('a refused save shows a notice for each problem, and the screen can be used again', async () => {
  const { store, sandbox } = world;
  const errors = [{ message: 'Informe o nome.' }, { message: 'Informe a data.' }];
  sandbox.faults.add({ on: 'POST /api/aurora/tracks', status: 400, body: { count: 2, errors } });
  const saving = store.dispatch(save({ url: '/aurora/tracks', method: 'post', data: {} }));
  // `save` sets the busy state before its first `await`, so this can be checked without waiting
  // for anything.
  expect(store.getState().ui.isSubmitting).toBe(true);
  await expect(saving).rejects.toThrow();
  expect(notices()).toEqual(errors.map(({ message }) => ['error', message]));
  expect(store.getState().ui.isSubmitting).toBe(false);
});

// A plain sentence from the service is shown as it is, but an HTML page is replaced by the general
// text.
test.each([
  ['O nome já existe.', 'O nome já existe.'],
  ['<!doctype html><title>Runtime Error</title>', 'Não foi possível salvar. Tente novamente.'],
])('a failure with the message "%s" is told as "%s"', async (body, message) => {
  const { store, sandbox } = world;
  sandbox.faults.add({ on: 'POST /api/aurora/tracks', status: 500, body });
  await expect(store.dispatch(save({ url: '/aurora/tracks', method: 'post' }))).rejects.toThrow();
  expect(notices()).toEqual([['error', message]]);
});

test('a save without a response fails after a minute, and the screen can be used again', async () => {
  const { store, sandbox } = world;
  // The response would take ten minutes, so it must be the time limit that ends this save.
  sandbox.faults.add({ on: 'POST /api/aurora/tracks', delay: 600_000 });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const saving = store.dispatch(save({ url: '/aurora/tracks', method: 'post' }));
  // The expectation is attached before the clock moves. Otherwise, the save would reject while
  // nothing handles it yet.
  const failed = expect(saving).rejects.toThrow('Request error');
  // 59,000 ms are still within the limit; the next 1,000 ms reach 60,000 and end the save.
  await vi.advanceTimersByTimeAsync(59_000);
  expect(store.getState().ui.isSubmitting).toBe(true);
  await vi.advanceTimersByTimeAsync(1_000);
  vi.useRealTimers();
  await failed;
  expect(notices()).toEqual([['error', expect.stringContaining('Sem conexão')]]);
  expect(store.getState().ui.isSubmitting).toBe(false);
});

test('a save sends a text of 200,000 characters complete', async () => {
  const { store, sandbox, signIn } = world;
  signIn('aurora', 'marina');
  // In UTF-8, `á` takes two bytes, so these 200,005 characters are 400,006 bytes. A length counted
  // in characters would cut the text off.
  const text = `Grão ${'á'.repeat(200_000)}`;
  const data = { name_languages: [{ language_id: 1, text }], score: 1 };
  await store.dispatch(save({ url: '/aurora/skills', method: 'post', data }));
  expect(sandbox.world.instances[0]!.skills.at(-1)).toMatchObject(data);
});

test('a load after a save doesn’t share the response of a load from before it', async () => {
  const { store, sandbox } = world;
  const url = '/aurora/tracks/7';
  sandbox.faults.add({ on: 'PUT /api/aurora/tracks/7', delay: 50, status: 200 });
  // The two GET faults are used in the order in which they were added. The early load takes 200 ms
  // and the save 50 ms, so the early load is still running when the save ends, and the next load
  // could wrongly join it.
  sandbox.faults.add({ on: 'GET /api/aurora/tracks/7', delay: 200, status: 200, body: { name: 'before' } });
  sandbox.faults.add({ on: 'GET /api/aurora/tracks/7', status: 200, body: { name: 'after' } });

  const saving = store.dispatch(save({ url, method: 'put', data: {} }));
  const early = apiRequest({ url }, store.getState);
  await saving;
  await expect(apiRequest({ url }, store.getState)).resolves.toMatchObject({ data: { name: 'after' } });
  await expect(early).resolves.toMatchObject({ data: { name: 'before' } });
});

test('a save that finds the session ended removes it from the device, and the tab stays signed in', async () => {
  const { store, sandbox, signIn } = world;
  signIn('aurora', 'marina');
  // Ends the sessions in the service, while the store still holds the user as signed in.
  sandbox.world.sessions.length = 0;
  await expect(store.dispatch(save({ url: '/aurora/skills', method: 'post', data: {} }))).rejects.toThrow();
  expect(readStoredKey()).toBeUndefined();
  expect(selectIsLoggedIn(store.getState())).toBe(true);
});

test('the error of a failed request contains neither the sent data nor the token', async () => {
  const { store, sandbox } = world;
  sandbox.faults.add({ on: 'POST /sls/addTenant', status: 500 });
  const data = { password: 'Diretorio#1' };
  const failure = await serverlessRequest({ url: 'addTenant', method: 'post', data }, store.getState).catch(
    (error: unknown) => error,
  );
  // By default, `inspect` goes only two levels deep. Finding the status shows that the text
  // includes the failure's details, so the next check doesn't pass merely because they were left
  // out.
  expect(inspect(failure, { depth: 9 })).toContain('500');
  expect(inspect(failure, { depth: 9 })).not.toMatch(/Diretorio|Bearer/);
});
