import { uniqBy } from 'es-toolkit';
import { appConfig } from '../config';
import { webServiceRequest } from '../http/httpClients';
import { asList, type OneOrMany } from '../legacy';
import { defineLoad } from '../requests/defineLoad';
import { defineEntityAction, defineEntityShape } from '../store/entities';
import type { AvatarItem } from './avatarItem';

type Id = string | number;

declare module '../store/entityBodies' {
  interface EntityBodies {
    /** at most one item of each category */
    userAvatar: { items?: AvatarItem[] };
  }
}

const HAIR = 'cabelo';
const HAIR_BACKGROUND = 'fundo_cabelo';
const FACE = 'rosto';
const BODY = 'corpo';

/** Categories that change colour together with another one. */
const COLORED_WITH: Record<string, string> = { [FACE]: BODY, [HAIR]: HAIR_BACKGROUND };

const itemOf = (items: AvatarItem[], idCategory: string) =>
  items.find((item) => item.idCategory === idCategory);

/** A placeholder for missing hair, so that the editor can replace it. */
const bald = (idCategory: string, color?: string): AvatarItem => ({
  idItem: 0,
  idCategory,
  nivel: 2,
  key: 'remove',
  color,
  display: true,
  itemPath: `${appConfig().s3.AVATAR_BUCKET_URL}/`,
});

interface AvatarBody {
  ROOT?: { AVATAR?: { ITEM?: OneOrMany<AvatarItem> } };
}

/** Reads an avatar from the service's response and adds placeholders for missing hair. */
export function readAvatar(body: unknown): { items: AvatarItem[] } {
  const items = uniqBy(asList((body as AvatarBody).ROOT?.AVATAR?.ITEM), ({ idCategory }) => idCategory);
  if (!items.length) return { items };
  const hair = itemOf(items, HAIR) ?? bald(HAIR, '000000');
  const background = itemOf(items, HAIR_BACKGROUND) ?? bald(HAIR_BACKGROUND, hair.color);
  return { items: uniqBy([...items, hair, background], ({ idCategory }) => idCategory) };
}

defineEntityShape('userAvatar', { start: { items: [] }, read: readAvatar });

/** Loads a person's avatar. The operation "N" loads the avatar that new people start with. */
export const loadUserAvatar = defineLoad({
  entity: 'userAvatar',
  clearFirst: true,
  request: ({ customerId, userId, operation = 'N', gender = 'm' }: AvatarRequest) => ({
    url: '/getAvatar.aspx',
    service: webServiceRequest,
    shouldCamelizeKeys: false,
    disableErrorMessage: true,
    params: { customerId, userId: operation === 'N' ? 0 : userId, returnFormat: 'json', operation, gender },
  }),
});

interface AvatarRequest {
  customerId: Id;
  userId: Id;
  operation?: string;
  gender?: string;
}

/** Replaces the item of the same category, or adds the item at the end. */
function put(items: AvatarItem[], item: Partial<AvatarItem>): AvatarItem[] {
  if (!items.some(({ idCategory }) => idCategory === item.idCategory)) return [...items, item as AvatarItem];
  return items.map((worn) => (worn.idCategory === item.idCategory ? { ...worn, ...item } : worn));
}

const without = (items: AvatarItem[], categories: (string | undefined)[]) =>
  items.filter(({ idCategory }) => !categories.includes(idCategory));

export const changeAvatarItemColor = defineEntityAction(
  'userAvatar',
  'color',
  ({ items = [] }, { category, color }: { category: string; color: string }) => {
    const idCategory = category.toLowerCase();
    const painted = [idCategory, COLORED_WITH[idCategory]];
    return { items: items.map((item) => (painted.includes(item.idCategory) ? { ...item, color } : item)) };
  },
);

/** Removes the item of a category. Hair consists of two categories. */
export const withoutCategory = (items: AvatarItem[], idCategory: string) =>
  without(items, idCategory === HAIR ? [HAIR, HAIR_BACKGROUND] : [idCategory]);

export const removeAvatarItem = defineEntityAction(
  'userAvatar',
  'remove',
  ({ items = [] }, idCategory: string) => ({ items: withoutCategory(items, idCategory) }),
);

/**
 * Puts an item on in the current colour of its category. Some items put on or take off another item as well.
 */
export const setAvatarItem = defineEntityAction('userAvatar', 'set', ({ items = [] }, item: AvatarItem) => {
  const color = itemOf(items, item.idCategory)?.color ?? item.color;
  const dressed = put(items, { ...item, color });
  const complete = item.loadItem?.idItem ? put(dressed, { ...item.loadItem, color }) : dressed;
  return { items: without(complete, [item.unloadItem?.idCategory]) };
});
