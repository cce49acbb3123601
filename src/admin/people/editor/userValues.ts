import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import type { UserAttributeValue } from '~/core/user/attributes';
import type { UserRecord } from '~/core/user/user';
import type { Together } from '../../kit/editors/mergeChanges';
import type { ProfileValues } from '../trackProfiles/ProfileFields';
import { ORIGIN, type UserTrackProfile } from '../trackProfiles/trackProfiles';

declare module '~/core/user/user' {
  interface UserRecord {
    status: boolean;
    /**
     * reason why a person is inactive: "DS" dismissed, "AF" on leave, "FE" on holiday, "LI" on special leave
     */
    employee_status_id: string | null;
    /** "m" or "f", in upper or lower case, or nothing */
    gender: string | null;
    external_code: string | null;
    document: string | null;
    blocked: boolean;
    groups: { group_id: number; description: string }[] | null;
  }
}

/** Values of the form: the person's record, and fields that are saved by requests of their own. */
export interface UserValues extends UserRecord, ProfileValues {
  password: string;
  autoRegister: boolean;
  admin_profile_ids: number[];
  additional_values: UserAttributeValue[];
}

/** The reason that inactive people have until an administrator chooses another. */
const DISMISSED = 'DS';

const genderOf = ({ gender }: Pick<UserRecord, 'gender'>) => gender?.toLowerCase() ?? '';

const heldProfiles = (state: StoreState) =>
  selectResults(state, 'userProfileAdmin').map(({ profile_id }) => profile_id);

/** Stored values of the fields that are not part of the person's record. */
const storedBeside = (state: StoreState) => ({
  track_profiles: selectResults(state, 'userTracks').map(
    ({ track, profile, last_update_origin, last_update_date, updated_by }): UserTrackProfile => ({
      track_id: track.track_id,
      game_profile_id: profile.game_profile_id,
      last_update_origin,
      last_update_date,
      updated_by,
    }),
  ),
  admin_profile_ids: heldProfiles(state),
  additional_values: selectResults(state, 'userAttribute'),
});

export const readUser = (record: UserRecord, state: StoreState): UserValues =>
  ({
    ...record,
    ...storedBeside(state),
    employee_status_id: record.employee_status_id ?? DISMISSED,
    gender: genderOf(record),
    password: '',
    group_ids: (record.groups ?? []).map(({ group_id }) => group_id),
  }) as UserValues;

/**
 * If one administrator removes a group while another adds track profiles, the profiles may need that group.
 * People then choose whose groups and profiles to keep, both from the same administrator.
 */
export const chosenTogether: Together<ProfileValues> = ({ opened, own, stored }) => {
  const { group_ids = [], track_profiles = [] } = opened;
  const hasTaken = (side: ProfileValues) => group_ids.some((id) => !side.group_ids.includes(id));
  const isNew = ({ track_id, game_profile_id, last_update_origin }: UserTrackProfile) =>
    // A profile given by a target audience stays when the person leaves a group, so it causes no conflict.
    last_update_origin !== ORIGIN.targetAudience &&
    !track_profiles.some((one) => one.track_id === track_id && one.game_profile_id === game_profile_id);
  const hasGiven = (side: ProfileValues) => side.track_profiles.some(isNew);
  const haveMet = (hasTaken(own) && hasGiven(stored)) || (hasTaken(stored) && hasGiven(own));
  return haveMet ? [['group_ids', 'track_profiles']] : [];
};

/**
 * Defaults for a new person: an active learner in the default groups. New administrators get the profiles of
 * the one who creates them.
 */
export const startUser = (_: unknown, state: StoreState): Partial<UserValues> => ({
  status: true,
  employee_status_id: DISMISSED,
  gender: '',
  language_id: 'pt-BR',
  profile_adm_id: 0,
  blocked: false,
  autoRegister: false,
  password: '',
  group_ids: selectResults(state, 'groups')
    .filter(({ is_default }) => is_default)
    .map(({ group_id }) => group_id),
  track_profiles: [],
  admin_profile_ids: heldProfiles(state),
  additional_values: [],
});
