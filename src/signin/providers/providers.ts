import { isOfWeb, readAddress, SHELL_SCHEME } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { isNativeApp, nativeShell } from '~/core/device/nativeShell';
import type { SignInProof } from '~/core/session/postAuth';
import { newState, type ProviderResponse, providerResponseIn } from '~/core/session/providerResponse';
import { forgetStoredSession } from '~/core/session/storedSession';
import type { LoginTextKey } from '~/data/loginTexts';
import type { IconName } from '~/shell/ui/display/Icon';
import { ownSignInAddress, returnAddresses } from '../ownSignIn';
import type { SignInPlatform } from '../platforms';
import {
  type AuthorizationRequest,
  authorizationAddress,
  claimsOf,
  googleRequest,
  microsoftRequest,
} from './authorization';
import { readProviderAnswer, signInByPopup } from './popup';

/** Error for people who cancelled the sign-in at the provider. They see no message. */
export class TurnedBack extends Error {}

/** A proof of the person's identity for the service to check, or a finished sign-in key. */
type ProviderResult = { proof: SignInProof } | { key: string };

interface Provider {
  text: LoginTextKey;
  /** the company can replace the button's text */
  isOwnText?: boolean;
  icon?: IconName;
  /** style class of the button, which customers' style sheets rely on */
  className: string;
  /** key of a help text about the account to use */
  hint?: string;
  /** keys of the messages' texts after a sign-in, if they differ from the usual ones */
  success?: string;
  failure?: string;
  /** false if the company or the deployment has not configured the provider */
  isOffered: (platform: SignInPlatform, customerId: string) => boolean;
  /** opens the provider's sign-in page; must be called directly in a click handler */
  signIn: (
    platform: SignInPlatform,
    customerId: string,
    /** called when the popup is closed, so that people can press other buttons */
    onClosed: () => void,
  ) => Promise<ProviderResult | undefined>;
}

async function inShell(url: string): Promise<URL> {
  const plugin = nativeShell()?.singleSignOn;
  if (!plugin) throw new Error('SingleSignOn plugin not found');
  const response = readAddress(
    (await plugin.authenticate({ url, customScheme: SHELL_SCHEME.slice(0, -1) })).url,
  );
  if (!response) throw new Error('The sign-in ended without an address.');
  if (queryOf(response).has('avoid_redirect')) throw new TurnedBack();
  return response;
}

/** Reads an address's query, even if it stands behind the `#`. */
const queryOf = ({ href }: URL) => new URLSearchParams(href.slice(href.indexOf('?') + 1));

interface ProviderAccount {
  token?: string | null;
  username: string;
}

/** The mobile app signs in through a page of this site, which returns to the app. */
async function byPageInShell(
  page: string,
  nameParam: string,
  query: Record<string, string>,
): Promise<ProviderAccount> {
  const { BASE_FRONT_URL } = appConfig().application;
  const address = `${BASE_FRONT_URL}/authenticate/${page}/index.html?${new URLSearchParams(query)}`;
  const response = queryOf(await inShell(address));
  return { token: response.get('accessToken'), username: response.get(nameParam) ?? '' };
}

async function inBrowser(request: AuthorizationRequest, onClosed: () => void): Promise<ProviderResponse> {
  const state = newState();
  const address = authorizationAddress(request, state);
  const read = readProviderAnswer(state);
  const response = await signInByPopup({ address, name: 'providerPopup', read, onClosed });
  if (response.error && response.error === request.cancelled) throw new TurnedBack();
  if (response.error) throw new Error(response.error_description ?? response.error);
  return response;
}

const accountOf = (response: ProviderResponse, claim: 'email' | 'preferred_username'): ProviderAccount => ({
  token: response.access_token,
  username: claimsOf(response)[claim] ?? '',
});

const adfsRequest = ({ url, client_id }: SignInPlatform): AuthorizationRequest | undefined => {
  const server = readAddress(url);
  if (!url || !server || !isOfWeb(server) || !client_id) return;
  const address = `${url.replace(/\/$/, '')}/adfs/oauth2/authorize`;
  return { address, clientId: client_id, scope: 'openid', responseType: 'id_token code' };
};

const samlAddress = (customerId: string) => {
  const query = new URLSearchParams({ customerId, isRunningInApp: String(isNativeApp()) });
  return `${appConfig().application.BASE_APP_URL}/OrvaneCloudPass/SSOSaml2/SPInitiated.aspx?${query}`;
};

