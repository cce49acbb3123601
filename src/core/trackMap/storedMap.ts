import { appConfig } from '../config';
import { fetchFileViaProxy } from '../files/remoteFiles';
import { failedResponseOf } from '../http/apiError';
import { type TrackLayer, wholeLayers } from './layers';

type Id = string | number;

/** Where the page of a track lies, with its map. */
export const trackMapFolder = (customerId: Id, trackId: Id) =>
  `${appConfig().s3.BASE_BUCKET_URL}/${customerId}/trilhas/trilha${trackId}`;

/** The same for a ready-made track of the library. */
export const libraryMapFolder = (libraryTrackId: Id) =>
  `${appConfig().s3.BASE_BUCKET_URL}/_system/tracks/${libraryTrackId}`;

const PAGE_IN_STORE = /([^/]+\/trilhas\/trilha\d+|_system\/tracks\/\d+)\/[^/]*$/;

/**
 * Where the map lies that learners see: a copy shows that of the track it was made of until it gets one of its own, and a
 * ready-made track that of the library.
 */
export function shownMapFolder(customerId: Id, trackId: Id, page: string | null | undefined) {
  const [, folder] = PAGE_IN_STORE.exec(page ?? '') ?? [];
  return folder ? `${appConfig().s3.BASE_BUCKET_URL}/${folder}` : trackMapFolder(customerId, trackId);
}

export type StoredMap =
  | { is: 'map'; layers: TrackLayer[] }
  /** nothing is stored there, or a page that was made by hand */
  | { is: 'none' }
  /** the store can't tell whether there is a map, so it must not be overwritten */
  | { is: 'unreadable'; error: unknown };

/** Pictures beside a map are large, and are not read as a text. */
const LONGEST_REFUSAL = 1000;

/** What the file store says in place of a file that it does not have. */
const isMissingFile = (text: string) =>
  /^\s*(<\?xml[^>]*>\s*)?<Error>/.test(text) && /<Code>(AccessDenied|NoSuchKey)<\/Code>/.test(text);

/** Reads the script that a map is stored as, without running it. */
export function parseStoredMap(text: string): StoredMap {
  if (isMissingFile(text)) return { is: 'none' };
  try {
    const [beginning] = text.match(/^\s*var\s+data\s*=/) ?? [];
    if (!beginning) throw new Error('There is no map in this file.');
    const data = text.slice(beginning.length).trimEnd().replace(/;$/, '');
    const { layers } = JSON.parse(data) as { layers?: unknown };
    if (Array.isArray(layers)) return { is: 'map', layers: wholeLayers(layers) };
    return { is: 'unreadable', error: new Error('The map has no layers.') };
  } catch (error) {
    return { is: 'unreadable', error };
  }
}

/** A file beside a map as it is now; undefined when the store has none. Rejects when the store can't tell. */
export async function fetchStored(folder: string, name: string, signal?: AbortSignal) {
  try {
    const file = await fetchFileViaProxy(`${folder}/${name}?timestamp=${Date.now()}`, { signal });
    return isMissingFile(await file.slice(0, LONGEST_REFUSAL).text()) ? undefined : file;
  } catch (error) {
    const { data } = failedResponseOf(error);
    if (typeof data === 'string' && isMissingFile(data)) return undefined;
    throw error;
  }
}

/** The map in a folder of the file store, as it is now. */
export async function readStoredMap(folder: string, signal?: AbortSignal): Promise<StoredMap> {
  try {
    const file = await fetchStored(folder, 'data.js', signal);
    return file ? parseStoredMap(await file.text()) : { is: 'none' };
  } catch (error) {
    return { is: 'unreadable', error };
  }
}
