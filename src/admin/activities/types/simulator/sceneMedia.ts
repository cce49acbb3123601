import { youtubeVideoId } from '~/core/files/fileAddresses';
import { fileExtension } from '~/core/files/fileNames';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import type { SimulatorMedias, SimulatorNode } from '~/player/players/simulator/script';

const { imagesWithGif, videos, audios } = FILE_EXTENSIONS;

/** File types that a scene can show or play. */
export const MEDIA_EXTENSIONS = [imagesWithGif, videos, audios].flatMap(({ extensions }) => extensions);

export type MediaKind = Exclude<keyof SimulatorMedias, 'text'>;

/** The kind of media at an address; undefined if a scene can't show it. */
export function mediaKindOf(address: string): MediaKind | undefined {
  const extension = fileExtension(address);
  if (imagesWithGif.extensions.includes(extension)) return 'image';
  if (videos.extensions.includes(extension)) return 'video';
  if (audios.extensions.includes(extension)) return 'audio';
  return youtubeVideoId(address) ? 'video' : undefined;
}

export const mediaAddresses = ({ medias }: Pick<SimulatorNode, 'medias'>) =>
  Object.values(medias ?? {}).flatMap((media) => (media && 'url' in media ? [media.url] : []));
