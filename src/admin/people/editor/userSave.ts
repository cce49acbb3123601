import { difference, differenceBy, isEqual, omit, unionBy } from 'es-toolkit';
import { AVATAR_TYPE_LUDIC, resetAvatarUserAsync } from '~/core/avatar/savedAvatar';
import { shownByScreen } from '~/core/requests/loadEntity';
import { save } from '~/core/requests/saves';
import { selectInstanceSetting } from '~/core/settings';
import { selectResult, selectResults } from '~/core/store/entities';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import type { AppThunk, StoreState } from '~/core/store/store';
import { updateAvatarTimestamp } from '~/core/store/ui';
import { withoutBlanksAround } from '~/core/texts/texts';
import { valuesToSend } from '~/core/user/additionalValues';
import { postUserAttributes } from '~/core/user/attributes';
import { selectInfosToken } from '~/core/user/customerToken';
import { traceUserChange } from '~/core/user/userRecords';
import type { RecordSave, SaveContext } from '../../kit/editors/saveRecordOf';
import { loadLeftGroupTracks, loadOfferedTracks } from '../groups';
import { mayManageAdmins } from '../managedPeople';
import { ORIGIN, takenTracks } from '../trackProfiles/trackProfiles';
import { loadUsers } from '../users';
import { enteredBy } from './additionalFields';
import { readUser, type UserValues } from './userValues';

/** Fields that are saved by requests of their own. */
const BESIDE = ['group_ids', 'track_profiles', 'admin_profile_ids', 'additional_values'] as const;

/** The stored person; `undefined` for a new one. */
function storedUser({ state }: SaveContext) {
  const record = selectResult(state, 'user__inEditor');
  return record && readUser(record, state);
}

/** Tells which fields people have changed among those that are saved by requests of their own. */
function changesOf(values: UserValues, context: SaveContext) {
  const stored = storedUser(context);
  const differs = (field: (typeof BESIDE)[number]) => !isEqual(values[field], stored?.[field]);
  return {
    // Groups and tracks are saved together, because a person's tracks depend on their groups.
    places: differs('group_ids') || differs('track_profiles'),
    admin_profiles: !isEqual(adminProfileIds(values), stored ? adminProfileIds(stored) : []),
    additional_values: differs('additional_values'),
  };
}

const adminProfileIds = (values: UserValues) => (values.profile_adm_id ? values.admin_profile_ids : []);

const groupsOf = ({ group_ids }: UserValues) => group_ids.map((group_id) => ({ group_id }));

const leftGroupsOf = ({ group_ids }: UserValues, context: SaveContext) =>
  difference(storedUser(context)?.group_ids ?? [], group_ids);

/**
 * The tracks to save. People keep tracks that the form doesn't show, except those offered by a group that
 * they leave.
 */
function tracksOf(values: UserValues, context: SaveContext) {
  const { state, userId } = context;
  const offered = selectResults(state, 'groupTracks');
  const left = leftGroupsOf(values, context).length ? selectResults(state, 'leftGroupTracks') : [];
  const unseen = differenceBy(
    storedUser(context)?.track_profiles ?? [],
    [...offered, ...left],
    ({ track_id }) => track_id,
  );
  return unionBy(unseen, takenTracks(values.track_profiles, offered), ({ track_id }) => track_id)
    .filter(({ game_profile_id }) => game_profile_id !== null)
    .map(({ track_id, game_profile_id }) => ({
      track_id,
      profile_id: game_profile_id,
      is_main: false,
      created_by: userId,
      updated_by: userId,
      registration_origin: ORIGIN.manual,
      last_update_origin: ORIGIN.manual,
    }));
}

/** The record to save. The service expects the groups and tracks in the record too. */
function sentUser(values: UserValues, context: SaveContext) {
  const userTracks = changesOf(values, context).places ? tracksOf(values, context) : undefined;
  return {
    ...omit(values, BESIDE),
    // Spaces around a login or an address would break signing in and e-mails.
    login: withoutBlanksAround(values.login),
    email: values.email && withoutBlanksAround(values.email),
    password: values.password || undefined,
    employee_status_id: values.status ? null : values.employee_status_id,
    groups: values.group_ids,
    userGroups: groupsOf(values),
    ...(userTracks && {
      userTracks,
      tracks: userTracks.map(({ track_id, profile_id }) => ({ track_id, game_profile_id: profile_id })),
    }),
  };
}

const isMissing = (state: StoreState, entity: 'groupTracks' | 'leftGroupTracks') =>
  selectIsFetching(state, entity) || selectServiceError(state, entity).message !== undefined;

/** Whether the tracks of the chosen groups are unknown. */
export const areTracksMissing = (state: StoreState) => isMissing(state, 'groupTracks');

