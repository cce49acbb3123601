import { youtubeVideoId } from '~/core/files/fileAddresses';
import { fileExtension } from '~/core/files/fileNames';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import type { SimulatorMedias, SimulatorNode } from '~/player/players/simulator/script';

const { imagesWithGif, videos, audios } = FILE_EXTENSIONS;

/** What a scene can show or play beside its text. */
export const MEDIA_EXTENSIONS = [imagesWithGif, videos, audios].flatMap(({ extensions }) => extensions);

export type MediaKind = Exclude<keyof SimulatorMedias, 'text'>;

/** As what a scene shows the file or the video of an address; nothing for what it can't show. */
export function mediaKindOf(address: string): MediaKind | undefined {
  const extension = fileExtension(address);
  if (imagesWithGif.extensions.includes(extension)) return 'image';
  if (videos.extensions.includes(extension)) return 'video';
  if (audios.extensions.includes(extension)) return 'audio';
  return youtubeVideoId(address) ? 'video' : undefined;
}

/** What a scene shows and plays. */
export const mediaAddresses = ({ medias }: Pick<SimulatorNode, 'medias'>) =>
  Object.values(medias ?? {}).flatMap((media) => (media && 'url' in media ? [media.url] : []));
