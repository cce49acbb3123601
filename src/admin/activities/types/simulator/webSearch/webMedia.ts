import { uniqBy } from 'es-toolkit';
import { webAddress } from '~/core/addresses';
import { appConfig } from '~/core/config';
import { youtubeVideoId } from '~/core/files/fileAddresses';
import { readableFileName } from '~/core/files/fileNames';
import { query } from '~/core/http/queries';

/** What a search of the web has found; each list may be missing. */
interface RobotSearchResult {
  images_results?: { original?: string | null }[];
  inline_videos?: { link?: string | null; title?: string | null }[];
}

export interface WebMedia {
  url: string;
  title: string;
  /** a small picture of it, where there is one */
  thumbnail?: string;
}

/** Has the assistant search the web. It changes nothing, so it may be asked again. */
export const searchRobotAi = (customerId: string, searchTerm: string, searchType: 'text' | 'images') => {
  const asked = { searchTerm, searchType };
  return query<RobotSearchResult>(
    { url: `/${customerId}/robot/ai`, method: 'post', params: asked, data: asked, writes: false },
    { silent: true },
  );
};

function pictureAt(address: string | null | undefined): WebMedia[] {
  const url = webAddress(address?.replace(/[?#].*/s, ''));
  return url ? [{ url, title: readableFileName(url), thumbnail: url }] : [];
}

/** Scenes play films of the public video site alone; other pages are no films to them. */
function filmAt(address: string | null | undefined, title: string | null | undefined): WebMedia[] {
  const url = webAddress(address);
  const id = youtubeVideoId(url);
  const pictures = appConfig().publicVideos?.pictureAddress;
  return url && id
    ? [{ url, title: title || url, thumbnail: pictures && `${pictures}/${id}/mqdefault.jpg` }]
    : [];
}

/** By what a scene can show: how it is searched for, and how it stands in the answer. */
export const WEB_MEDIA = {
  image: {
    searchType: 'images',
    label: 'vyx.admin.MediaLibraryZenu.Images',
    read: ({ images_results }: RobotSearchResult) =>
      uniqBy(images_results?.flatMap(({ original }) => pictureAt(original)) ?? [], ({ url }) => url),
  },
  video: {
    searchType: 'text',
    label: 'vyx.admin.MediaLibraryZenu.Videos',
    read: ({ inline_videos }: RobotSearchResult) =>
      uniqBy(inline_videos?.flatMap(({ link, title }) => filmAt(link, title)) ?? [], ({ url }) => url),
  },
} as const;

export type WebMediaKind = keyof typeof WEB_MEDIA;
