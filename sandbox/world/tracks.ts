import { nothingFound } from '../kit/refusal';
import { latestAttempt } from './attempts';
import type { Environment } from './environments';
import type { Instance } from './instance';
import type { Round } from './rounds';

/** A learning path within an environment. */
export interface Track {
  record: TrackRecord;
  rounds: Round[];
}

export interface TrackRecord {
  track_id: number;
  description: string;
  order: number;
  status: boolean;
  type_id: 'customhtml' | 'library' | 'custom' | 'lista' | 'gallery' | 'icons';
  certificate_view_rule: 'all_rounds_completed' | 'all_rounds_approved';
  expand_list_height: boolean;
  expand_list_width: boolean;
  is_main: boolean;
  is_mandatory: boolean;
  /** drawn with the modules' pictures */
  allow_thumbnail: boolean;
  /** address of the picture behind a list, or of a custom page */
  file: string;
  allow_back_button: boolean;
  back_button_url: string;
  enable_track_certificate: boolean;
  certificate_id: number | null;
  enable_linkedin_button: boolean;
  show_competition_name_on_track_title: boolean;
  [field: string]: unknown;
}

/** A track as the lists show it, with the environment it belongs to. */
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

/** How somebody's last try at a module went, or that there is none. */
export const roundStatus = (instance: Instance, round: Round, userId: number) =>
  latestAttempt(instance, round, userId)?.status_id ?? 'nao_iniciado';
