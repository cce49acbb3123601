import type { Certificate } from '~/core/certificates/certificates';
import { TRACK_TYPES } from '~/data/trackTypes';
import { DEFAULT_TRACK_CERTIFICATE_NAME, defaultCertificate } from '../environments/newEnvironment';
import { NO_FILE, type TrackValues } from './tracks';

/** What only a gallery can hide; every other type shows it. */
const GALLERY_OPTIONS = [
  'show_competition_name_on_track_title',
  'show_mission_name',
  'show_mission_date',
  'show_mission_status',
  'enable_line_wrapping_of_modules',
] as const;

/** A package goes out with the page that it is, which needs no library any more; a list has neither. */
function pageOf({ type_id, UploadedImage, library_track_id }: TrackValues) {
  const archive = (type_id === TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML && UploadedImage) || undefined;
  const hasLibrary = !archive && type_id !== TRACK_TYPES.TRACK_TYPE_LIST;
  return { UploadedImage: archive, library_track_id: hasLibrary ? library_track_id : null };
}

/** The track as the first editor saves it: with the certificate that was chosen, or none. */
export const sanitizeFirstTrack = (track: TrackValues) => ({
  ...track,
  ...pageOf(track),
  send_data_via_integration: null,
  allow_back_button: track.allow_back_button || null,
  certificate_view_rule: track.certificate_view_rule ?? 'all_rounds_completed',
  file: track.type_id === TRACK_TYPES.TRACK_TYPE_LIST ? track.file || NO_FILE : track.file,
});

/**
 * The same for the newer one, where a track without a choice has the company's own certificate. One that was a gallery
 * keeps what it hid, for when it is a gallery again.
 */
export function sanitizeTrack(track: TrackValues, certificates: Certificate[], storedType?: string) {
  const isGallery = track.type_id === TRACK_TYPES.TRACK_TYPE_GALLERY;
  const keepsOptions = isGallery || storedType === TRACK_TYPES.TRACK_TYPE_GALLERY;
  const shown = Object.fromEntries(
    GALLERY_OPTIONS.map((option) => [option, keepsOptions ? track[option] === true : true]),
  );
  return {
    ...sanitizeFirstTrack(track),
    ...shown,
    allow_thumbnail: isGallery,
    back_button_url: track.back_button_url ?? '',
    certificate_id:
      Number(track.certificate_id) || defaultCertificate(certificates, DEFAULT_TRACK_CERTIFICATE_NAME),
    enable_linkedin_button: Boolean(track.enable_track_certificate && track.enable_linkedin_button),
  };
}
