import { appConfig } from '../config';
import { fetchFileViaProxy } from '../files/remoteFiles';
import { failedResponseOf } from '../http/apiError';
import { type TrackLayer, wholeLayers } from './layers';

type Id = string | number;

/** The folder with a track's page and map. */
export const trackMapFolder = (customerId: Id, trackId: Id) =>
  `${appConfig().s3.BASE_BUCKET_URL}/${customerId}/trilhas/trilha${trackId}`;

/** The folder with the map of a template track from the library. */
export const libraryMapFolder = (libraryTrackId: Id) =>
  `${appConfig().s3.BASE_BUCKET_URL}/_system/tracks/${libraryTrackId}`;

const PAGE_IN_STORE = /([^/]+\/trilhas\/trilha\d+|_system\/tracks\/\d+)\/[^/]*$/;

/**
 * The folder with the map that learners see. Until a track has a map of its own, a copied track shows the
 * original's map, and a track made from a template shows the library's.
 */
export function shownMapFolder(customerId: Id, trackId: Id, page: string | null | undefined) {
  const [, folder] = PAGE_IN_STORE.exec(page ?? '') ?? [];
  return folder ? `${appConfig().s3.BASE_BUCKET_URL}/${folder}` : trackMapFolder(customerId, trackId);
}

type StoredMap =
  | { is: 'map'; layers: TrackLayer[] }
  /** no file, or a page without a map */
  | { is: 'none' }
  /** the response of the file store was unclear, so a map that may exist must not be overwritten */
  | { is: 'unreadable'; error: unknown };

/** Number of characters read to recognise an error message. Reading whole pictures would take too long. */
const LONGEST_REFUSAL = 1000;

/** Whether the file store has sent the error message for a missing file. */
const isMissingFile = (text: string) =>
  /^\s*(<\?xml[^>]*>\s*)?<Error>/.test(text) && /<Code>(AccessDenied|NoSuchKey)<\/Code>/.test(text);

/** Reads the data in a map's script without running the script. */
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

/**
 * Downloads the current version of a file from a map's folder. Undefined if it is missing; rejects if that is
 * unclear.
 */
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

/** Reads the current map from a folder of the file store. */
export async function readStoredMap(folder: string, signal?: AbortSignal): Promise<StoredMap> {
  try {
    const file = await fetchStored(folder, 'data.js', signal);
    return file ? parseStoredMap(await file.text()) : { is: 'none' };
  } catch (error) {
    return { is: 'unreadable', error };
  }
}
