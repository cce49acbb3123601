/*
 * Checks that renewing one environment's store leaves the items of another one, open at the time,
 * as they are.
 */
import { expect, onTestFinished, test } from 'vitest';
import { loadUserCompetition } from '~/core/environment/userCompetitions';
import { startWorld } from '../../../tests/world';
import { openStore, renewStore } from './openStore';
import { selectStoreTabs } from './storeItems';

test('a purchase that ends after the learner opened another environment doesn’t change the store there', async () => {
  const { store, signIn, close } = await startWorld();
  onTestFinished(close);
  const { userId } = signIn('aurora', 'silvia');
  // renewStore compares its id with the environment loaded here. As 201 isn't 206, it reloads the
  // coins but skips the items.
  await store.dispatch(loadUserCompetition('aurora', userId, 206));
  await store.dispatch(openStore('206'));
  const tabs = () => selectStoreTabs(store.getState()).map(({ name }) => name);
  expect(tabs()).toEqual(['Produtos']);
  await store.dispatch(renewStore('201'));
  expect(tabs()).toEqual(['Produtos']);
});
