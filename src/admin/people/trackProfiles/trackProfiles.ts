import { groupBy, sortBy } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import type { GroupTrack } from '../groups';
import type { GameProfileId } from './gameProfiles';

/** A person's profile in a track, and who set it last. A profile that is not saved yet has no author. */
export interface UserTrackProfile {
  track_id: number;
  game_profile_id: GameProfileId;
  last_update_origin?: number | null;
  last_update_date?: string | null;
  /** id of a person, or of the target audience that gave the profile */
  updated_by?: number | null;
}

/** Ways in which a profile can have been set. */
export const ORIGIN = { manual: 1, targetAudience: 2, api: 3, dataImport: 4 } as const;

/** A track that a person may take, with the person's role in the track. */
export interface OfferedTrack extends UserTrackProfile {
  description: string;
  /** true if only the target audience that gave the profile can change it */
  isLocked: boolean;
}

export interface OfferedEnvironment {
  competition_id: number;
  competition_name: string;
  tracks: OfferedTrack[];
}

/** Sorts the offered tracks by environment, and adds the person's profiles. */
export function offeredEnvironments(
  offered: GroupTrack[],
  profiles: UserTrackProfile[],
  audiences: { targetAudienceId: number }[],
): OfferedEnvironment[] {
  const profileOf = new Map(profiles.map((profile) => [profile.track_id, profile]));
  const isLocked = ({ last_update_origin, updated_by }: UserTrackProfile) =>
    last_update_origin === ORIGIN.targetAudience &&
    audiences.some(({ targetAudienceId }) => sameId(targetAudienceId, updated_by));

  const placed = offered.flatMap(({ track_id, description, competition_tracks: [environment] }) => {
    if (!environment) return [];
    const profile = profileOf.get(track_id) ?? { track_id, game_profile_id: null };
    return [{ environment, track: { ...profile, description, isLocked: isLocked(profile) } }];
  });
  const environments = Object.values(groupBy(placed, ({ environment }) => environment.competition_id));
  return sortBy(
    environments.map((rows) => ({ ...rows[0]!.environment, tracks: rows.map(({ track }) => track) })),
    ['competition_id'],
  );
}

/** Sets a person's profile in the given tracks, and returns the profiles in all tracks. */
export function withProfile(
  profiles: UserTrackProfile[],
  trackIds: number[],
  game_profile_id: GameProfileId,
): UserTrackProfile[] {
  const known = new Set(profiles.map(({ track_id }) => track_id));
  const added = trackIds
    .filter((id) => !known.has(id))
    .map((track_id): UserTrackProfile => ({ track_id, game_profile_id }));
  const changed = profiles.map((profile) =>
    trackIds.includes(profile.track_id) ? { ...profile, game_profile_id } : profile,
  );
  // Drops tracks without a chosen profile, except those for which the service has stored an entry before.
  return [...changed, ...added].filter((one) => one.game_profile_id || one.last_update_origin);
}

/**
 * Profiles to keep after a change of groups: those in offered tracks, and those given by a target audience,
 * which do not depend on groups.
 */
export function takenTracks(profiles: UserTrackProfile[], offered: GroupTrack[]) {
  const ids = new Set(offered.map(({ track_id }) => track_id));
  return profiles.filter(
    ({ track_id, last_update_origin }) => ids.has(track_id) || last_update_origin === ORIGIN.targetAudience,
  );
}
