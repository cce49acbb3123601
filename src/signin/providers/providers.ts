import { isOfWeb, readAddress, SHELL_SCHEME } from '~/core/addresses';
import { appConfig } from '~/core/config';
import { isNativeApp, nativeShell } from '~/core/nativeShell';
import type { SignInProof } from '~/core/session/postAuth';
import { newState, type ProviderAnswer, providerAnswerIn } from '~/core/session/providerAnswer';
import { forgetStoredSession } from '~/core/session/storedSession';
import type { LoginTextKey } from '~/data/loginTexts';
import type { IconName } from '~/shell/ui/Icon';
import { ownSignInAddress, returnAddresses } from '../ownSignIn';
import type { SignInPlatform } from '../platforms';
import {
  type AuthorizationRequest,
  authorizationAddress,
  claimsOf,
  googleRequest,
  microsoftRequest,
} from './authorization';
import { askInPopup, readProviderAnswer } from './popup';

/** The person has come back as they went: they know, so nothing is said. */
export class TurnedBack extends Error {}

/** A proof for the service, or the sign-in key itself. */
export type ProviderResult = { proof: SignInProof } | { key: string };

interface Provider {
  text: LoginTextKey;
  /** the company's own words count for it */
  isOwnText?: boolean;
  icon?: IconName;
  /** for customers' style sheets */
  className: string;
  /** key of the text that tells which account to take */
  hint?: string;
  /** keys of what is said at the end, where a provider has words of its own */
  success?: string;
  failure?: string;
  /** false where the company or the deployment has not set it up */
  isOffered: (platform: SignInPlatform, customerId: string) => boolean;
  /** has the person prove who they are; must be called at the press */
  ask: (
    platform: SignInPlatform,
    customerId: string,
    /** the window for it is closed, so something else may be pressed */
    onClosed: () => void,
  ) => Promise<ProviderResult | undefined>;
}

async function inShell(url: string): Promise<URL> {
  const plugin = nativeShell()?.singleSignOn;
  if (!plugin) throw new Error('SingleSignOn plugin not found');
  const answer = readAddress(
    (await plugin.authenticate({ url, customScheme: SHELL_SCHEME.slice(0, -1) })).url,
  );
  if (!answer) throw new Error('The sign-in ended without an address.');
  if (queryOf(answer).has('avoid_redirect')) throw new TurnedBack();
  return answer;
}

/** The query of an address, wherever its route has put it. */
export const queryOf = ({ href }: URL) => new URLSearchParams(href.slice(href.indexOf('?') + 1));

/** Which account a person has at a provider, and its token. */
interface ProviderAccount {
  token?: string | null;
  username: string;
}

/** In the shell one of our own pages asks the provider, and leads back to the shell. */
async function byPageInShell(
  page: string,
  nameParam: string,
  query: Record<string, string>,
): Promise<ProviderAccount> {
  const { BASE_FRONT_URL } = appConfig().application;
  const address = `${BASE_FRONT_URL}/authenticate/${page}/index.html?${new URLSearchParams(query)}`;
  const answer = queryOf(await inShell(address));
  return { token: answer.get('accessToken'), username: answer.get(nameParam) ?? '' };
}

async function inBrowser(request: AuthorizationRequest, onClosed: () => void): Promise<ProviderAnswer> {
  const state = newState();
  const address = authorizationAddress(request, state);
  const read = readProviderAnswer(state);
  const answer = await askInPopup({ address, name: 'providerPopup', read, onClosed });
  if (answer.error && answer.error === request.cancelled) throw new TurnedBack();
  if (answer.error) throw new Error(answer.error_description ?? answer.error);
  return answer;
}

const accountOf = (answer: ProviderAnswer, claim: 'email' | 'preferred_username'): ProviderAccount => ({
  token: answer.access_token,
  username: claimsOf(answer)[claim] ?? '',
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

async function askSaml(customerId: string, onClosed: () => void): Promise<ProviderResult> {
  const address = samlAddress(customerId);
  if (isNativeApp()) {
    const key = queryOf(await inShell(address)).get('key');
    if (!key) throw new Error('Token de acesso não encontrado na URL');
    return { key };
  }
  const answer = await askInPopup<{ is_authenticated?: boolean; key?: string }>({
    address,
    name: 'samlAuthPopup',
    // Only the window that was opened for it, and only while our own site is in it.
    read: ({ source, origin, data }, popup) =>
      source === popup && origin === new URL(address).origin && data?.is_authenticated !== undefined
        ? data
        : undefined,
    onClosed,
  });
  if (!answer.is_authenticated || !answer.key) throw new Error('The provider did not let the person in.');
  return { key: answer.key };
}

/** By platform, in the order of their buttons. */
export const PROVIDERS: Partial<Record<SignInPlatform['platform_id'], Provider>> = {
  google: {
    text: 'Google-login',
    icon: ['fab', 'google'],
    className: 'LoginFormAuthGoogleButton',
    isOffered: () => googleRequest() !== undefined,
    async ask(_, customerId, onClosed) {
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
    ask: (_, customerId, onClosed) => askSaml(customerId, onClosed),
  },
  azure_ad: {
    text: 'Microsoft-login',
    icon: ['fab', 'microsoft'],
    className: 'LoginFormAuthMicrosoftButton__loginButton',
    hint: 'vyx.admin.LoginFormAuth.microsoft',
    failure: 'vyx.admin.Auth.LoginMicrosoftError',
    isOffered: ({ client_id, tenant }) => microsoftRequest(client_id, tenant) !== undefined,
    async ask({ client_id = '', tenant = '' }, customerId, onClosed) {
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
    async ask(platform, _, onClosed) {
      const request = adfsRequest(platform)!;
      const state = newState();
      const answer = isNativeApp()
        ? providerAnswerIn(await inShell(authorizationAddress(request, state, `${SHELL_SCHEME}//`)))
        : await inBrowser(request, onClosed);
      if (isNativeApp() && answer?.state !== state) return;
      if (!answer?.code) return;
      const { upn: username = '' } = claimsOf(answer);
      return { proof: { grant_type: 'adfs', username, adfs_token: answer.code } };
    },
  },
  custom_login_url: {
    text: 'Entrar-com-autenticacao-personalizada',
    isOwnText: true,
    className: 'LoginFormAuth__btnCustomAuth',
    isOffered: ({ url }, customerId) => ownSignInAddress(url, customerId) !== undefined,
    async ask({ url }, customerId) {
      const address = ownSignInAddress(url, customerId)!;
      if (!isNativeApp()) {
        // That page asks people who they are: no question follows on the way back, as after a password.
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
