import { retry } from 'es-toolkit';
import { isPassing } from '~/core/http/apiError';
import { apiRequest } from '~/core/http/httpClients';
import type { SignInProof } from '~/core/session/postAuth';
import type { AppThunk } from '~/core/store/store';

/** A way of signing in that a company offers beside the platform's own passwords. */
export interface SignInPlatform {
  platform_id: 'active_directory' | 'google' | 'protocolo_saml' | 'custom_login_url' | 'azure_ad' | 'adfs';
  url?: string;
  client_id?: string;
  tenant?: string;
  authorization_url?: string;
}

/** Loads a company's ways of signing in. Resolves to undefined if the service doesn't answer. */
export const loadInstanceAuthTypes =
  (customerId: string): AppThunk<Promise<SignInPlatform[] | undefined>> =>
  async (_, getState) => {
    const url = `/${encodeURIComponent(customerId)}/infos/platforms`;
    const params = { integrationTypeId: 'autenticacao' };
    try {
      const load = () =>
        apiRequest<{ results?: SignInPlatform[] }>(
          { url, params, needAuth: false, timeout: 10_000 },
          getState,
        );
      const { data } = await retry(load, { retries: 2, delay: 1000, shouldRetry: isPassing });
      return data.results ?? [];
    } catch (error) {
      console.error(error);
    }
  };

export const findPlatform = (platforms: SignInPlatform[], id: SignInPlatform['platform_id']) =>
  platforms.find(({ platform_id }) => platform_id === id);

/**
 * `active_directory` checks the password for companies that use it, unless people choose their account on the
 * platform.
 */
export const passwordGrant = (platforms: SignInPlatform[], isPlatformAccount: boolean) =>
  (findPlatform(platforms, 'active_directory') && !isPlatformAccount
    ? 'ad_sso'
    : 'password') satisfies SignInProof['grant_type'];
