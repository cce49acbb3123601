import { groupBy } from 'es-toolkit';
import { useController } from 'react-hook-form';
import { shownByScreen } from '~/core/loads/loadEntity';
import { selectResults } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { recordEditor } from '../editors/recordEditor';
import { areTracksMissing } from '../people/editor/userSave';
import { loadGroups, loadOfferedTracks, selectGroups } from '../people/groups';
import { takenTracks, type UserTrackProfile } from '../people/trackProfiles/trackProfiles';
import { UserFormProfile } from '../people/trackProfiles/UserFormProfile';
import { type KeyEnvironment, loadRegisterKeys } from './registerKeys';

interface KeyValues {
  register_key_id?: string;
  group_ids: number[];
  track_profiles: UserTrackProfile[];
}

function KeyProfile() {
  const groups = useAppSelector(selectGroups);
  const chosen = useController<KeyValues, 'group_ids'>({ name: 'group_ids' }).field;
  const profiles = useController<KeyValues, 'track_profiles'>({ name: 'track_profiles' }).field;
  return (
    <div className="RegisterKeyAdd__main">
      <UserFormProfile
        groups={groups}
        userGroups={chosen.value}
        onUserGroupsChange={chosen.onChange}
        userTracks={profiles.value}
        onUserTracksChange={profiles.onChange}
      />
    </div>
  );
}

/** What the key gives in each environment: the chosen groups, and those of its tracks in which people take part. */
function environmentsOf({ group_ids, track_profiles }: KeyValues, state: StoreState): KeyEnvironment[] {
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

function check(values: KeyValues, state: StoreState) {
  if (!values.group_ids.length) return 'vyx.admin.registerKey.GroupMissing';
  if (areTracksMissing(state)) return 'vyx.admin.registerKey.TracksUnknown';
  return environmentsOf(values, state).length ? undefined : 'vyx.admin.registerKey.TrackMissing';
}

/** Makes a key; what it gives can't be changed afterwards. */
export default recordEditor({
  form: 'editorRegisterKeyForm',
  entity: 'registerKeys',
  param: 'id',
  path: 'registerKeys/',
  id: 'register_key_id',
  findNew: { list: (customerId) => loadRegisterKeys(customerId) },
  needs: [
    { entity: 'groups', load: (customerId) => loadGroups(customerId, { status: true }) },
    { entity: 'groupTracks', load: (customerId) => loadOfferedTracks(customerId, []) },
  ],
  read: (): KeyValues => ({ group_ids: [], track_profiles: [] }),
  start: { group_ids: [], track_profiles: [] },
  elements: [
    {
      component: KeyProfile,
      names: {
        group_ids: 'vyx.admin.registerKey.group',
        track_profiles: 'vyx.admin.registerKey.track',
      },
    },
  ],
  // Somebody may have changed what the groups offer.
  prepare: ({ group_ids }, { customerId }) =>
    shownByScreen('groupTracks', loadOfferedTracks(customerId, group_ids)),
  check: (values, { state }) => check(values, state),
  send: (values: KeyValues, { state }) => ({ competitions: environmentsOf(values, state) }),
  opens: 'RegisterKey/all',
});
