import { groupBy, sortBy } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import type { GroupTrack } from '../groups';
import type { GameProfileId } from './gameProfiles';

/** A person's profile in a track, and who set it last, which is empty before a save. */
export interface UserTrackProfile {
  track_id: number;
  game_profile_id: GameProfileId;
  last_update_origin?: number | null;
  last_update_date?: string | null;
  /** a person's id, or that of the target audience which gave the profile */
  updated_by?: number | null;
}

/** Who can have set a profile. */
export const ORIGIN = { manual: 1, targetAudience: 2, api: 3, dataImport: 4 } as const;

/** A track on offer, with what the person is in it. */
export interface OfferedTrack extends UserTrackProfile {
  description: string;
  /** only the target audience that gave the profile can change it */
  isLocked: boolean;
}

export interface OfferedEnvironment {
  competition_id: number;
  competition_name: string;
  tracks: OfferedTrack[];
}

/** The offered tracks by environment, with a person's profiles. The person may have further tracks. */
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

/** The profiles after those of some tracks were changed. */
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
  // Untouched tracks without a profile or an author are left out.
  return [...changed, ...added].filter((one) => one.game_profile_id || one.last_update_origin);
}

/**
 * What is saved of them after another choice of groups: the tracks in which the person takes part, as far as they are on
 * offer. What a target audience has given does not depend on groups.
 */
export function takenTracks(profiles: UserTrackProfile[], offered: GroupTrack[]) {
  const ids = new Set(offered.map(({ track_id }) => track_id));
  return profiles.filter(
    ({ track_id, last_update_origin }) => ids.has(track_id) || last_update_origin === ORIGIN.targetAudience,
  );
}
