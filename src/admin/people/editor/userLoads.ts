/*
 * Defines the requests that fill the store for the person editor, in two lists that UserForm hands
 * to recordEditor. The parts belong to one stored person and need a user id, while the needs also
 * serve a new person, for example with groups and attribute groups. Results are not passed on
 * directly: the form, userValues and userSave read them from the store by entity name. Tracks take
 * two steps, first the group ids and then the tracks that those groups offer.
 */
import { defineLoad, type Load } from '~/core/requests/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import { requestFailed } from '~/core/store/services';
import type { AppThunk, StoreState } from '~/core/store/store';
import type { AdditionalFieldGroup, UserAttributeValue } from '~/core/user/attributes';
import { queryUser } from '~/core/user/userRecords';
import { type AdminProfile, loadAdminProfiles } from '../../adminProfiles/adminProfiles';
import { loadTargetAudiences } from '../../audience/targetAudiences';
import type { PartLoad, SideLoad } from '../../kit/editors/useRecordLoads';
import { loadGroups, loadOfferedTracks, queryGroups } from '../groups';
import { mayManageAdmins } from '../managedPeople';
import type { UserTrackProfile } from '../trackProfiles/trackProfiles';

/**
 * The service nests the ids of track and profile; storedBeside in userValues flattens them into a
 * UserTrackProfile.
 */
interface UserTrack extends Omit<UserTrackProfile, 'track_id' | 'game_profile_id'> {
  track: { track_id: number };
  profile: Pick<UserTrackProfile, 'game_profile_id'>;
}

/**
 * Merged into the shared interface, so that reads of these entities from the store are typed.
 */
declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    userTracks: ListBody<UserTrack>;
    userProfileAdmin: ListBody<Pick<AdminProfile, 'profile_id'>>;
    userAttribute: ListBody<UserAttributeValue>;
    attributeGroups: ListBody<AdditionalFieldGroup>;
  }
}

const groupId = ({ group_id }: { group_id: number }) => group_id;

/**
 * Builds a load for a list below one person: the path "tracks" for user 7 of customer "acme"
 * requests /acme/users/7/tracks. Keys keep their underscores, because the readers expect names
 * such as track_id and profile_id.
 */
const ofPerson = (entity: SideLoad['entity'], path: string) =>
  defineLoad({
    entity,
    request: (customerId: string, userId: string) => ({
      url: `/${customerId}/users/${userId}/${path}`,
      shouldCamelizeKeys: false,
      shouldUseOfflineData: false,
    }),
  });
const loadUserTracks = ofPerson('userTracks', 'tracks');
const loadUserProfileAdmin = ofPerson('userProfileAdmin', 'adminProfiles');

const loadAttributeGroups = defineLoad({
  entity: 'attributeGroups',
  request: (customerId: string) => ({ url: `/${customerId}/attributeGroups` }),
});

const loadUserAttributes = defineLoad({
  entity: 'userAttribute',
  request: (customerId: string, userId: string) => ({
    url: `/${customerId}/entityAttributes`,
    params: { entityTypeId: 'US', entityId: userId },
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

/**
 * Wraps a load so that it resolves without a request for people who may not manage administrators.
 * The right is checked when the thunk runs, not when the list is built.
 */
const forManagers =
  (load: AppThunk<Promise<void>>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (mayManageAdmins(getState())) await dispatch(load);
  };

const partOfPerson = (
  entity: PartLoad['entity'],
  load: (customerId: string, userId: string) => Load,
  isShown: (state: StoreState) => boolean = () => true,
): PartLoad => ({
  entity,
  // Returns undefined instead of a load for a new person, who has no id yet, or when isShown
  // refuses.
  load: (customerId, { userId }, state) => (userId && isShown(state) ? load(customerId, userId) : undefined),
});

/**
 * The entity userProfileAdmin also appears in needsOfUser, but there without a user id and here
 * with one. The two loads therefore exclude each other, and the entry holds either the person's
 * profiles or the defaults for a new one.
 */
export const partsOfUser: PartLoad[] = [
  partOfPerson('userTracks', loadUserTracks),
  partOfPerson('userAttribute', loadUserAttributes),
  partOfPerson('userProfileAdmin', loadUserProfileAdmin, mayManageAdmins),
];

/** Profiles of the signed-in administrator, which are the defaults for a new administrator. */
const loadOwnProfiles =
  (customerId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) =>
    dispatch(loadUserProfileAdmin(customerId, String(selectIdentity(getState()).userId)));

/**
 * Loads the ids of a person's groups, or of the default groups for a new person. The form asks for the same
 * data at the same time, and both share one response.
 */
const startGroups =
  (customerId: string, userId?: string): AppThunk<Promise<number[]>> =>
  async (dispatch) => {
    // A person whose groups are null, or a response without a result, gives an empty list.
    if (userId) return ((await dispatch(queryUser(customerId, userId))).result?.groups ?? []).map(groupId);
    const { results = [] } = await dispatch(queryGroups(customerId, { status: true }));
    // Has to pick the same groups as startUser, or the loaded tracks would not fit the preselected
    // groups. With group 4 as default and group 9 not, the result is [4].
    return results.filter(({ is_default }) => is_default).map(groupId);
  };

/** Loads the tracks of the person's groups before their tab is opened, because a save needs them. */
const loadStartTracks =
  (customerId: string, userId?: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      const ids = await dispatch(startGroups(customerId, userId));
      await dispatch(loadOfferedTracks(customerId, ids));
    } catch (error) {
      // If finding the groups fails, loadOfferedTracks never starts and can't report anything
      // itself. Recording the failure under groupTracks tells userSave that the tracks are
      // unknown, so that it doesn't take an empty list for the truth. The error ends here, and the
      // thunk still resolves.
      dispatch(requestFailed('groupTracks', error));
    }
  };

/**
 * Loads for which the function returns undefined don't apply to the case at hand: own profiles
 * serve a new person, target audiences a stored one.
 */
export const needsOfUser: SideLoad[] = [
  { entity: 'groups', load: (customerId) => loadGroups(customerId, { status: true }) },
  { entity: 'groupTracks', load: (customerId, { userId }) => loadStartTracks(customerId, userId) },
  { entity: 'attributeGroups', load: (customerId) => loadAttributeGroups(customerId) },
  { entity: 'userProfilesAdmin', load: (customerId) => forManagers(loadAdminProfiles(customerId)) },
  {
    entity: 'userProfileAdmin',
    load: (customerId, { userId }) => (userId ? undefined : forManagers(loadOwnProfiles(customerId))),
  },
  {
    entity: 'targetAudiences',
    load: (customerId, { userId }) => (userId ? loadTargetAudiences(customerId) : undefined),
  },
];
