/** One layer of a composed avatar, as the compositor draws it. */
export interface AvatarItem {
  idItem: string | number;
  name?: string;
  /** a part of the body or of the clothing; an avatar has one item of each */
  idCategory: string;
  /** stacking level */
  nivel: string | number;
  positionY?: string | number;
  /** name of the picture below `itemPath` */
  key: string;
  /** hexadecimal without "#" */
  color: string;
  display: boolean;
  itemPath: string;
  /** put on together with this item */
  loadItem?: Partial<AvatarItem>;
  /** taken off when this item is put on */
  unloadItem?: { idCategory?: string };
}

/** What catalogue and store say of the items that come and go with another one. */
interface Companions {
  LOAD?: {
    itemId: string;
    name?: string;
    categoryId: string;
    level: string;
    positionY?: string;
    key: string;
    itemPath: string;
  };
  UNLOAD?: { idCategory?: string };
}

export interface AvatarCatalogueItem extends Companions {
  idItem: string;
  name?: string;
  key: string;
  itemPath: string;
}

export interface AvatarCategory {
  idCategory: string;
  nivel: string;
  positionY?: string;
  color: string;
}

export interface AvatarStoreItem extends Companions {
  id: string;
  name?: string;
  category: string;
  level: string;
  defaultColor: string;
  positionY?: string;
  key: string;
  itemPath: string;
}

type Source =
  | [category: unknown, item: AvatarStoreItem, origin: 'store']
  | [category: AvatarCategory, item: AvatarCatalogueItem, origin?: 'catalogue'];

function layerOf(...[category, item, origin]: Source): AvatarItem {
  const { name, key, itemPath } = item;
  if (origin === 'store') {
    const { id: idItem, category: idCategory, level: nivel, positionY, defaultColor: color } = item;
    return { idItem, name, idCategory, nivel, positionY, key, color, display: true, itemPath };
  }
  const { idCategory, nivel, positionY, color } = category;
  return { idItem: item.idItem, name, idCategory, nivel, positionY, key, color, display: true, itemPath };
}

/** A layer from an item of the store, or from an item of the avatar catalogue and its category. */
export function toAvatarItem(...source: Source): AvatarItem {
  const layer = layerOf(...source);
  const { LOAD: load, UNLOAD: unloadItem = {} } = source[1];
  const loadItem: Partial<AvatarItem> = load
    ? {
        idItem: load.itemId,
        name: load.name,
        idCategory: load.categoryId,
        nivel: load.level,
        positionY: load.positionY,
        key: load.key,
        color: layer.color,
        display: layer.display,
        itemPath: load.itemPath,
      }
    : {};
  return { ...layer, loadItem, unloadItem };
}
