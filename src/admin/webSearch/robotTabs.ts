/*
 * Describes the tabs of the web search: which kind of search each one needs, how its finds are
 * read from the answer and which component lists them. `findsOf` runs the `read` function of a
 * tab, and the small helpers above the table turn each raw entry into a list of one find or none.
 * That lets `flatMap` drop unusable entries without a separate filter.
 */
import { uniqBy } from 'es-toolkit';
import type { ComponentType } from 'react';
import { webAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { youtubeVideoId } from '~/core/files/fileAddresses';
import { readableFileName } from '~/core/files/fileNames';
import { DefinitionMain } from './DefinitionMain';
import { RelatedQuestions } from './RelatedQuestions';
import { RobotImages } from './RobotImages';
import { RobotMainReading } from './RobotMainReading';
import { RobotVideos } from './RobotVideos';
import type { RobotSearchResult, RobotSearchType } from './searchRobotAi';

interface WebFind {
  /** web address of the result; for a definition or a related question, its text */
  value: string;
  /**
   * Never empty for finds made here: it falls back to the address if a page has no title.
   */
  title: string;
  /** beginning of the page's text */
  snippet?: string;
  /** address of a small picture */
  thumbnail?: string;
}

export interface FoundListProps {
  found: WebFind[];
  onChoose: (value: string) => void;
  /** called if a picture could not be loaded */
  onLost: (value: string) => void;
}

interface TabRow {
  label: string;
  searchType: RobotSearchType;
  /**
   * May return undefined, because any part of the answer can be missing; `findsOf` turns that into
   * an empty list.
   */
  read: (result: RobotSearchResult) => WebFind[] | undefined;
  List: ComponentType<FoundListProps>;
}

const textOf = (text: string | null | undefined): WebFind[] => (text ? [{ value: text, title: text }] : []);

function pageAt(
  address: string | null | undefined,
  title?: string | null,
  snippet?: string | null,
): WebFind[] {
  // An empty title is replaced by the address because of `||`, while `??` only turns a null
  // snippet into undefined.
  const value = webAddress(address);
  return value ? [{ value, title: title || value, snippet: snippet ?? undefined }] : [];
}

function pictureAt(address: string | null | undefined): WebFind[] {
  // Cuts the query and the fragment, so `shop.png?w=90#top` becomes `shop.png`. Copies of a
  // picture that differ only in these parts then get the same value, and `findsOf` keeps one of
  // them.
  const value = webAddress(address?.replace(/[?#].*/s, ''));
  return value ? [{ value, title: readableFileName(value) }] : [];
}

/** Keeps only videos of the public video site, because the application can play no others. */
function filmAt(address: string | null | undefined, title: string | null | undefined): WebFind[] {
  // Without an id the video is dropped. Without a configured `pictureAddress` it stays, but has no
  // thumbnail.
  const id = youtubeVideoId(webAddress(address));
  const pictures = appConfig().publicVideos?.pictureAddress;
  return id
    ? pageAt(address, title).map((film) => ({
        ...film,
        thumbnail: pictures && `${pictures}/${id}/mqdefault.jpg`,
      }))
    : [];
}

/**
 * The order of the keys matters: `RobotMain` takes its default tabs from it and opens the first.
 * `satisfies` checks the rows but keeps the exact keys, from which `RobotTab` is derived.
 */
export const ROBOT_TABS = {
  definition: {
    label: 'vyx.admin.MediaLibraryZenu.Definition',
    searchType: 'text',
    read: ({ knowledge_graph }) => textOf(knowledge_graph?.description),
    List: DefinitionMain,
  },
  question: {
    label: 'vyx.admin.MediaLibraryZenu.RelatedQuestions',
    searchType: 'text',
    read: ({ related_questions }) => related_questions?.flatMap(({ question }) => textOf(question)),
    List: RelatedQuestions,
  },
  reading: {
    label: 'vyx.admin.MediaLibraryZenu.Reading',
    searchType: 'text',
    read: ({ organic_results }) =>
      organic_results?.flatMap(({ link, title, snippet }) => pageAt(link, title, snippet)),
    List: RobotMainReading,
  },
  image: {
    label: 'vyx.admin.MediaLibraryZenu.Images',
    searchType: 'images',
    read: ({ images_results }) => images_results?.flatMap(({ original }) => pictureAt(original)),
    List: RobotImages,
  },
  video: {
    label: 'vyx.admin.MediaLibraryZenu.Videos',
    searchType: 'text',
    read: ({ inline_videos }) => inline_videos?.flatMap(({ link, title }) => filmAt(link, title)),
    List: RobotVideos,
  },
} satisfies Record<string, TabRow>;

export type RobotTab = keyof typeof ROBOT_TABS;

export function findsOf(tab: RobotTab, result: RobotSearchResult): WebFind[] {
  // The lists use `value` as their React key, so it must be unique within a tab. Of several finds
  // with the same value, the first is kept.
  return uniqBy(ROBOT_TABS[tab].read(result) ?? [], ({ value }) => value);
}
