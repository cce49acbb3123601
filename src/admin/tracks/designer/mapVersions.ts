import { ERROR_SAVE_KEY, tellFailure } from '~/core/http/failureMessages';
import type { AppThunk } from '~/core/store/store';
import { fetchStored, trackMapFolder } from '~/core/trackMap/storedMap';
import { TRACK_TYPES } from '~/data/trackTypes';
import type { TrackValues } from '../tracks';

interface Versions {
  /** the stored map that it was drawn over */
  before: string | undefined;
  own: string;
}

/** Of packages that were drawn here, as the texts that are stored. */
const versions = new WeakMap<File, Versions>();
const outdated = new WeakSet<File>();

export const noteVersions = (archive: File, known: Versions) => versions.set(archive, known);
export const versionBefore = (archive: File) => versions.get(archive)?.before;

/** Finds out whether another administrator has stored a map since this one was opened. */
export function compareVersions(
  { track_id, type_id, UploadedImage }: TrackValues,
  { customerId }: { customerId: string },
): AppThunk<Promise<void>> | undefined {
  const known = UploadedImage && versions.get(UploadedImage);
  // Another type sends no map.
  if (!known || !track_id || type_id !== TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML) return;
  return async (dispatch) => {
    try {
      const stored = await fetchStored(trackMapFolder(customerId, track_id), 'data.js');
      const now = await stored?.text();
      if (now === known.before || now === known.own) outdated.delete(UploadedImage);
      else outdated.add(UploadedImage);
    } catch (error) {
      await dispatch(tellFailure(error, ERROR_SAVE_KEY));
      throw error;
    }
  };
}

/** Key of what to ask before a newer map is replaced. */
export const askAboutNewer = ({ type_id, UploadedImage }: TrackValues) =>
  type_id === TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML && UploadedImage && outdated.has(UploadedImage)
    ? 'vyx.admin.TrackMap.ReplaceNewer'
    : undefined;
