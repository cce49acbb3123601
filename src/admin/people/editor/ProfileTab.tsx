/*
 * Connects `UserFormProfile` to the `group_ids` and `track_profiles` fields of the surrounding
 * form. It keeps no copy of either value: a change goes straight into the form and comes back as a
 * prop, while the groups on offer are read from the store.
 */
import { useController } from 'react-hook-form';
import { useAppSelector } from '~/core/store/store';
import { selectGroups } from '../groups';
import { UserFormProfile } from '../trackProfiles/UserFormProfile';
import type { UserValues } from './userValues';

/** The person's groups, and what they are in the tracks that these offer. */
export function ProfileTab() {
  const groups = useAppSelector(selectGroups);
  const chosen = useController<UserValues, 'group_ids'>({ name: 'group_ids' }).field;
  const profiles = useController<UserValues, 'track_profiles'>({ name: 'track_profiles' }).field;
  return (
    <UserFormProfile
      groups={groups}
      userGroups={chosen.value}
      onUserGroupsChange={chosen.onChange}
      userTracks={profiles.value}
      onUserTracksChange={profiles.onChange}
      showUserProfileTrackHelper
    />
  );
}
