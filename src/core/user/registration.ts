import { tellFailure } from '../http/failureMessages';
import { apiRequest } from '../http/httpClients';
import { addNotificationError, addNotificationSuccess } from '../notices';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';

const CREATED = 201;

/** Registers somebody who fills in their own data. False when that failed, which a notice tells. */
export const postUser =
  (customerId: string, user: { autoRegister: boolean }): AppThunk<Promise<{ user_id: number } | false>> =>
  async (dispatch, getState) => {
    try {
      const { status, data } = await apiRequest<{ user_id: number }>(
        {
          url: `/${customerId}/users/one/`,
          method: 'post',
          params: { autoRegister: user.autoRegister },
          data: user,
        },
        getState,
      );
      if (status !== CREATED) throw new Error(`The service answered a registration with ${status}.`);
      // The page moves on to the company's own address from here.
      dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.admin.all.Loading'))));
      return data;
    } catch (error) {
      await dispatch(tellFailure(error, 'vyx.ui.notregistered'));
      return false;
    }
  };

/** Whom an activation token stands for; nobody once it has been used. */
export interface RegistrationTokenInfo {
  is_token_valid: boolean;
  user: {
    user_id: number;
    name: string;
    email: string;
    document: string | null;
    gender: string | null;
    language_id: string;
    groups: { group_id: number; description: string }[];
  } | null;
}

const tokenRequest = (customerId: string, token: string) => ({
  url: `/${customerId}/users/activationToken/${encodeURIComponent(token)}`,
  needAuth: false,
});

export const loadTokenUser =
  (customerId: string, token: string): AppThunk<Promise<RegistrationTokenInfo | undefined>> =>
  async (dispatch, getState) => {
    try {
      const request = tokenRequest(customerId, token);
      return (await apiRequest<{ result?: RegistrationTokenInfo }>(request, getState)).data.result;
    } catch {
      dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.loadfailed'))));
    }
  };

/** Uses the token up; true when the service agreed. */
export const mergeTokenUser =
  (customerId: string, token: string): AppThunk<Promise<true | undefined>> =>
  async (dispatch, getState) => {
    try {
      await apiRequest({ ...tokenRequest(customerId, token), method: 'put' }, getState);
      return true;
    } catch {
      dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.notregistered'))));
    }
  };
