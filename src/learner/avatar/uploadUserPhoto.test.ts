/*
 * Checks what a photo upload leaves behind: the notice, the timestamp that renews pictures, and
 * the promise's outcome. Faults replace the service's answer for one address, so that each way of
 * failing or confirming can be tried.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { startWorld } from '../../../tests/world';
import { uploadUserPhotoAsync } from './uploadUserPhoto';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const PAGE = 'POST /ws/fileUpload/UserPhotoUploader.ashx';
const PHOTO = 'data:image/jpeg;base64,/9j/4AAQ';

const ui = () => world.store.getState().ui;
const notices = () => ui().notifications.map(({ type }) => type);

test('a new photo renews every picture on screen', async () => {
  const { userId } = world.signIn('aurora', 'ana');
  await world.store.dispatch(uploadUserPhotoAsync('aurora', userId, PHOTO));
  expect(notices()).toEqual(['success']);
  expect(ui().avatarTimestamp).toBeGreaterThan(0);
});

test('an upload fails if the service answers without success', async () => {
  const { userId } = world.signIn('aurora', 'ana');
  // Status 200 alone is not enough: the uploader also looks for "sucess" followed by "true" in the
  // text.
  world.sandbox.faults.add({ on: PAGE, status: 200, body: '<root><return sucess="false" /></root>' });
  await expect(world.store.dispatch(uploadUserPhotoAsync('aurora', userId, PHOTO))).rejects.toThrow();
  expect(notices()).toEqual(['error']);
  // The timestamp changes only after a confirmed upload, so pages keep the old picture.
  expect(ui().avatarTimestamp).toBeNull();
});

test('people who were signed out meanwhile read that they can sign in in another window and send the photo again', async () => {
  const { userId } = world.signIn('aurora', 'ana');
  world.sandbox.faults.add({ on: PAGE, status: 401 });
  // The uploader reports the failure and then throws it again, so callers learn of it too.
  await expect(world.store.dispatch(uploadUserPhotoAsync('aurora', userId, PHOTO))).rejects.toThrow();
  expect(ui().notifications[0]?.message).toMatch('entre de novo em outra janela');
});

test('an upload also succeeds if the service confirms in JSON', async () => {
  const { userId } = world.signIn('aurora', 'ana');
  // As text this contains "sucess":"true", where the punctuation between the words fits the same
  // pattern as XML's equals sign and quote.
  const body = { ROOT: { RETURN: { sucess: 'true' } } };
  world.sandbox.faults.add({ on: PAGE, status: 200, body });
  await expect(world.store.dispatch(uploadUserPhotoAsync('aurora', userId, PHOTO))).resolves.toBe(
    JSON.stringify(body),
  );
});
