/*
 * Checks the change of language and the offer of languages against a simulated server, through the
 * real store. Each test gets its own world and signs in the same learner.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadLabels } from '~/core/instance/loads';
import { selectTranslate } from '~/core/translation/translate';
import { loadUser, selectUser } from '~/core/user/user';
import { setOnline, startWorld } from '../../../tests/world';
import { changeLanguage, loadLanguages, selectHasOtherLanguage } from './languages';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  // The network state is reset even if a test fails while offline, so that the next one starts
  // online.
  setOnline(true);
  return world.close();
});

test('after a learner has changed the language, the application also starts offline in that language', async () => {
  const { dispatch, getState } = world.store;
  const { userId } = world.signIn('aurora', 'ana');
  // Stands for the start of the application: it loads the person and the labels.
  const begin = () =>
    Promise.all([dispatch(loadUser('aurora', userId)), dispatch(loadLabels('aurora', userId))]);
  await begin();
  await dispatch(changeLanguage('en-US'));

  setOnline(false);
  // Without a network, this second start can only use what the device kept from the earlier steps.
  await begin();
  expect(selectUser(getState()).languageId).toBe('en-US');
  expect(selectTranslate(getState())('vyx.ui.exit')).toBe('Sign out');
});

test('a person without a stored language can choose one', async () => {
  const { dispatch, getState } = world.store;
  const { userId } = world.signIn('aurora', 'ana');
  const ana = world.sandbox.world.instances[0]!.people.find(({ user_id }) => user_id === userId)!;
  // Has to happen before `loadUser`, so that the loaded person has no language and the selector
  // counts the languages instead of comparing them.
  Object.assign(ana, { language_id: null });
  await Promise.all([dispatch(loadUser('aurora', userId)), dispatch(loadLanguages('aurora'))]);
  expect(selectHasOtherLanguage(getState())).toBe(true);
});
