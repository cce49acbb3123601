import { ERROR_SAVE_KEY, tellFailure } from '~/core/requests/failureMessages';
import type { AppThunk } from '~/core/store/store';
import { fetchStored, trackMapFolder } from '~/core/trackMap/storedMap';
import { TRACK_TYPES } from '~/data/trackTypes';
import type { TrackValues } from '../tracks';

interface Versions {
  /** map that was stored when the designer was opened */
  before: string | undefined;
  own: string;
}

/**
 * Versions of a track's map, by the package that the designer has made for the track's page. If the service
 * now holds neither `before` nor `own`, another administrator has saved the track.
 */
const versions = new WeakMap<File, Versions>();
const outdated = new WeakSet<File>();

export const noteVersions = (archive: File, known: Versions) => versions.set(archive, known);
export const versionBefore = (archive: File) => versions.get(archive)?.before;

/** Checks whether another administrator has stored a map since the designer was opened. */
export function compareVersions(
  { track_id, type_id, UploadedImage }: TrackValues,
  { customerId }: { customerId: string },
): AppThunk<Promise<void>> | undefined {
  const known = UploadedImage && versions.get(UploadedImage);
  // Only tracks with a page of their own send a map, so other tracks can't overwrite a newer one.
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

/** Translation key of the question to ask before a save replaces another administrator's newer map. */
export const askAboutNewer = ({ type_id, UploadedImage }: TrackValues) =>
  type_id === TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML && UploadedImage && outdated.has(UploadedImage)
    ? 'vyx.admin.TrackMap.ReplaceNewer'
    : undefined;
