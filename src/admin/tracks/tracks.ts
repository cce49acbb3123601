import { type SaveNotices, save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { postOrPutTrackAsync, type TrackRecord } from '~/core/tracks/trackRecords';
import { TRACK_TYPES } from '~/data/trackTypes';

/** A track as its forms save it. Fields unknown to the forms are sent back unchanged. */
export interface TrackValues extends TrackRecord {
  competition_id: number;
  /** name of the environment, which the forms show but don't change */
  environment_name?: string;
  order?: number | null;
  /** whether the track is active */
  status?: boolean;
  is_visible?: boolean;
  /** whether the environment opens with this track */
  is_main?: boolean;
  /**
   * name of the track's picture in the company's folder for tracks, or address of the web page that shows the
   * track
   */
  file?: string | null;
  /** id of the ready-made track whose map is shown until the track has a package of its own */
  library_track_id?: number | null;
  /** new package of a page, sent with the next save */
  UploadedImage?: File | null;
  /** tracks that the map links to, as JSON text */
  json_data?: string | null;
  show_competition_name_on_track_title?: boolean;
  show_mission_name?: boolean;
  show_mission_date?: boolean;
  show_mission_status?: boolean;
  enable_line_wrapping_of_modules?: boolean;
  allow_dark_mode?: boolean;
  expand_list_width?: boolean;
  expand_list_height?: boolean;
  allow_back_button?: boolean | null;
  back_button_url?: string;
  enable_track_certificate?: boolean;
  certificate_id?: number | null;
  certificate_view_rule?: string | null;
  certificate_content?: string;
  certificate_additional_field_text?: string;
  enable_linkedin_button?: boolean;
  enable_send_notification_certificate_available?: boolean;
  can_change_status?: boolean;
  ranking_icon?: string;
  is_recurrent?: boolean;
}

/** Value of `file` for a track without a picture. */
export const NO_FILE = 'about:blank';

/**
 * Turns a record into form data. Null is sent as the text "null", since the service keeps the old value of a
 * missing field.
 */
function formOf(record: object): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(record)) {
    if (value !== undefined) form.set(name, value instanceof Blob ? value : String(value));
  }
  return form;
}

interface SavedTrack extends Partial<TrackRecord> {
  customerId: string;
}

/**
 * Saves a track with a web page made by the company. Form data are used, because they can contain the ZIP
 * archive with the page's files. Returns `undefined` for other types of track.
 */
export function storeTrackPage(track: SavedTrack, notices?: SaveNotices) {
  if (track.type_id !== TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML) return;
  const { customerId, track_id } = track;
  const url = `/${customerId}/tracks/html`;
  return track_id
    ? save({ url: `${url}/${track_id}`, method: 'put', data: formOf(track) }, notices)
    : save({ url, method: 'post', data: formOf(track) }, notices);
}

export const storeTrack =
  (track: Partial<TrackRecord>, notices: SaveNotices = { silent: true }): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const record = { ...track, customerId };
    return dispatch(storeTrackPage(record, notices) ?? postOrPutTrackAsync(record, notices));
  };
