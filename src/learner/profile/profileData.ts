/*
 * Loads what the profile page needs in two separate steps: the person's record with their first
 * track, and the company's additional fields with the stored values. `BlockProfile` requests the
 * first and `ProfileForm` the second, so additional fields that fail to load do not hide the rest.
 */
import { camelCaseKeys } from '~/core/http/camelCaseKeys';
import { loadInstanceSettings } from '~/core/instance/loads';
import { query } from '~/core/requests/queries';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import {
  type AdditionalFieldGroup,
  fetchAdditionalFields,
  fetchUserAttributes,
  type UserAttributeValue,
} from '~/core/user/attributes';
import type { UserRecord } from '~/core/user/user';
import { fetchOwnRecord } from '~/core/user/userRecords';

/**
 * The record goes back to the service as a whole, so it also carries data that the form does not
 * show.
 */
export interface Profile {
  record: UserRecord & {
    gender: string | null;
    document: string | null;
    groups: { group_id: number; description: string }[];
  };
  /** The person's first track, which the service requires when the record is saved. */
  track: { track_id: number; game_profile_id: number } | null;
}

interface UserTrack {
  track: { trackId: number | string };
  profile: { gameProfileId: number };
}

/**
 * Runs for the page and again within `saveProfile`, which lays the changes over the newest record.
 */
export const fetchProfile = (): AppThunk<Promise<Profile>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const url = `/${customerId}/users/${userId}/tracks`;
  const [record, { results }] = await Promise.all([
    dispatch(fetchOwnRecord()) as Promise<Profile['record']>,
    dispatch(query<{ results?: unknown[] }>({ url }, { silent: true })),
  ]);
  // A missing list counts as empty, and `track` is then null.
  const [first] = camelCaseKeys(results ?? []) as UserTrack[];
  const track = first
    ? { track_id: Number(first.track.trackId), game_profile_id: first.profile.gameProfileId }
    : null;
  // The form maps over the groups and reads the first one, so a missing list becomes an empty one.
  return { record: { ...record, groups: record.groups ?? [] }, track };
};

export interface OwnFields {
  groups: AdditionalFieldGroup[];
  values: UserAttributeValue[];
}

/** Loads the company's additional fields if people fill them in themselves. Rejects on failure. */
export const fetchOwnFields = (): AppThunk<Promise<OwnFields>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  // The two settings below are read from the store, so they are loaded first if it holds none.
  if (!selectResults(getState(), 'instanceSettings').length) await dispatch(loadInstanceSettings(customerId));
  const isAsked =
    selectInstanceSettingEnabled(getState(), 'enable_auto_register_on_login_page') &&
    selectInstanceSettingEnabled(getState(), 'enable_profile_update');
  if (!isAsked) return { groups: [], values: [] };
  // If either request fails, the whole call rejects, so the form can't get groups without their
  // stored values.
  const [groups, values] = await Promise.all([
    dispatch(fetchAdditionalFields(customerId)),
    dispatch(fetchUserAttributes(customerId, userId)),
  ]);
  return { groups, values };
};
