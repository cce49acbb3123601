import { nothingFound } from '../kit/refusal';
import type { Environment, Member } from './environments';
import type { Instance } from './instance';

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
  [field: string]: unknown;
}

/** A module of a track. */
export interface Round {
  round_id: number;
  name: string;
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

export const roundsOf = ({ tracks }: Environment) => tracks.flatMap(({ rounds }) => rounds);

/** Modules are taken in their order, so a member's attempts tell which ones are behind them. */
export function roundStatus(environment: Environment, member: Member, { round_id }: Round): string {
  const place = roundsOf(environment).findIndex((round) => round.round_id === round_id);
  if (place < member.total_attempts_performed) return 'aprovado';
  if (place < member.total_attempts_performed + member.total_attempts_reproved) return 'reprovado';
  return 'nao_iniciado';
}
