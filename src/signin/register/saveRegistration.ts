import { isEqual, omit } from 'es-toolkit';
import { failedResponseOf, isPassing } from '~/core/http/apiError';
import type { AppThunk } from '~/core/store/store';
import type { UserAttributeValue } from '~/core/user/attributes';
import { send, tokenAddress } from './registrationData';
import type { userToSend } from './registrationForm';

/** Ids of all tracks in the group's environments. */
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

interface Registration {
  customerId: string;
  token?: string;
  user: ReturnType<typeof userToSend>;
  values: UserAttributeValue[];
}

/** Progress of a registration, so that another try sends only what is missing. */
export interface SavedSoFar {
  userId?: number;
  isTokenUsed?: boolean;
  /** the person's data as last saved */
  user?: Registration['user'];
  /** login that the service may have registered, although its response was lost */
  unansweredLogin?: string;
}

/**
 * Error for a login that is taken, perhaps by this very registration: the response to an earlier try may have
 * been lost.
 */
export class MayBeThrough extends Error {}

/**
 * Whether the service refused the request. Browsers may repeat a request whose response was lost, and then
 * only report that the repetition was refused.
 */
const isRefused = (failure: unknown) => failedResponseOf(failure).status === 400;

const isOwnLogin = (failure: unknown, login: string, { unansweredLogin }: SavedSoFar) => {
  const told = JSON.stringify(failedResponseOf(failure).data ?? '').toLowerCase();
  return isRefused(failure) && (login === unansweredLogin || told.includes(login.toLowerCase()));
};

const confirmToken =
  (customerId: string, token: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await dispatch(send({ url: tokenAddress(customerId, token), method: 'put', needAuth: false }));
    } catch (failure) {
      // Ignores that the service refuses the token, because this page may have used it in an earlier try. If
      // somebody else used it, the next request fails.
      if (!isRefused(failure)) throw failure;
    }
  };

const createPerson =
  ({ customerId, user }: Registration, saved: SavedSoFar): AppThunk<Promise<number>> =>
  async (dispatch) => {
    const url = `/${customerId}/users/one/`;
    const params = { autoRegister: user.autoRegister };
    try {
      const { user_id } = await dispatch(
        send<{ user_id?: number }>({ url, method: 'post', params, data: user }),
      );
      if (!user_id) throw new Error('The service returned no user id.');
      return user_id;
    } catch (failure) {
      if (isOwnLogin(failure, user.login, saved)) throw new MayBeThrough('', { cause: failure });
      if (isPassing(failure)) saved.unansweredLogin = user.login;
      throw failure;
    }
  };

export const saveRegistration =
  (registration: Registration, saved: SavedSoFar): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { customerId, token, user, values } = registration;
    if (token && !saved.isTokenUsed) {
      await dispatch(confirmToken(customerId, token));
      saved.isTokenUsed = true;
    }
    if (!saved.userId) {
      saved.userId = await dispatch(createPerson(registration, saved));
    } else if (!isEqual(saved.user, user)) {
      // The service refuses a password that the person already has.
      const data = saved.user?.password === user.password ? omit(user, ['password']) : user;
      await dispatch(send({ url: `/${customerId}/users/one/${saved.userId}`, method: 'put', data }));
    }
    saved.user = user;
    const url = `/${customerId}/entityAttributes/US/${saved.userId}`;
    await dispatch(send({ url, method: 'post', data: values }));
  };
