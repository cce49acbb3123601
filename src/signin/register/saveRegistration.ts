import { isEqual, omit } from 'es-toolkit';
import type { AppThunk } from '~/core/store/store';
import type { UserAttributeValue } from '~/core/user/attributes';
import { send, tokenAddress } from './registrationData';
import type { userToSend } from './registrationForm';

/** The tracks of all environments that are open to a group; none without a group. */
export const fetchTrackIds =
  (customerId: string, groupId: string): AppThunk<Promise<number[]>> =>
  async (dispatch) => {
    if (!groupId) return [];
    const list = async <Row>(url: string) =>
      (await dispatch(send<{ results?: Row[] }>({ url, needAuth: false }))).results ?? [];
    const environments = await list<{ competition_id: number }>(
      `/${customerId}/groups/${groupId}/competitions`,
    );
    const tracks = await Promise.all(
      environments.map(({ competition_id }) =>
        list<{ track_id: number }>(`/${customerId}/competitions/${competition_id}/tracks`),
      ),
    );
    return tracks.flat().map(({ track_id }) => Number(track_id));
  };

/** What has been saved so far, so that another try sends only what is missing. */
export interface SavedSoFar {
  userId?: number;
  isTokenUsed?: boolean;
  /** the person as the service has them */
  user?: Registration['user'];
}

interface Registration {
  customerId: string;
  token?: string;
  user: ReturnType<typeof userToSend>;
  values: UserAttributeValue[];
}

/** Saves a person and then their additional fields; rejects where it stopped. */
export const saveRegistration =
  ({ customerId, token, user, values }: Registration, saved: SavedSoFar): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const people = `/${customerId}/users/one/`;
    if (token && !saved.isTokenUsed) {
      await dispatch(send({ url: tokenAddress(customerId, token), method: 'put', needAuth: false }));
      saved.isTokenUsed = true;
    }
    if (!saved.userId) {
      const params = { autoRegister: user.autoRegister };
      const created = await dispatch(
        send<{ user_id?: number }>({ url: people, method: 'post', params, data: user }),
      );
      if (!created.user_id) throw new Error('The service registered nobody.');
      saved.userId = created.user_id;
    } else if (!isEqual(saved.user, user)) {
      // A password that has been taken would be refused as an old one.
      const data = saved.user?.password === user.password ? omit(user, ['password']) : user;
      await dispatch(send({ url: people + saved.userId, method: 'put', data }));
    }
    saved.user = user;
    const url = `/${customerId}/entityAttributes/US/${saved.userId}`;
    await dispatch(send({ url, method: 'post', data: values }));
  };
