/*
 * Checks which layers of an avatar change together, with a real store but no service. Bodies
 * shaped like the service's response go in, and reading them adds missing hair; actions then
 * change the items. The outcome is compared as a map from category to colour, so item ids and
 * levels play no part.
 */
import { beforeEach, expect, test } from 'vitest';
import { type AppConfig, setAppConfig } from '../config';
import { clearEntity, setEntity } from '../store/entities';
import { type AppStore, createAppStore } from '../store/store';
import { type AvatarItem, toAvatarItem } from './avatarItem';
import { changeAvatarItemColor, removeAvatarItem, setAvatarItem } from './userAvatar';

let store: AppStore;
beforeEach(() => {
  // Placeholders for missing hair build their `itemPath` from this setting.
  setAppConfig({ s3: { AVATAR_BUCKET_URL: 'https://files.example/avatar' } } as AppConfig);
  store = createAppStore();
});

const layer = (idCategory: string, color: string, idItem = '1') =>
  ({ idItem, idCategory, color }) as AvatarItem;

const wear = (items: unknown) =>
  store.dispatch(setEntity('userAvatar', { ROOT: { AVATAR: { ITEM: items } } }));

/** The avatar's categories in order, each with its colour. */
const worn = () =>
  Object.fromEntries(
    (store.getState().entities.userAvatar as { items: AvatarItem[] }).items.map((item) => [
      item.idCategory,
      item.color,
    ]),
  );

// Placeholders need at least one item, so no picture stays empty. A missing background copies the
// hair's colour, be it `bbb` or the placeholder's `000000`. Of two items in one category, the
// first stays.
test.each([
  ['no picture', undefined, {}],
  ['a bald person', layer('rosto', 'aaa'), { rosto: 'aaa', cabelo: '000000', fundo_cabelo: '000000' }],
  ['hair alone', [layer('cabelo', 'bbb')], { cabelo: 'bbb', fundo_cabelo: 'bbb' }],
  ['two of a kind', [layer('cabelo', 'bbb'), layer('cabelo', 'ccc')], { cabelo: 'bbb', fundo_cabelo: 'bbb' }],
])('an avatar with %s gets the layers that belong together', (_, items, expected) => {
  wear(items);
  expect(worn()).toEqual(expected);
});

test('face and body, and hair and its background, share a colour', () => {
  // No background is given: reading adds one in `c`, which the second change then paints `y`.
  wear([layer('rosto', 'a'), layer('corpo', 'b'), layer('cabelo', 'c'), layer('roupa', 'd')]);
  store.dispatch(changeAvatarItemColor({ category: 'Rosto', color: 'x' }));
  store.dispatch(changeAvatarItemColor({ category: 'cabelo', color: 'y' }));
  expect(worn()).toEqual({ rosto: 'x', corpo: 'x', cabelo: 'y', roupa: 'd', fundo_cabelo: 'y' });
});

test('taking off hair takes its background along', () => {
  wear([layer('cabelo', 'c'), layer('roupa', 'd')]);
  // The background removed here is the placeholder from reading; removal adds no new one.
  store.dispatch(removeAvatarItem('cabelo'));
  expect(worn()).toEqual({ roupa: 'd' });
});

test('a new item keeps its category’s colour, adds its companion, and takes off the item that it replaces', () => {
  wear([layer('cabelo', 'c'), layer('chapeu', 'h')]);
  const { item, category } = {
    category: { idCategory: 'cabelo', nivel: '2', color: 'own' },
    item: {
      idItem: '9',
      key: 'long',
      itemPath: '/a/',
      LOAD: { itemId: '10', categoryId: 'tiara', level: '3', key: 't', itemPath: '/a/' },
      UNLOAD: { idCategory: 'chapeu' },
    },
  };
  store.dispatch(setAvatarItem(toAvatarItem(category, item)));
  // The worn hair's `c` wins over the category's `own` and passes to the companion `tiara`.
  expect(worn()).toEqual({ cabelo: 'c', fundo_cabelo: 'c', tiara: 'c' });
});

test('an item can be put on after the avatar was emptied', () => {
  store.dispatch(clearEntity('userAvatar'));
  const item = { id: '5', category: 'roupa', level: '1', defaultColor: 'f00', key: 'k', itemPath: '/s/' };
  // An item from the shop carries its own category and level, so null will do. Nothing is worn in
  // `roupa`, so the default colour `f00` applies.
  store.dispatch(setAvatarItem(toAvatarItem(null, item, 'store')));
  expect(worn()).toEqual({ roupa: 'f00' });
});
