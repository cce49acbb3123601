/*
 * Answers a learner's request for the tracks of one environment with a legacy document that also
 * carries the learner's new achievements. The handler takes the person and the environment from
 * the query, keeps the tracks that are active and visible, sorts them and turns each into an
 * element whose rounds are built by trackRound. One learner object, with a single reading of the
 * clock, goes to each round, so that all of them are worked out for the same moment.
 */
import type { Call, Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import { ownRecord } from '../world/people';
import { findEnvironment } from '../world/standings';
import { OBLIGED, profilesIn, tracksTakenIn } from '../world/trackProfiles';
import type { Track } from '../world/tracks';
import { newAchievements } from './achievements';
import { type Learner, trackRound } from './trackRounds';

/**
 * An unset value counts as off: undefined gives '0', just like false.
 */
const flag = (isOn: boolean | undefined) => (isOn ? '1' : '0');

/**
 * Address of a track's background picture or custom page. Pictures are stored by file name only, custom pages
 * by address.
 */
function fileOf({ file }: Track['record'], customerId: string): string {
  if (!file || file === 'about:blank') return '';
  // The slash tells the two kinds apart: for customer aurora, 'mapa.png' becomes
  // '{origin}/files/aurora/trilhas/mapa.png', while a value with a slash is returned unchanged.
  return file.includes('/') ? file : `{origin}/files/${customerId}/trilhas/${file}`;
}

/**
 * The rounds are filtered before they are sorted. Since filter returns a new array and sort works
 * in place, the track's own list keeps its order.
 */
const trackElement = (learner: Learner, { record, rounds }: Track, isObliged: boolean) => ({
  trackId: record.track_id,
  typeId: record.type_id,
  description: record.description,
  main: record.is_main,
  isMandatory: flag(isObliged),
  allowThumbnail: flag(record.allow_thumbnail),
  background: fileOf(record, learner.instance.customer_id),
  allowDarkMode: flag(record.allow_dark_mode),
  file: fileOf(record, learner.instance.customer_id),
  JsonData: String(record.json_data ?? ''),
  allowBackButton: flag(record.allow_back_button ?? false),
  backButtonUrl: record.back_button_url,
  certificateId: record.certificate_id,
  canPrintCertificate: record.enable_track_certificate,
  enableTrackCertificate: record.enable_track_certificate,
  enableLinkedinButton: flag(record.enable_linkedin_button),
  expandListHeight: flag(record.expand_list_height),
  expandListWidth: flag(record.expand_list_width),
  showMissionName: flag(record.show_mission_name),
  showMissionStatus: flag(record.show_mission_status),
  showMissionDate: flag(record.show_mission_date),
  enableLineWrappingOfModules: flag(record.enable_line_wrapping_of_modules),
  showCompetitionNameOnTrackTitle: flag(record.show_competition_name_on_track_title),
  ROUND: rounds
    .filter(({ status, visible }) => status && visible)
    .sort((one, other) => one.order - other.order)
    .map((round) => trackRound(learner, round)),
});

function getTrack(call: Call) {
  const { instance, query, clock } = call;
  const person = ownRecord(call, query.get('userId'));
  const environment = findEnvironment(instance, query.get('competitionId') ?? '');
  const learner = { instance, userId: person.user_id, now: clock.now() };
  // Collects the ids once; a track is then marked as mandatory if its id is among them.
  const obliged = profilesIn(environment, person.user_id)
    .filter(({ game_profile_id }) => game_profile_id === OBLIGED)
    .map(({ track_id }) => track_id);
  const tracks = tracksTakenIn(environment, person.user_id)
    .filter(({ record }) => record.status && record.is_visible)
    .sort((one, other) => one.record.order - other.record.order);
  return legacyDocument({
    TRACKS: {
      TRACK: tracks.map((track) => trackElement(learner, track, obliged.includes(track.record.track_id))),
    },
    ACHIEVEMENTS: newAchievements(instance, person),
  });
}

export const learnerTracks: Family = { people: { 'GET /ws/getTrack.aspx': getTrack } };
