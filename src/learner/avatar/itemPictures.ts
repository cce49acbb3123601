import type { AvatarItem } from '~/core/avatar/avatarItem';
import { loadImage } from '~/core/files/readFile';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { gotNoResponse, NetworkError } from '~/core/http/apiError';

/**
 * The picture of an avatar item, with six frames side by side. `null` if the file store has none, undefined
 * if the network failed.
 */
type ItemPicture = HTMLImageElement | null | undefined;

/** Loaded pictures by address, kept until the page is closed. */
const kept = new Map<string, ItemPicture>();
const onTheirWay = new Map<string, Promise<ItemPicture>>();

const addressOf = ({ itemPath, key }: AvatarItem) => `${itemPath}${key}.png`;

/**
 * Loads the picture through the API, because browsers forbid reading a canvas that contains pictures from
 * other sites.
 */
async function fetchPicture(address: string): Promise<ItemPicture> {
  const file = await fetchFileViaProxy(address);
  const source = URL.createObjectURL(file);
  try {
    return await loadImage(source).catch(() => null);
  } finally {
    URL.revokeObjectURL(source);
  }
}

/** Loads a picture. After a failure, the next drawing tries again. */
function loadPicture(address: string): Promise<ItemPicture> {
  const running = onTheirWay.get(address);
  if (running) return running;
  const loading = fetchPicture(address)
    .then((picture) => {
      kept.set(address, picture);
      return picture;
    })
    .catch((error: unknown) => (gotNoResponse(error) ? undefined : null))
    .finally(() => onTheirWay.delete(address));
  onTheirWay.set(address, loading);
  return loading;
}

export interface AvatarLayer {
  item: AvatarItem;
  picture: ItemPicture;
}

/** The items with their pictures; undefined unless all pictures have loaded. */
export function layersAtHand(items: AvatarItem[]): AvatarLayer[] | undefined {
  if (!items.every((item) => kept.has(addressOf(item)))) return;
  return items.map((item) => ({ item, picture: kept.get(addressOf(item)) ?? null }));
}

export const loadLayers = (items: AvatarItem[]): Promise<AvatarLayer[]> =>
  Promise.all(
    items.map(async (item) => {
      const address = addressOf(item);
      return { item, picture: kept.get(address) ?? (await loadPicture(address)) };
    }),
  );

/**
 * Loads the pictures of an avatar that is to be stored. Rejects if one can't be loaded, so that no avatar is
 * stored without its face.
 */
export async function loadAllLayers(items: AvatarItem[]): Promise<AvatarLayer[]> {
  const layers = await loadLayers(items);
  if (layers.some(({ picture }) => picture === undefined)) throw new NetworkError();
  return layers;
}
