/** Id of a person's profile in a track; null for people who don't take part. */
export type GameProfileId = 1 | 2 | 3 | null;

interface GameProfile {
  id: GameProfileId;
  label: string;
  /** label of a profile that applies to all tracks of an environment */
  labelOfAll: string;
  color: string;
}

/** Profiles in the order in which clicks step through them. */
const GAME_PROFILES: GameProfile[] = [
  {
    id: null,
    label: 'vyx.admin.UserFormProfileTracks.DoNotParticipate',
    labelOfAll: 'vyx.admin.UserFormProfileTracks.ApplyToAllTracks',
    color: 'label-gray',
  },
  {
    id: 1,
    label: 'vyx.admin.UserFormProfileTracks.Mandatory',
    labelOfAll: 'vyx.admin.UserFormProfileTracks.MandatoryInAll',
    color: 'label-mandatory',
  },
  {
    id: 2,
    label: 'vyx.admin.UserFormProfileTracks.Player',
    labelOfAll: 'vyx.admin.UserFormProfileTracks.PlayerOfAll',
    color: 'label-success',
  },
  {
    id: 3,
    label: 'vyx.admin.UserFormProfileTracks.Manager',
    labelOfAll: 'vyx.admin.UserFormProfileTracks.ManagerOfAll',
    color: 'label-warning',
  },
];

const placeOf = (id: GameProfileId) => GAME_PROFILES.findIndex((profile) => profile.id === id);

export const gameProfileOf = (id: GameProfileId) => GAME_PROFILES[placeOf(id)] as GameProfile;

const PLAYER: GameProfileId = 2;

/**
 * Switches between taking part in a track and not taking part, for forms that offer no other profiles
 * (`isPartOnly`).
 */
export const otherPart = (id: GameProfileId): GameProfileId => (id ? null : PLAYER);

/** The next or previous profile. After the last comes the first. */
export const steppedProfile = (id: GameProfileId, step: 1 | -1): GameProfileId =>
  GAME_PROFILES.at((placeOf(id) + step) % GAME_PROFILES.length)?.id ?? null;
