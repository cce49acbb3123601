import type { Certificate } from '~/core/certificates/certificates';
import { TRACK_TYPES } from '~/data/trackTypes';
import { DEFAULT_TRACK_CERTIFICATE_NAME, defaultCertificate } from '../environments/newEnvironment';
import { NO_FILE, type TrackValues } from './tracks';

/** What a track begins with that gets another type, unless it was a gallery, which can hide it. */
export const ALL_SHOWN = {
  show_competition_name_on_track_title: true,
  show_mission_name: true,
  show_mission_date: true,
  show_mission_status: true,
  enable_line_wrapping_of_modules: true,
};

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

/** How the track shows its modules, which stays as it is stored until another type is chosen. */
function displayOf({ type_id }: TrackValues, storedType?: string) {
  if (type_id === TRACK_TYPES.TRACK_TYPE_GALLERY) return { allow_thumbnail: true };
  if (type_id === storedType) return {};
  // It may be a gallery again.
  const wasGallery = storedType === TRACK_TYPES.TRACK_TYPE_GALLERY;
  return { ...(!wasGallery && ALL_SHOWN), allow_thumbnail: false };
}

/** The same for the newer one, where a track without a choice has the company's own certificate. */
export function sanitizeTrack(track: TrackValues, certificates: Certificate[], storedType?: string) {
  return {
    ...sanitizeFirstTrack(track),
    ...displayOf(track, storedType),
    back_button_url: track.back_button_url ?? '',
    certificate_id:
      Number(track.certificate_id) || defaultCertificate(certificates, DEFAULT_TRACK_CERTIFICATE_NAME),
    enable_linkedin_button: Boolean(track.enable_track_certificate && track.enable_linkedin_button),
  };
}
