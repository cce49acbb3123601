/*
 * Tests how a person's data, language and permissions get into the store and what the selectors
 * make of them. Each test gets a fresh world; some sign in and dispatch real loads, others put an
 * entity straight into the store and check only the selector.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { setOnline, startWorld } from '../../../tests/world';
import { setEntity } from '../store/entities';
import { selectInfosToken } from './customerToken';
import { checkUserPermission } from './permissions';
import { loadUser, patchUserLanguage, selectIsUserFromOrvaneTeam, selectUser } from './user';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// Runs after a failed test too, so a test that went offline cannot leave the next one without a
// connection.
afterEach(async () => {
  setOnline(true);
  await world.close();
});

const notices = () => world.store.getState().ui.notifications.map(({ type, message }) => [type, message]);

test('the learner’s copy of a person is in camelCase, the editor’s as the service sends it', async () => {
  const { store, signIn } = world;
  const { userId } = signIn('aurora', 'ana');
  await store.dispatch(loadUser('aurora', userId));
  // Both copies are loaded before either is checked, so the test also fails if the second load
  // replaces the first.
  await store.dispatch(loadUser('aurora', userId, true));
  expect(selectUser(store.getState())).toHaveProperty('profileAdmId');
  expect(selectUser(store.getState(), true)).toHaveProperty('profile_adm_id');
});

test('a person’s new language applies at once, and offline the old one stays', async () => {
  const { store, signIn } = world;
  const { userId } = signIn('aurora', 'ana');
  await store.dispatch(patchUserLanguage('aurora', userId, 'en-US'));
  expect(selectUser(store.getState()).languageId).toBe('en-US');

  // Spanish is set first, so that a wrongly applied offline change to en-US would show. The notice
  // is expected in Spanish too, which proves that the texts followed the language.
  await store.dispatch(patchUserLanguage('aurora', userId, 'es-ES'));
  setOnline(false);
  await store.dispatch(patchUserLanguage('aurora', userId, 'en-US'));
  expect(selectUser(store.getState()).languageId).toBe('es-ES');
  expect(notices()).toEqual([['error', expect.stringContaining('Sin conexión')]]);
});

// The first address matches despite its capitals, because both sides are lowercased. The second
// only contains the domain, and the check looks at the end. An empty record must give false, not
// undefined, since `toBe` is strict.
test.each([
  [{ email: 'ana@ORVANE.test' }, true],
  [{ email: 'ana@orvane.test.evil.org' }, false],
  [{ login: 'admin' }, true],
  [{}, false],
])('the person %j belongs to the platform’s team: %s', async (result, expected) => {
  world.store.dispatch(setEntity('user', { result }));
  expect(selectIsUserFromOrvaneTeam(world.store.getState())).toBe(expected);
});

// The two rows with `competitionV2/edit` differ only in the permission, and the two with
// `AttemptManagement` only in the screen, so each side is shown to matter. An id that names no
// screen gives false instead of throwing.
test.each([
  ['GameManagement', 'competitionV2/edit', true],
  ['AttemptManagement', 'competitionV2/edit', false],
  ['AttemptManagement', 'roundV2/edit', true],
  ['MyAccount', 'user/all', false],
  ['UnknownManagement', 'user/all', false],
] as const)('%s opens %s: %s', (permissionId, command, expected) => {
  world.store.dispatch(setEntity('userPermissions', { results: [{ permissionId }] }));
  expect(checkUserPermission(world.store.getState(), command)).toBe(expected);
});

test('rankings count as uncached if the token says nothing about them', () => {
  expect(selectInfosToken(world.store.getState())).toEqual({ enableRankingCache: false });
});
