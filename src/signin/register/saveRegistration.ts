import { query } from '~/core/http/queries';
import { save } from '~/core/http/saves';
import type { AppThunk } from '~/core/store/store';
import { loadTracksAsync } from '~/core/tracks/trackRecords';
import { postUserAttributes, type UserAttributeValue } from '~/core/user/attributes';
import { mergeTokenUser, postUser } from '~/core/user/registration';
import type { userToSend } from './registrationForm';

/** The tracks of all environments that are open to a group. */
export const fetchTrackIds =
  (customerId: string, groupId: string): AppThunk<Promise<number[]>> =>
  async (dispatch) => {
    const request = { url: `/${customerId}/groups/${groupId}/competitions`, needAuth: false };
    const { results = [] } = await dispatch(query<{ results?: { competition_id: number }[] }>(request));
    const ids: number[] = [];
    for (const { competition_id } of results) {
      const tracks = await dispatch(loadTracksAsync(customerId, competition_id));
      if (!tracks) throw new Error('The tracks of an environment could not be had.');
      ids.push(...(tracks.results ?? []).map(({ track_id }) => Number(track_id)));
    }
    return ids;
  };

/** What has been saved so far, so that another try sends only what is missing. */
export interface SavedSoFar {
  userId?: number;
  isTokenUsed?: boolean;
  /** the person as the service has them */
  user?: string;
}

interface Registration {
  customerId: string;
  token?: string;
  user: ReturnType<typeof userToSend>;
  values: UserAttributeValue[];
}

/** Saves a person and then their additional fields; rejects where it stopped, of which a notice tells. */
export const saveRegistration =
  ({ customerId, token, user, values }: Registration, saved: SavedSoFar): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const sent = JSON.stringify(user);
    if (token && !saved.isTokenUsed) {
      saved.isTokenUsed = await dispatch(mergeTokenUser(customerId, token));
      if (!saved.isTokenUsed) throw new Error('The token was not taken.');
    }
    if (!saved.userId) {
      const created = await dispatch(postUser(customerId, user));
      if (!created) throw new Error('The person was not registered.');
      saved.userId = created.user_id;
    } else if (saved.user !== sent) {
      const url = `/${customerId}/users/one/${saved.userId}`;
      await dispatch(save({ url, method: 'put', data: user }, { silent: true }));
    }
    saved.user = sent;
    await dispatch(postUserAttributes(customerId, saved.userId, values));
  };
