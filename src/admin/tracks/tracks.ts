import { type SaveNotices, save } from '~/core/http/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { postOrPutTrackAsync, type TrackRecord } from '~/core/tracks/trackRecords';
import { TRACK_TYPES } from '~/data/trackTypes';

/** A track as its editors save it; whatever else it was loaded with travels back with it. */
export interface TrackValues extends TrackRecord {
  competition_id: number;
  /** shown beside the track, never edited */
  environment_name?: string;
  order?: number | null;
  /** active */
  status?: boolean;
  is_visible?: boolean;
  /** shown first when the environment opens */
  is_main?: boolean;
  /** name of a picture in the company's folder for tracks, or the address of a page */
  file?: string | null;
  /** whose map the track shows until it has a package of its own */
  library_track_id?: number | null;
  /** the package of a page, on its way to the service */
  UploadedImage?: File | null;
  /** the tracks that its map leads to, as JSON text */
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

/** Where there is no picture. */
export const NO_FILE = 'about:blank';

/** All but a file travels as text, also that there is nothing: a field that is left out keeps its old value. */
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

/** Saves a page of a company's own as a form, since its package travels with it; nothing for any other track. */
export function storeTrackPage(track: SavedTrack, notices?: SaveNotices) {
  if (track.type_id !== TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML) return;
  const { customerId, track_id } = track;
  const url = `/${customerId}/tracks/html`;
  return track_id
    ? save({ url: `${url}/${track_id}`, method: 'put', data: formOf(track) }, notices)
    : save({ url, method: 'post', data: formOf(track) }, notices);
}

/** Saves a track of any type. */
export const storeTrack =
  (track: Partial<TrackRecord>, notices: SaveNotices = { silent: true }): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const record = { ...track, customerId };
    return dispatch(storeTrackPage(record, notices) ?? postOrPutTrackAsync(record, notices));
  };
