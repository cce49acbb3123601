import { refuse } from '../kit/refusal';
import {
  AVATAR_ITEMS,
  type AvatarGender,
  type AvatarItem,
  avatarItem,
  CLOTHES,
  colorOf,
} from './avatarCatalogue';
import type { Instance } from './instance';
import type { Account } from './people';
import { mayWear } from './store';
import { wardrobeOf } from './storeItems';

export interface Avatar {
  gender: AvatarGender;
  /** Gender in the person's own words, if `gender` is "p". */
  gender_description: string;
  /**
   * Clothes, hair and other parts that the avatar wears; empty if the person's picture is a mascot instead.
   */
  items: { id: number; color: string }[];
}

/** Reads the avatar's gender from a request, which may leave it out. */
export const avatarGender = (text: string | null | undefined): AvatarGender =>
  text === 'm' || text === 'p' ? text : 'f';

/** Parses lists such as "101=f3c9a8;201;": item ids, each with an optional colour. */
export const itemsFrom = (text: string, wardrobe = AVATAR_ITEMS): Avatar['items'] =>
  text
    .split(';')
    .filter(Boolean)
    .map((entry) => {
      const [id = '', color = ''] = entry.split('=');
      return { id: avatarItem(id, wardrobe).id, color };
    });

const withColors = (ids: number[]) => ids.map((id) => ({ id, color: colorOf(avatarItem(id)) }));

/** Items that an avatar wears at first. */
const FIRST: Record<AvatarGender, Avatar['items']> = {
  f: withColors([1001, 201, 101, 301, 401, 601]),
  m: withColors([1001, 201, 101, 307, 601]),
  p: withColors([1001, 201, 101, 303, 403, 602]),
};

export function avatarItemsOf(account: Account | undefined, gender: AvatarGender): Avatar['items'] {
  const worn = account?.avatar?.items;
  return worn?.length ? worn : FIRST[gender];
}

/** Takes off an item that the person no longer owns. Removed clothes are replaced by the initial ones. */
export function takeOff({ avatar }: Account, { id, category, companion }: AvatarItem) {
  if (!avatar?.items.some((worn) => worn.id === id)) return;
  avatar.items = avatar.items.filter((worn) => worn.id !== id && worn.id !== companion);
  if (category !== CLOTHES) return;
  avatar.items.push(...FIRST[avatar.gender].filter((first) => avatarItem(first.id).category === CLOTHES));
}

const COLOR = /^(0|[0-9a-f]{6})?$/i;

/**
 * Parses the list of items for an avatar. Refuses items that can't be combined or that the person doesn't
 * own, except `wantedId`, which the person is about to buy.
 */
export function checkedItems(
  instance: Instance,
  account: Account,
  list = '',
  wantedId?: string,
): Avatar['items'] {
  const wardrobe = wardrobeOf(instance);
  const items = itemsFrom(list, wardrobe);
  const categories = new Set(items.map(({ id }) => avatarItem(id, wardrobe).category));
  if (!items.length || categories.size < items.length || !items.every(({ color }) => COLOR.test(color)))
    throw refuse(400, 'Este avatar não pode ser salvo.');
  if (!items.every(({ id }) => String(id) === wantedId || mayWear(account, avatarItem(id, wardrobe))))
    throw refuse(403, 'Há um item que ainda não é seu.');
  return items;
}
