import { appConfig } from '../config';
import { isNativeApp } from '../device/nativeShell';
import { isViewportMobile } from '../device/platform';
import { getJustAcceptedPrivacyPolicyId } from '../privacyPolicy/acceptance';
import type { AppThunk } from '../store/store';
import { getLoginText } from '../translation/loginText';
import { accountErrorOf, accountRequest } from './accountRequest';

/** Proves who a person is, in one of several ways to sign in. */
export type SignInProof =
  | { grant_type: 'password' | 'ad_sso'; username: string; password: string }
  | { grant_type: 'custom_sso'; customer_token: string; user_identifier: string }
  /** `username` is the person's account name at the provider */
  | { grant_type: 'google'; username: string; google_token: string }
  | { grant_type: 'azure_ad'; username: string; azure_ad_token: string }
  | { grant_type: 'adfs'; username: string; adfs_token: string };

export type PasswordProblem = 'change_password_on_first_access' | 'password_is_expired';

export interface KeyResponse {
  key: string;
  /** true if the key works only after a second factor */
  is_blocked?: boolean;
  user_id?: string | number;
  /** login of people who signed in through a provider, and so have not typed one */
  login?: string;
  email?: string | null;
  client_id?: string;
  device?: string;
}

/** A sign-in key, or the reason why the person must change their password first. */
type AuthTokenResult =
  ({ success: true } & KeyResponse) | { success: false; userId: string; errorType: PasswordProblem };

const IP_TIMEOUT_MS = 2000;

/** The device's public IP address, from an outside service; empty if that service fails. */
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

/** The service refuses an expired or initial password and adds the person's id to the error text. */
function passwordProblemOf(failure: unknown): AuthTokenResult | undefined {
  const { error, errorDescription } = accountErrorOf(failure);
  if (error !== 'change_password_on_first_access' && error !== 'password_is_expired') return;
  const userId = errorDescription?.split('[code: ')[1]?.replace(']', '');
  return userId ? { success: false, userId, errorType: error } : undefined;
}

/** Requests a sign-in key. Errors have a message for people. */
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
      const accepted = await dispatch(
        accountRequest<Partial<KeyResponse> | null>({ url: '/auth', method: 'post', data, needAuth: false }),
      );
      if (!accepted?.key) throw new Error(getLoginText('', 'Sem-chave'));
      return { ...accepted, key: accepted.key, success: true };
    } catch (failure) {
      const problem = passwordProblemOf((failure as Error).cause);
      if (problem) return problem;
      throw failure;
    }
  };
