import type { GameProfileId } from '../../src/admin/people/trackProfiles/gameProfiles';
import { type Environment, type Member, memberOf } from './environments';
import type { Track } from './tracks';

/** A person's role in a track, such as player or manager, and who last set it. */
export interface TrackProfile {
  track_id: number;
  game_profile_id: NonNullable<GameProfileId>;
  /** Origin of the role: 1 an administrator, 2 a target audience, 3 another system, 4 an import. */
  last_update_origin: number | null;
  last_update_date: string | null;
  /** Id of the person who set the role, or of the target audience that did. */
  updated_by: number | null;
}

export const OBLIGED = 1;
export const PLAYER = 2;
export const MANAGER = 3;

const NO_AUTHOR = { last_update_origin: null, last_update_date: null, updated_by: null };

function ordinaryProfile({ record }: Track, member: Member) {
  if (member.competition_profile === 'gestor') return MANAGER;
  return record.is_mandatory ? OBLIGED : PLAYER;
}

/**
 * A person's roles in the tracks of an environment. By default, the person's role in the environment applies
 * to all tracks.
 */
export function profilesIn({ tracks, members }: Environment, userId: number): TrackProfile[] {
  const member = memberOf({ members }, { user_id: userId });
  if (!member) return [];
  const ids = new Set(tracks.map(({ record }) => record.track_id));
  if (member.tracks) return member.tracks.filter(({ track_id }) => ids.has(track_id));
  return tracks.map((track) => ({
    track_id: track.record.track_id,
    game_profile_id: ordinaryProfile(track, member),
    ...NO_AUTHOR,
  }));
}

export function tracksTakenIn(environment: Environment, userId: number): Track[] {
  const ids = new Set(profilesIn(environment, userId).map(({ track_id }) => track_id));
  return environment.tracks.filter(({ record }) => ids.has(record.track_id));
}

/** Whether a member of an environment takes part in one of its tracks. */
export const takesTrack = ({ tracks }: Member, trackId: number) =>
  !tracks || tracks.some(({ track_id }) => track_id === trackId);
