import { useController } from 'react-hook-form';
import { useAppSelector } from '~/core/store/store';
import { selectGroups } from '../groups';
import type { UserTrackProfile } from './trackProfiles';
import { type ProfileLook, UserFormProfile } from './UserFormProfile';

/** A person's groups, and the person's profiles in the tracks of these groups. */
export interface ProfileValues {
  group_ids: number[];
  track_profiles: UserTrackProfile[];
}

interface ProfileFieldsProps extends ProfileLook {
  /** whether the chosen groups are accepted; if not, Confirm leads to this field */
  isEnough?: (groupIds: number[]) => boolean;
}

/** Fields of a form for groups and track profiles. */
export function ProfileFields({ isEnough, ...look }: ProfileFieldsProps) {
  const groups = useAppSelector(selectGroups);
  const { field: chosen, fieldState } = useController<ProfileValues, 'group_ids'>({
    name: 'group_ids',
    rules: { validate: isEnough },
  });
  const profiles = useController<ProfileValues, 'track_profiles'>({ name: 'track_profiles' }).field;
  return (
    <UserFormProfile
      {...look}
      isTooLittle={fieldState.invalid}
      groups={groups}
      userGroups={chosen.value}
      onUserGroupsChange={chosen.onChange}
      userTracks={profiles.value}
      onUserTracksChange={profiles.onChange}
    />
  );
}
