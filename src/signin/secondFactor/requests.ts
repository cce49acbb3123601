import { failedResponseOf } from '~/core/http/apiError';
import { addNotificationError, addNotificationSuccess } from '~/core/notifications/notices';
import { accountRequest } from '~/core/session/accountRequest';
import type { AppThunk } from '~/core/store/store';
import type { MfaChallenge, SignInPerson } from '../steps';

/** A person who has passed the password check but not the second factor, and therefore has no session yet. */
export type Waiting = Pick<SignInPerson, 'customerId' | 'userId' | 'login'> & {
  challenge: MfaChallenge;
};

/**
 * `key` identifies this sign-in, so that the code doesn't let in somebody else who only knows the password.
 */
const identityOf = ({ customerId, userId, challenge }: Waiting) => ({
  key: challenge.key,
  user_id: Number(userId),
  customer_id: customerId,
  client_id: challenge.client_id,
  device_id: challenge.device,
});

const post = <Body>(path: string, data: object) =>
  accountRequest<Body>({ url: `/login/mfa/${path}`, method: 'post', data, needAuth: false });

/** Whether the service refused the code, as opposed to a failed request. */
export function isRefused(failure: unknown): boolean {
  const { status = 0 } = failedResponseOf((failure as Error).cause);
  return status >= 400 && status < 500;
}

/**
 * Accepts a refused code if the key already opens a session: the service refuses a code the second time, even
 * if its first response was lost.
 */
const orPassedBefore =
  <Data>({ challenge }: Waiting, check: AppThunk<Promise<Data>>): AppThunk<Promise<Data | undefined>> =>
  async (dispatch) => {
    try {
      return await dispatch(check);
    } catch (failure) {
      const url = `/login/${encodeURIComponent(challenge.key)}`;
      const session = accountRequest<{ result?: { access_token?: string } }>({ url, needAuth: false });
      const { result } = await dispatch(session).catch(() => ({ result: undefined }));
      if (!result?.access_token) throw failure;
    }
  };

export const validateMfaToken = (waiting: Waiting, token: string) =>
  orPassedBefore(waiting, post('validate', { ...identityOf(waiting), token }));

const resendMfaToken = (waiting: Waiting, token: string) => post('resend', { ...identityOf(waiting), token });

/** Sends a new code by e-mail, and shows a notice with the result. */
export const sendCode =
  (waiting: Waiting, sentText: string, token = ''): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await dispatch(resendMfaToken(waiting, token));
      dispatch(addNotificationSuccess(sentText));
    } catch (error) {
      dispatch(addNotificationError((error as Error).message));
    }
  };

/** Data to set up an authenticator app, by QR code or by typing `secret`. */
export interface TotpBinding {
  uri: string;
  secret: string;
}

export const createTotpQrCode = ({ customerId, login }: Waiting) =>
  post<{ result: { binding: TotpBinding } }>(`totp/createQrCode/${encodeURIComponent(login)}`, {
    customer_id: customerId,
  });

/**
 * `register` sets up the app with its first code, `challenge` checks later codes. Resolves to whether the
 * code was right.
 */
export const verifyTotpCode =
  (waiting: Waiting, authType: 'register' | 'challenge', code: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const path = `totp/verifyQrCode/${authType}/${encodeURIComponent(code)}`;
    const check = post<{ code: string }>(path, identityOf(waiting));
    if (authType === 'register') return (await dispatch(check)).code === 'register';
    const response = await dispatch(orPassedBefore(waiting, check));
    return !response || response.code === 'valid';
  };

export const checkUserHasTotpQrCode = ({ customerId, userId }: Waiting) =>
  accountRequest<boolean>({
    url: `/login/mfa/totp/userHasGeneratedQRCode/${encodeURIComponent(customerId)}/${encodeURIComponent(userId)}`,
    needAuth: false,
  });

const resetsAddress = (customerId: string) => `/${encodeURIComponent(customerId)}/authorizedUserTotp`;

interface ResetRequest {
  user_id: number;
  /** null until an administrator has decided */
  approved: boolean | null;
}

/** Requests for permission to set up another authenticator app. */
export const loadAuthorizedUserTotp = (customerId: string) =>
  accountRequest<{ results?: ResetRequest[] }>({ url: resetsAddress(customerId), needAuth: false });

export const postAuthorizedUserTotp = (customerId: string, user_id: number) =>
  accountRequest({ url: resetsAddress(customerId), method: 'post', data: { user_id }, needAuth: false });
