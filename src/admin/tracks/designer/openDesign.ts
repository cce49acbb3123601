import { webAddress } from '~/core/addresses/addresses';
import { renewedAddress } from '~/core/files/fileAddresses';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk, StoreState } from '~/core/store/store';
import type { TrackLayer } from '~/core/trackMap/layers';
import { libraryMapFolder, shownMapFolder, trackMapFolder } from '~/core/trackMap/storedMap';
import type { TrackValues } from '../tracks';
import { filesIn, filesOf, type ReadFile } from './mapFiles';
import { versionBefore } from './mapVersions';
import { newDesign } from './newDesign';
import { readDesign, readTemplate } from './readDesign';

/** Whether new maps in the designer show a module's dates as the number of days left. */
export const selectIsBrief = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_briefly_mission_dates') === true;

const NO_FILES: ReadFile = async () => undefined;

/**
 * Whether a track shows a page that the company has made itself. The track's folder may then still hold a
 * former map. A page that can't be read counts as a map.
 */
async function isOwnPage(page: string | null | undefined): Promise<boolean> {
  const address = webAddress(page);
  if (!address) return false;
  const file = await fetchFileViaProxy(renewedAddress(address, Date.now())).catch(() => undefined);
  return file?.type.startsWith('text/html') === true && !/\bdata\.js\b/.test(await file.text());
}

interface OpenedDesign {
  /** `undefined` if the track's page can't be turned into a map */
  layers?: TrackLayer[];
  /** text of the track's stored map */
  version?: string;
}

/**
 * Opens the map of a track: from `UploadedImage` (the package for the next save), else from the stored files,
 * else from the library. A track without a page gets a new map.
 */
export const openDesign =
  ({ UploadedImage, track_id, library_track_id, file }: TrackValues): AppThunk<Promise<OpenedDesign>> =>
  async (_, getState) => {
    const isBrief = selectIsBrief(getState());
    if (UploadedImage) {
      const layers = await readDesign(await filesOf(UploadedImage), isBrief);
      return { layers, version: versionBefore(UploadedImage) };
    }
    const { customerId } = selectIdentity(getState());
    const own = track_id ? filesIn(trackMapFolder(customerId, track_id)) : NO_FILES;
    const script = await own('data.js');
    const version = await script?.text();
    const folder = shownMapFolder(customerId, track_id ?? '', file);
    const isOwn = folder === trackMapFolder(customerId, track_id ?? '');
    const stored = isOwn ? own : filesIn(folder);
    const shown: ReadFile = async (name) => {
      if (name !== 'data.js') return stored(name);
      if (await isOwnPage(file)) return undefined;
      return isOwn ? script : stored(name);
    };
    const isReadyMade = library_track_id && folder === libraryMapFolder(library_track_id);
    const layers = isReadyMade ? undefined : await readDesign(shown, isBrief);
    if (layers) return { layers, version };
    if (library_track_id) return { layers: await readTemplate(library_track_id, isBrief), version };
    return { layers: file ? undefined : await newDesign(isBrief), version };
  };
