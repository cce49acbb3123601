import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { query } from '~/core/requests/queries';
import { clearEntity, selectResults } from '~/core/store/entities';
import { requestSucceeded } from '~/core/store/services';
import type { AppThunk, StoreState } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';

export interface GroupRecord {
  group_id: number;
  parent_group_id: number | null;
  name: string;
  description: string;
  external_code: string | null;
  status: boolean;
  color: string;
  color2: string;
  allow_access_only_for_managers: boolean;
  /** whether all new people join the group */
  is_default: boolean;
  /** id of the person who created the group, or name of the outside system that did */
  created_by: string | null;
  updated_by: string | null;
  registration_date: string;
  last_update: string;
}

/** A track that a group gives to its people. */
export interface GroupTrack {
  track_id: number;
  description: string;
  competition_tracks: { competition_id: number; competition_name: string }[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    groups: ListBody<GroupRecord>;
    groupTracks: ListBody<GroupTrack>;
    leftGroupTracks: ListBody<GroupTrack>;
  }
}

interface GroupFilter {
  search?: string;
  status?: string | boolean;
  /** leaves out groups that contain other groups */
  getOnlyGroupsWithoutChildren?: boolean;
  skip?: number;
  take?: number;
}

const groupsRequest = (customerId: string, filter: GroupFilter = {}) => ({
  url: `/${customerId}/groups`,
  params: { search: '', skip: 0, take: MAX_TAKE, ...filter },
  shouldCamelizeKeys: false,
});

/** Makes a tree of groups. A group whose parent is not among them becomes a root. */
export function treeOf(groups: GroupRecord[]): GroupRecord[] {
  const ids = new Set(groups.map(({ group_id }) => group_id));
  return groups.map((group) =>
    group.parent_group_id === null || ids.has(group.parent_group_id)
      ? group
      : { ...group, parent_group_id: null },
  );
}

export const selectGroups = createSelector([(state: StoreState) => selectResults(state, 'groups')], treeOf);

export const loadGroups = defineLoad({ entity: 'groups', request: groupsRequest });
/** Loads groups without the store, for screens that report failures themselves. */
export function queryGroups(customerId: string, filter?: GroupFilter) {
  const { url, params } = groupsRequest(customerId, filter);
  return query<{ results?: GroupRecord[] }>({ url, params }, { silent: true });
}

const groupTracksRequest = (customerId: string, groupIds: (string | number)[]) => ({
  url: `/${customerId}/groups/tracks`,
  method: 'post' as const,
  // The request only reads, although it is a POST.
  writes: false,
  params: { skip: 0, take: MAX_TAKE },
  data: { group_ids: groupIds.join(',') },
});

const tracksOfGroups = (entity: 'groupTracks' | 'leftGroupTracks') =>
  defineLoad({
    entity,
    request: (customerId: string, groupIds: (string | number)[]) => ({
      ...groupTracksRequest(customerId, groupIds),
      shouldCamelizeKeys: false,
      // Responses kept for offline use are found by their address, which is the same for all groups, so they
      // could show another group's tracks.
      shouldUseOfflineData: false,
    }),
  });

export const loadGroupTracks = tracksOfGroups('groupTracks');
/** Loads the tracks of groups that a person is being taken out of. */
export const loadLeftGroupTracks = tracksOfGroups('leftGroupTracks');

/** Loads the tracks of the chosen groups, or clears the tracks if no group is chosen. */
export const loadOfferedTracks =
  (customerId: string, groupIds: number[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (groupIds.length) return dispatch(loadGroupTracks(customerId, groupIds));
    dispatch(clearEntity('groupTracks'));
    // Clears the error that an earlier request for tracks may have left, since nothing has to be loaded now.
    dispatch(requestSucceeded('groupTracks'));
  };
export const queryGroupTracks = (customerId: string, groupIds: (string | number)[]) =>
  query<{ results?: GroupTrack[] }>(groupTracksRequest(customerId, groupIds));