/** Whether the company requires everybody to have a group that offers a track. */
const needsPlaces = (state: StoreState) => selectInfosToken(state).without_group_and_track === false;

/** Whether a person may be saved with these groups. */
export function hasPlaces(groupIds: number[], state: StoreState) {
  return !needsPlaces(state) || (groupIds.length > 0 && selectResults(state, 'groupTracks').length > 0);
}

function checkUser(values: UserValues, context: SaveContext): string | undefined {
  const { state } = context;
  const leavesUnknown = leftGroupsOf(values, context).length > 0 && isMissing(state, 'leftGroupTracks');
  if (areTracksMissing(state) || leavesUnknown) return 'vyx.admin.UserForm.TracksMissing';
  return hasPlaces(values.group_ids, state)
    ? undefined
    : 'vyx.admin.UserFormProfile.WarningGroupAndTrackRequired';
}

/**
 * Loads the tracks of the chosen groups, and of groups that the person leaves, before a save: other
 * administrators may have changed which tracks a group offers.
 */
function loadTracksOfGroups(
  values: UserValues,
  context: SaveContext,
): AppThunk<Promise<unknown>> | undefined {
  if (!changesOf(values, context).places) return;
  const { customerId } = context;
  const left = leftGroupsOf(values, context);
  return (dispatch) =>
    Promise.all([
      dispatch(shownByScreen('groupTracks', loadOfferedTracks(customerId, values.group_ids))),
      left.length && dispatch(shownByScreen('leftGroupTracks', loadLeftGroupTracks(customerId, left))),
    ]);
}

/** An avatar composed for one gender does not suit the other, so a change resets it. */
function losesAvatar({ gender }: UserValues, context: SaveContext) {
  const stored = storedUser(context);
  const isComposed = selectInstanceSetting(context.state, 'avatar_type')?.value === AVATAR_TYPE_LUDIC;
  return stored !== undefined && isComposed && gender !== stored.gender;
}

/**
 * Whether a learner starts without a track, though the company expects everybody to have one. If people only
 * activate somebody, the service gives the tracks of the groups.
 */
const hasNoTrack = (values: UserValues, context: SaveContext) =>
  values.status &&
  !storedUser(context)?.status &&
  changesOf(values, context).places &&
  !values.profile_adm_id &&
  needsPlaces(context.state) &&
  tracksOf(values, context).length === 0;

function questionOf(values: UserValues, context: SaveContext) {
  if (hasNoTrack(values, context)) return 'vyx.admin.UserForm.NoTrack';
  return losesAvatar(values, context) ? 'vyx.admin.UserForm.genderChanged' : undefined;
}

const resetAvatar =
  (customerId: string, userId: number): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(resetAvatarUserAsync(userId, customerId));
    dispatch(updateAvatarTimestamp());
  };

/** Makes the requests for the changed fields that are not part of the person's record. */
function savesBeside(values: UserValues, context: SaveContext): AppThunk<Promise<unknown>>[] {
  const { state, customerId, once } = context;
  const { user_id } = values;
  const put = (path: string, data: object[], params?: object) =>
    save(
      { url: `/${customerId}/users/${user_id}/${path}`, method: 'put', data, params: { ...params } },
      { silent: true },
    );
  const changes = changesOf(values, context);
  const saves: AppThunk<Promise<unknown>>[] = [];
  if (changes.places) {
    saves.push(
      put('groups', groupsOf(values)),
      put('tracks', tracksOf(values, context), { origin: ORIGIN.manual }),
    );
  }
  if (changes.admin_profiles && mayManageAdmins(state)) {
    const profiles = adminProfileIds(values).map((id) => ({
      profile_id: String(id),
      customer_id: customerId,
      user_id,
    }));
    saves.push(put('adminProfiles', profiles));
  }
  const additional = changes.additional_values
    ? valuesToSend(values.additional_values, enteredBy(values, state))
    : [];
  if (additional.length) saves.push(postUserAttributes(customerId, user_id, additional));
  if (losesAvatar(values, context)) saves.push(once('avatar', resetAvatar(customerId, user_id)));
  return saves;
}

export const userSave = {
  path: 'users/one',
  id: 'user_id',
  findNew: {
    by: 'login',
    isUnique: true,
    list: (customerId, { login }) =>
      loadUsers(customerId, { search: withoutBlanksAround(login), status: 'all' }),
  },
  // If the response to a save was lost, checks whether the person was changed, since the service refuses the
  // same password a second time.
  findChange: (customerId, { user_id, password }) =>
    password ? traceUserChange(customerId, user_id) : undefined,
  send: sentUser,
  spent: { password: '' },
  prepare: loadTracksOfGroups,
  check: checkUser,
  question: questionOf,
  also: savesBeside,
  reload: ['userRelated', 'userCompetitions', 'competitionTracks'],
} satisfies RecordSave<UserValues>;
