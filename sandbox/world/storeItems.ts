import type { LanguageText } from '../../src/admin/kit/languageTexts';
import type { LanguageId } from '../../src/core/translation/languages';
import { nothingFound } from '../kit/refusal';
import {
  AVATAR_CATEGORIES,
  AVATAR_ITEMS,
  type AvatarItem,
  avatarItem,
  ITEM_PATH,
  nameIn,
} from './avatarCatalogue';
import type { Instance } from './instance';

export const PRODUCTS = 'produtos';

/** An item that stores sell or achievements give: a part of an avatar, or a real product. */
export interface StoreItem {
  item_id: number;
  /** File name of the pictures, without the suffix for the size. */
  key: string;
  /** `PRODUCTS` for a real product, otherwise an avatar category. */
  category_id: string;
  available_in_id: 'todos' | 'loja' | 'conquista';
  /** Addresses of the pictures. Only avatar items have the large one. */
  thumb_url: string;
  image_url: string | null;
  is_standard_system_item: boolean;
  label: { key: string; languages: LanguageText[] };
  send_email_to_the_admin_after_purchase: boolean;
}

type Held = Pick<Instance, 'store_items'>;

export function findStoreItem({ store_items }: Held, id: string | number): StoreItem {
  const item = store_items.find(({ item_id }) => String(item_id) === String(id));
  if (!item) throw nothingFound();
  return item;
}

/** The text in this language, or else in Portuguese or any other language. */
export function textIn(texts: LanguageText[], language: LanguageId): string {
  const own = (id: LanguageId) => texts.find(({ language_id }) => language_id === id)?.text;
  return own(language) || own('pt-BR') || texts[0]?.text || '';
}

export const itemName = ({ label }: StoreItem, language: LanguageId = 'pt-BR') =>
  textIn(label.languages, language);

export const folderOf = ({ thumb_url }: StoreItem) => thumb_url.slice(0, thumb_url.lastIndexOf('/') + 1);

const ownItem = (item: StoreItem): AvatarItem => ({
  id: item.item_id,
  category: item.category_id,
  key: item.key,
  names: [itemName(item), itemName(item, 'en-US'), itemName(item, 'es-ES')],
  genders: 'fmp',
  isEarned: true,
  path: folderOf(item),
});

const isDrawn = ({ category_id }: StoreItem) => AVATAR_CATEGORIES.some(({ id }) => id === category_id);

/** All avatar items of a company: the platform's and its own. */
export const wardrobeOf = ({ store_items }: Held): AvatarItem[] => [
  ...AVATAR_ITEMS,
  ...store_items.filter((item) => !item.is_standard_system_item && isDrawn(item)).map(ownItem),
];

export const wardrobeItem = (instance: Held, id: string | number) => avatarItem(id, wardrobeOf(instance));

/** The platform's avatar items that people must buy or win. Every company's stores have them. */
export const standardItems = (): StoreItem[] =>
  AVATAR_ITEMS.filter(({ isEarned }) => isEarned).map((item) => ({
    item_id: item.id,
    key: item.key,
    category_id: item.category,
    available_in_id: 'todos',
    thumb_url: `${ITEM_PATH}${item.key}_thumb.png`,
    image_url: `${ITEM_PATH}${item.key}.png`,
    is_standard_system_item: true,
    label: {
      key: `item_${item.key}`,
      languages: (['pt-BR', 'en-US', 'es-ES'] as const).map((language_id) => ({
        language_id,
        text: nameIn(item.names, language_id),
      })),
    },
    send_email_to_the_admin_after_purchase: false,
  }));
