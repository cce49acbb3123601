/** A layer of an avatar's picture. */
export interface AvatarItem {
  idItem: string | number;
  name?: string;
  /** part of the body or kind of clothing; an avatar has one item of each */
  idCategory: string;
  /** stacking level, lowest at the back */
  nivel: string | number;
  positionY?: string | number;
  /** name of the picture file, without folder and extension */
  key: string;
  /** hexadecimal without "#"; missing if the item has no colour of its own */
  color?: string;
  display: boolean;
  itemPath: string;
  /** item that is put on together with this one */
  loadItem?: Partial<AvatarItem>;
  /** category that is taken off when this item is put on */
  unloadItem?: { idCategory?: string };
}

/** Items that are put on (LOAD) or taken off together with another one. */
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

/**
 * Converts an item of the avatar shop or of the avatar editor's catalogue into a layer of the avatar's
 * picture.
 */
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