async function signInBySaml(customerId: string, onClosed: () => void): Promise<ProviderResult> {
  const address = samlAddress(customerId);
  if (isNativeApp()) {
    const key = queryOf(await inShell(address)).get('key');
    if (!key) throw new Error('Token de acesso não encontrado na URL');
    return { key };
  }
  const response = await signInByPopup<{ is_authenticated?: boolean; key?: string }>({
    address,
    name: 'samlAuthPopup',
    // Accepts messages only from the popup, and only while it shows a page of the expected site.
    read: ({ source, origin, data }, popup) =>
      source === popup && origin === new URL(address).origin && data?.is_authenticated !== undefined
        ? data
        : undefined,
    onClosed,
  });
  if (!response.is_authenticated || !response.key) throw new Error('The provider did not let the person in.');
  return { key: response.key };
}

/** Providers in the order of their buttons in the sign-in form. */
export const PROVIDERS: Partial<Record<SignInPlatform['platform_id'], Provider>> = {
  google: {
    text: 'Google-login',
    icon: ['fab', 'google'],
    className: 'LoginFormAuthGoogleButton',
    isOffered: () => googleRequest() !== undefined,
    async signIn(_, customerId, onClosed) {
      const { token, username } = isNativeApp()
        ? await byPageInShell('googleSignIn', 'email', { ...returnAddresses(customerId), customerId })
        : accountOf(await inBrowser(googleRequest()!, onClosed), 'email');
      return token ? { proof: { grant_type: 'google', username, google_token: token } } : undefined;
    },
  },
  protocolo_saml: {
    text: 'Autenticar_conta_saml',
    isOwnText: true,
    icon: 'building',
    className: 'LoginFormAuthSamlButton__loginButton',
    success: 'vyx.admin.Auth.LoginSamlSuccess',
    isOffered: () => true,
    signIn: (_, customerId, onClosed) => signInBySaml(customerId, onClosed),
  },
  azure_ad: {
    text: 'Microsoft-login',
    icon: ['fab', 'microsoft'],
    className: 'LoginFormAuthMicrosoftButton__loginButton',
    hint: 'vyx.admin.LoginFormAuth.microsoft',
    failure: 'vyx.admin.Auth.LoginMicrosoftError',
    isOffered: ({ client_id, tenant }) => microsoftRequest(client_id, tenant) !== undefined,
    async signIn({ client_id = '', tenant = '' }, customerId, onClosed) {
      const query = { ...returnAddresses(customerId), customerId, tenantId: tenant, clientId: client_id };
      const { token, username } = isNativeApp()
        ? await byPageInShell('microsoftSignIn', 'userName', query)
        : accountOf(await inBrowser(microsoftRequest(client_id, tenant)!, onClosed), 'preferred_username');
      return token ? { proof: { grant_type: 'azure_ad', username, azure_ad_token: token } } : undefined;
    },
  },
  adfs: {
    text: 'Adfs-login',
    className: 'LoginFormAuth__btnLoginAdfs',
    failure: 'vyx.ui.signin.providers.adfs',
    isOffered: (platform) => adfsRequest(platform) !== undefined,
    async signIn(platform, _, onClosed) {
      const request = adfsRequest(platform)!;
      const state = newState();
      const response = isNativeApp()
        ? providerResponseIn(await inShell(authorizationAddress(request, state, `${SHELL_SCHEME}//`)))
        : await inBrowser(request, onClosed);
      if (isNativeApp() && response?.state !== state) return;
      if (!response?.code) return;
      const { upn: username = '' } = claimsOf(response);
      return { proof: { grant_type: 'adfs', username, adfs_token: response.code } };
    },
  },
  custom_login_url: {
    text: 'Entrar-com-autenticacao-personalizada',
    isOwnText: true,
    className: 'LoginFormAuth__btnCustomAuth',
    isOffered: ({ url }, customerId) => ownSignInAddress(url, customerId) !== undefined,
    async signIn({ url }, customerId) {
      const address = ownSignInAddress(url, customerId)!;
      if (!isNativeApp()) {
        // Forgets the stored session, so that people are not asked whether to replace it when they return
        // with a new key.
        forgetStoredSession();
        window.location.assign(address);
        return;
      }
      const key = queryOf(await inShell(address)).get('key');
      if (!key) throw new Error('Key not found in redirect uri');
      return { key };
    },
  },
};
