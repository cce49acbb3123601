import { groupBy } from 'es-toolkit';
import { shownByScreen } from '~/core/requests/loadEntity';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { areTracksMissing } from '../people/editor/userSave';
import { loadOfferedTracks } from '../people/groups';
import type { ProfileValues } from '../people/trackProfiles/ProfileFields';
import { takenTracks, type UserTrackProfile } from '../people/trackProfiles/trackProfiles';
import type { KeyEnvironment } from './registerKeys';

export const KEY_NAMES = {
  group_ids: 'vyx.admin.registerKey.group',
  track_profiles: 'vyx.admin.registerKey.track',
};

/** Loads the tracks again before saving, since the groups' tracks may have changed. */
export const loadKeyTracks = ({ group_ids }: ProfileValues, customerId: string) =>
  shownByScreen('groupTracks', loadOfferedTracks(customerId, group_ids));

/** Groups and tracks that a key gives, by environment. Only tracks in which people take part are included. */
export function environmentsOf(
  { group_ids, track_profiles }: ProfileValues,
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

/** Translation key of the error message if a register key lacks groups or tracks. */
export function keyFault(values: ProfileValues, state: StoreState) {
  if (!values.group_ids.length) return 'vyx.admin.registerKey.GroupMissing';
  if (areTracksMissing(state)) return 'vyx.admin.registerKey.TracksUnknown';
  return environmentsOf(values, state).length ? undefined : 'vyx.admin.registerKey.TrackMissing';
}
