import type { AvatarItem } from '~/core/avatar/avatarItem';
import { loadImage } from '~/core/files/readFile';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { isUnanswered, NetworkError } from '~/core/http/apiError';

/**
 * The picture of an avatar item: six frames side by side. `null` where the file store has none, nothing while the
 * network is down.
 */
export type ItemPicture = HTMLImageElement | null | undefined;

/** By address, for as long as the page lives; none is fetched twice. */
const kept = new Map<string, ItemPicture>();
const onTheirWay = new Map<string, Promise<ItemPicture>>();

const addressOf = ({ itemPath, key }: AvatarItem) => `${itemPath}${key}.png`;

/** Read by way of the API, so that the canvas it is drawn on can still be read itself. */
async function fetchPicture(address: string): Promise<ItemPicture> {
  const file = await fetchFileViaProxy(address);
  const source = URL.createObjectURL(file);
  try {
    return await loadImage(source).catch(() => null);
  } finally {
    URL.revokeObjectURL(source);
  }
}

/** One that could not be fetched is asked for again by the next drawing. */
function loadPicture(address: string): Promise<ItemPicture> {
  const running = onTheirWay.get(address);
  if (running) return running;
  const loading = fetchPicture(address)
    .then((picture) => {
      kept.set(address, picture);
      return picture;
    })
    .catch((error: unknown) => (isUnanswered(error) ? undefined : null))
    .finally(() => onTheirWay.delete(address));
  onTheirWay.set(address, loading);
  return loading;
}

export interface AvatarLayer {
  item: AvatarItem;
  picture: ItemPicture;
}

/** The items with their pictures when all are at hand. */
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

/** The layers of a picture that is kept: fails where the network keeps one back, such as the face. */
export async function loadAllLayers(items: AvatarItem[]): Promise<AvatarLayer[]> {
  const layers = await loadLayers(items);
  if (layers.some(({ picture }) => picture === undefined)) throw new NetworkError();
  return layers;
}
