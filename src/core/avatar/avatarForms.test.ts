/*
 * Saves avatars through the thunks against a simulated service, then checks the returned results
 * and the accounts it holds. Each test starts with a new world where ana is signed in and her
 * avatar is loaded, because saving builds the list of worn items from the store. Failed saves must
 * reject, and a refused one must leave the account as it was.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { startWorld } from '../../../tests/world';
import { saveAvatar, saveAvatarItem } from './avatarForms';
import { buildAvatarXmlData } from './avatarLayers';
import { changeAvatarItemColor, loadUserAvatar, removeAvatarItem } from './userAvatar';

let world: Awaited<ReturnType<typeof startWorld>>;
let ana: { userId: string | number };
beforeEach(async () => {
  world = await startWorld();
  ana = world.signIn('aurora', 'ana');
  // The operation "E" matters: with the default "N", the request would ask for user 0 instead of
  // ana.
  await world.store.dispatch(loadUserAvatar({ customerId: 'aurora', userId: ana.userId, operation: 'E' }));
});
afterEach(() => world.close());

const PICTURE = `data:image/png;base64,${btoa('a picture')}`;
const list = () => buildAvatarXmlData(world.store.getState());
/**
 * Returns the sandbox's own objects, not copies, so tests can set coins through them.
 */
const accountOf = (login: string) => {
  const { people, accounts } = world.sandbox.world.instances[0]!;
  const person = people.find((candidate) => candidate.login === login)!;
  return { person, account: accounts.find(({ user_id }) => user_id === person.user_id)! };
};

test('saving an avatar stores its picture and its items in their order, and loading returns them', async () => {
  world.store.dispatch(removeAvatarItem('cabelo'));
  world.store.dispatch(changeAvatarItemColor({ category: 'rosto', color: '0' }));
  // Hair is gone with its background, and painting the face also paints the body, hence two items
  // with `=0`. The text "0" counts as a colour; only an empty one is left out.
  expect(list()).toBe('1001=f9e0cf;201=0;612=b04a22;101=0;');

  const url = await world.store.dispatch(saveAvatar(PICTURE, 'p', 'às vezes & sempre'));
  expect(await (await fetch(url)).text()).toBe('a picture');
  expect(accountOf('ana').account.avatar).toMatchObject({
    gender: 'p',
    gender_description: 'às vezes & sempre',
  });
  await world.store.dispatch(loadUserAvatar({ customerId: 'aurora', userId: ana.userId, operation: 'E' }));
  // Loading adds hair placeholders with item id 0, which the list skips.
  expect(list()).toBe('1001=f9e0cf;201=0;612=b04a22;101=0;');
});

test.each([
  ['refuses', { status: 200, body: { ROOT: { RETURN: { sucess: 'false' } } } }],
  ['says nothing that can be read', { status: 200, body: '<html>' }],
  ['fails', { status: 500 }],
])('saving an avatar fails if the service %s', async (_, fault) => {
  world.sandbox.faults.add({ on: 'POST /ws/SetAvatar.aspx', ...fault });
  await expect(world.store.dispatch(saveAvatar(PICTURE, 'f', ''))).rejects.toThrow();
});

test('people can neither dress a colleague nor wear unpaid items', async () => {
  const change = { itemId: 709, competitionId: 201, color: '', using: true, systemSession: 'store' };
  const { person, account } = accountOf('davi');
  // Without a copy, the account would be compared with itself.
  const before = structuredClone(account);
  const ofColleague = saveAvatarItem(PICTURE, { ...change, userId: person.user_id });
  await expect(world.store.dispatch(ofColleague)).rejects.toThrow();
  expect(account).toEqual(before);

  // The item costs 500, so 499 is one coin short and 500 leaves 0.
  accountOf('ana').account.coins = 499;
  await expect(world.store.dispatch(saveAvatarItem(PICTURE, change))).rejects.toThrow();
  accountOf('ana').account.coins = 500;
  await world.store.dispatch(saveAvatarItem(PICTURE, change));
  expect(accountOf('ana').account).toMatchObject({ coins: 0, owned_items: [1006, 709] });
});
