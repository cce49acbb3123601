import { refuse } from '../kit/refusal';
import { type AvatarGender, avatarItem, colorOf } from './avatarCatalogue';
import type { Account } from './people';
import { mayWear } from './store';

/** How somebody looks. */
export interface Avatar {
  gender: AvatarGender;
  /** in their own words, of the gender "p" */
  gender_description: string;
  /** none while their picture is a mascot */
  items: { id: number; color: string }[];
}

/** The gender of an avatar as requests name it. */
export const avatarGender = (text: string | null | undefined): AvatarGender =>
  text === 'm' || text === 'p' ? text : 'f';

/** Reads the list that clients write: an id, a colour after "=" where there is one, and ";" behind each. */
export const itemsFrom = (text: string): Avatar['items'] =>
  text
    .split(';')
    .filter(Boolean)
    .map((entry) => {
      const [id = '', color = ''] = entry.split('=');
      return { id: avatarItem(id).id, color };
    });

const withColors = (ids: number[]) => ids.map((id) => ({ id, color: colorOf(avatarItem(id)) }));

/** What everybody begins with. */
const FIRST: Record<AvatarGender, Avatar['items']> = {
  f: withColors([1001, 201, 101, 301, 401, 601]),
  m: withColors([1001, 201, 101, 307, 601]),
  p: withColors([1001, 201, 101, 303, 403, 602]),
};

export function avatarItemsOf(account: Account | undefined, gender: AvatarGender): Avatar['items'] {
  const worn = account?.avatar?.items;
  return worn?.length ? worn : FIRST[gender];
}

const COLOR = /^(0|[0-9a-f]{6})?$/i;

/** The items of a list, when its sender may wear them together; one of them may be about to be bought. */
export function checkedItems(account: Account, list = '', wantedId?: string): Avatar['items'] {
  const items = itemsFrom(list);
  const categories = new Set(items.map(({ id }) => avatarItem(id).category));
  if (!items.length || categories.size < items.length || !items.every(({ color }) => COLOR.test(color)))
    throw refuse(400, 'Este avatar não pode ser salvo.');
  if (!items.every(({ id }) => String(id) === wantedId || mayWear(account, avatarItem(id))))
    throw refuse(403, 'Há um item que ainda não é seu.');
  return items;
}
