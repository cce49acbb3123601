import { groupBy } from 'es-toolkit';
import { useController } from 'react-hook-form';
import { shownByScreen } from '~/core/loads/loadEntity';
import { selectResults } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { areTracksMissing } from '../people/editor/userSave';
import { loadOfferedTracks, selectGroups } from '../people/groups';
import { takenTracks, type UserTrackProfile } from '../people/trackProfiles/trackProfiles';
import { UserFormProfile } from '../people/trackProfiles/UserFormProfile';
import type { KeyEnvironment } from './registerKeys';

/** What a key gives people, as forms hold it. */
export interface KeyValues {
  group_ids: number[];
  track_profiles: UserTrackProfile[];
}

/** The choice of it. A key says of a track only that people take part. */
export function KeyProfile() {
  const groups = useAppSelector(selectGroups);
  const chosen = useController<KeyValues, 'group_ids'>({ name: 'group_ids' }).field;
  const profiles = useController<KeyValues, 'track_profiles'>({ name: 'track_profiles' }).field;
  return (
    <UserFormProfile
      groups={groups}
      userGroups={chosen.value}
      onUserGroupsChange={chosen.onChange}
      userTracks={profiles.value}
      onUserTracksChange={profiles.onChange}
      isPartOnly
    />
  );
}

export const KEY_NAMES = {
  group_ids: 'vyx.admin.registerKey.group',
  track_profiles: 'vyx.admin.registerKey.track',
};

/** Somebody may have changed what the groups offer. */
export const loadKeyTracks = ({ group_ids }: KeyValues, customerId: string) =>
  shownByScreen('groupTracks', loadOfferedTracks(customerId, group_ids));

/** What the key gives in each environment: the chosen groups, and those of its tracks in which people take part. */
export function environmentsOf(
  { group_ids, track_profiles }: KeyValues,
  state: StoreState,
): KeyEnvironment[] {
  const offered = selectResults(state, 'groupTracks');
  const taken = takenTracks(track_profiles, offered).filter(({ game_profile_id }) => game_profile_id);
  const environmentOf = ({ track_id }: UserTrackProfile) =>
    offered.find((track) => track.track_id === track_id)?.competition_tracks[0]?.competition_id ?? 0;
  return Object.entries(groupBy(taken, environmentOf)).map(([id, tracks]) => ({
    competition_id: Number(id),
    groups: group_ids.map((group_id) => ({ group_id })),
    tracks: tracks.map(({ track_id }) => ({ track_id })),
  }));
}

/** Key of what a choice lacks. */
export function keyFault(values: KeyValues, state: StoreState) {
  if (!values.group_ids.length) return 'vyx.admin.registerKey.GroupMissing';
  if (areTracksMissing(state)) return 'vyx.admin.registerKey.TracksUnknown';
  return environmentsOf(values, state).length ? undefined : 'vyx.admin.registerKey.TrackMissing';
}
