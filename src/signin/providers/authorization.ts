import { appConfig } from '~/core/config';
import { newState, type ProviderResponse } from '~/core/session/providerResponse';

export interface AuthorizationRequest {
  /** address of the provider's authorisation page */
  address: string;
  clientId: string;
  scope: string;
  responseType: 'id_token token' | 'id_token code';
  /** error code that the provider sends if people cancel; they then see no error message */
  cancelled?: string;
}

/** Companies register this address with their providers, which compare it character by character. */
const returnAddress = () => appConfig().application.BASE_FRONT_URL;

/** Address of the provider's sign-in page, with all parameters. */
export function authorizationAddress(
  { address, clientId, scope, responseType }: AuthorizationRequest,
  state: string,
  redirect_uri = returnAddress(),
): string {
  const query = new URLSearchParams({
    client_id: clientId,
    redirect_uri,
    response_type: responseType,
    response_mode: 'fragment',
    scope,
    prompt: 'select_account',
    state,
    nonce: newState(),
  });
  return `${address}?${query}`;
}

/** Google's sign-in; undefined if the deployment has no client id. */
export function googleRequest(): AuthorizationRequest | undefined {
  const { googleAuthorizationUrl: address, GOOGLE_CLIENT_ID: clientId } = appConfig().signIn;
  if (!address || !clientId) return;
  return {
    address,
    clientId,
    scope: 'openid email profile',
    responseType: 'id_token token',
    cancelled: 'access_denied',
  };
}

/** Microsoft's sign-in, with the company's client id. */
export function microsoftRequest(clientId?: string, tenant?: string): AuthorizationRequest | undefined {
  const { microsoftAuthorityUrl } = appConfig().signIn;
  if (!microsoftAuthorityUrl || !clientId) return;
  const address = `${microsoftAuthorityUrl}/${encodeURIComponent(tenant || 'common')}/oauth2/v2.0/authorize`;
  return { address, clientId, scope: 'openid profile User.Read', responseType: 'id_token token' };
}

/** Claims of the provider's id token. The token is not verified here, because the service does that. */
export function claimsOf({
  id_token = '',
}: ProviderResponse): Partial<Record<'email' | 'preferred_username' | 'upn', string>> {
  try {
    const [, claims = ''] = id_token.split('.');
    const bytes = Uint8Array.from(atob(claims.replace(/-/g, '+').replace(/_/g, '/')), (letter) =>
      letter.charCodeAt(0),
    );
    return JSON.parse(new TextDecoder().decode(bytes));
  } catch {
    return {};
  }
}
