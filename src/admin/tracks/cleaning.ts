import type { Certificate } from '~/core/certificates/certificates';
import { TRACK_TYPES } from '~/data/trackTypes';
import { DEFAULT_TRACK_CERTIFICATE_NAME, defaultCertificate } from '../environments/newEnvironment';
import { NO_FILE, type TrackValues } from './tracks';

/**
 * Display options of the modules, all switched on. A track that gets another type starts with these, unless
 * it was a gallery.
 */
export const ALL_SHOWN = {
  show_competition_name_on_track_title: true,
  show_mission_name: true,
  show_mission_date: true,
  show_mission_status: true,
  enable_line_wrapping_of_modules: true,
};

/**
 * Drops `UploadedImage`, the package with a new page, unless the type is "customhtml". Clears
 * `library_track_id` for lists, and if a package replaces the page from the library.
 */
function pageOf({ type_id, UploadedImage, library_track_id }: TrackValues) {
  const archive = (type_id === TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML && UploadedImage) || undefined;
  const hasLibrary = !archive && type_id !== TRACK_TYPES.TRACK_TYPE_LIST;
  return { UploadedImage: archive, library_track_id: hasLibrary ? library_track_id : null };
}

/** Prepares the values of the classic track form for saving. */
export const sanitizeClassicTrack = (track: TrackValues) => ({
  ...track,
  ...pageOf(track),
  send_data_via_integration: null,
  allow_back_button: track.allow_back_button || null,
  certificate_view_rule: track.certificate_view_rule ?? 'all_rounds_completed',
  file: track.type_id === TRACK_TYPES.TRACK_TYPE_LIST ? track.file || NO_FILE : track.file,
});

/**
 * Display options that a new type of track brings with it. If the type stays, the stored options stay too.
 */
function displayOf({ type_id }: TrackValues, storedType?: string) {
  if (type_id === TRACK_TYPES.TRACK_TYPE_GALLERY) return { allow_thumbnail: true };
  if (type_id === storedType) return {};
  // A former gallery keeps its options, in case it becomes a gallery again.
  const wasGallery = storedType === TRACK_TYPES.TRACK_TYPE_GALLERY;
  return { ...(!wasGallery && ALL_SHOWN), allow_thumbnail: false };
}

/**
 * Prepares the values of the V2 track form for saving. If people chose no certificate, the track gets
 * the company's own.
 */
export function sanitizeTrack(track: TrackValues, certificates: Certificate[], storedType?: string) {
  return {
    ...sanitizeClassicTrack(track),
    ...displayOf(track, storedType),
    back_button_url: track.back_button_url ?? '',
    certificate_id:
      Number(track.certificate_id) || defaultCertificate(certificates, DEFAULT_TRACK_CERTIFICATE_NAME),
    enable_linkedin_button: Boolean(track.enable_track_certificate && track.enable_linkedin_button),
  };
}
