import { nothingFound } from '../kit/refusal';
import { attemptsAt, outcomeOfTries } from './attempts';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { isSpared, noteShown, type Round } from './rounds';
import { nextId, type World } from './world';

/** A learning path within an environment. */
export interface Track {
  record: TrackRecord;
  rounds: Round[];
}

export interface TrackRecord {
  track_id: number;
  competition_id: number;
  description: string;
  order: number;
  status: boolean;
  /** Shown to learners. */
  is_visible: boolean;
  type_id: 'customhtml' | 'library' | 'custom' | 'lista' | 'gallery' | 'icons';
  certificate_view_rule: 'all_rounds_completed' | 'all_rounds_approved';
  expand_list_height: boolean;
  expand_list_width: boolean;
  is_main: boolean;
  is_mandatory: boolean;
  /** Shows the pictures of the modules. */
  allow_thumbnail: boolean;
  /**
   * Address of the HTML page that shows the track, or of the background picture if the track has no such
   * page. Editors send null for a track without a picture.
   */
  file: string | null;
  allow_back_button: boolean | null;
  back_button_url: string;
  enable_track_certificate: boolean;
  certificate_id: number | null;
  /** Whether people get an e-mail about their certificate. */
  enable_send_notification_certificate_available: boolean;
  enable_linkedin_button: boolean;
  show_competition_name_on_track_title: boolean;
  /** Details shown for each module of a gallery. */
  show_mission_name: boolean;
  show_mission_status: boolean;
  show_mission_date: boolean;
  enable_line_wrapping_of_modules: boolean;
  allow_dark_mode: boolean;
  [field: string]: unknown;
}

/** A track with the name of its environment, as lists show it. */
const rowOf = ({ record }: Environment, track: Track) => ({
  ...track.record,
  competition_id: record.competition_id,
  competition_name: record.name,
});

export const tracksOf = (environments: Environment[]) =>
  environments
    .flatMap((environment) => environment.tracks.map((track) => rowOf(environment, track)))
    .sort((one, other) => one.order - other.order);

export function findTrack({ environments }: Instance, id: string): Track {
  const tracks = environments.flatMap((environment) => environment.tracks);
  const track = tracks.find(({ record }) => String(record.track_id) === id);
  if (!track) throw nothingFound();
  return track;
}

/** Copies a track and its modules into an environment. */
export function copyTrack(world: World, { record, rounds }: Track, competition_id: number): Track {
  const track_id = nextId(world);
  const newIds = new Map(rounds.map(({ round_id }) => [String(round_id), nextId(world)]));
  return structuredClone({
    record: { ...record, track_id, competition_id },
    rounds: rounds.map((round) => ({
      ...round,
      round_id: newIds.get(String(round.round_id))!,
      track_id,
      prerequisite: round.prerequisite && String(newIds.get(round.prerequisite) ?? round.prerequisite),
    })),
  });
}

/** Adds a copy of a module at the end of a track. */
export function copyRound(world: World, round: Round, { record, rounds }: Track, now: Date) {
  const ids = { round_id: nextId(world), track_id: record.track_id };
  const copy = { ...structuredClone(round), ...ids, ...noteShown(undefined, round, now) };
  rounds.push({ ...copy, order: Math.max(0, ...rounds.map(({ order }) => order)) + 1 });
}

/**
 * Deletes modules with their attempts, the certificates of their activities and the links to them. Learners
 * no longer have to finish a deleted module before they can open another one.
 */
export function removeRounds(instance: Instance, ids: string[]) {
  const isMeant = (id: number | string | null | undefined) => ids.includes(String(id));
  for (const track of instance.environments.flatMap(({ tracks }) => tracks)) {
    track.rounds = track.rounds.filter(
      ({ round_id, link }) => !isMeant(round_id) && !isMeant(link?.round_url_id),
    );
    for (const round of track.rounds.filter(({ prerequisite }) => isMeant(prerequisite))) {
      Object.assign(round, { prerequisite: null, enable_prerequisite_between_modules: undefined });
    }
  }
  instance.attempts = instance.attempts.filter(({ round_id }) => !isMeant(round_id));
  instance.issued_certificates = instance.issued_certificates.filter(({ round_id }) => !isMeant(round_id));
}

/** Deletes a track, its modules and all links to them. */
export function removeTrack(instance: Instance, id: string) {
  const isOther = ({ track_id }: { track_id: number }) => String(track_id) !== id;
  instance.recertifications = instance.recertifications.filter(isOther);
  instance.renewals = instance.renewals.filter(isOther);
  for (const environment of instance.environments) {
    const own = environment.tracks.filter(({ record }) => String(record.track_id) === id);
    removeRounds(
      instance,
      own.flatMap(({ rounds }) => rounds.map(({ round_id }) => String(round_id))),
    );
    environment.tracks = environment.tracks.filter(({ record }) => String(record.track_id) !== id);
    for (const track of environment.tracks) {
      track.rounds = track.rounds.filter(({ link }) => String(link?.track_url_id) !== id);
    }
  }
}

/** State of a person's module. One from which the person is exempted for good counts as passed. */
export const roundStatus = (instance: Instance, round: Round, userId: number) =>
  isSpared(instance, round, userId) ? 'aprovado' : outcomeOfTries(attemptsAt(instance, round, userId)).status;
