import { appConfig } from '../config';
import { isNativeApp } from '../device/nativeShell';
import { isViewportMobile } from '../device/platform';
import { getJustAcceptedPrivacyPolicyId } from '../privacyPolicy/acceptance';
import type { AppThunk } from '../store/store';
import { getLoginText } from '../translation/loginText';
import { accountErrorOf, accountRequest } from './accountRequest';

/** The proof of a person's identity; each way of signing in is one grant. */
export type SignInProof =
  | { grant_type: 'password' | 'ad_sso'; username: string; password: string }
  | { grant_type: 'custom_sso'; customer_token: string; user_identifier: string }
  /** a provider's token or code, with the name of the person's account there */
  | { grant_type: 'google'; username: string; google_token: string }
  | { grant_type: 'azure_ad'; username: string; azure_ad_token: string }
  | { grant_type: 'adfs'; username: string; adfs_token: string };

export type PasswordProblem = 'change_password_on_first_access' | 'password_is_expired';

export interface KeyAnswer {
  key: string;
  /** the key opens nothing until a second factor has passed */
  is_blocked?: boolean;
  user_id?: string | number;
  /** for people who come through a provider, without typing a login */
  login?: string;
  email?: string | null;
  client_id?: string;
  device?: string;
}

/** A sign-in key, or the password that has to be changed first. */
export type AuthTokenResult =
  ({ success: true } & KeyAnswer) | { success: false; userId: string; errorType: PasswordProblem };

const IP_TIMEOUT_MS = 2000;

/** This device's public address as an outside service sees it; empty when that does not answer. */
async function fetchClientIp(): Promise<string> {
  const { ipEchoUrl } = appConfig().signIn;
  if (!ipEchoUrl) return '';
  try {
    const response = await fetch(ipEchoUrl, { signal: AbortSignal.timeout(IP_TIMEOUT_MS) });
    return response.ok ? await response.text() : '';
  } catch {
    return '';
  }
}

function deviceKind() {
  if (isNativeApp()) return 'app';
  return isViewportMobile() ? 'mobile' : 'computer';
}

/** The service refuses an outworn password and names the person at the end of its text. */
function passwordProblemOf(failure: unknown): AuthTokenResult | undefined {
  const { error, errorDescription } = accountErrorOf(failure);
  if (error !== 'change_password_on_first_access' && error !== 'password_is_expired') return;
  const userId = errorDescription?.split('[code: ')[1]?.replace(']', '');
  return userId ? { success: false, userId, errorType: error } : undefined;
}

/** Asks for a sign-in key. It fails with an error whose message is meant for the person. */
export const postAuth =
  (customerId: string, proof: SignInProof): AppThunk<Promise<AuthTokenResult>> =>
  async (dispatch) => {
    const { clientId, clientSecret } = appConfig().signIn;
    const data = new URLSearchParams({
      ...proof,
      client_id: clientId,
      client_secret: clientSecret,
      customer_id: customerId,
      ip_login: await fetchClientIp(),
      device: deviceKind(),
      privacy_policy_id: String(getJustAcceptedPrivacyPolicyId() ?? ''),
    });
    try {
      const answer = await dispatch(
        accountRequest<Partial<KeyAnswer> | null>({ url: '/auth', method: 'post', data, needAuth: false }),
      );
      if (!answer?.key) throw new Error(getLoginText('', 'Sem-chave'));
      return { ...answer, key: answer.key, success: true };
    } catch (failure) {
      const problem = passwordProblemOf((failure as Error).cause);
      if (problem) return problem;
      throw failure;
    }
  };
