import { appConfig } from '~/core/config';
import { newState, type ProviderAnswer } from '~/core/session/providerAnswer';

/** What an identity provider is asked for. */
export interface AuthorizationRequest {
  /** the provider's authorisation page */
  address: string;
  clientId: string;
  scope: string;
  responseType: 'id_token token' | 'id_token code';
  /** the error that tells of nothing but a person who has cancelled */
  cancelled?: string;
}

/** Companies have registered this address with their providers, which compare it letter by letter. */
export const returnAddress = () => appConfig().application.BASE_FRONT_URL;

/** Where a person proves to a provider who they are, and what it sends back with them. */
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

/** Google's sign-in, with the deployment's own registration there; nothing without one. */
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

/** Microsoft's sign-in, with the company's registration there. */
export function microsoftRequest(clientId?: string, tenant?: string): AuthorizationRequest | undefined {
  const { microsoftAuthorityUrl } = appConfig().signIn;
  if (!microsoftAuthorityUrl || !clientId) return;
  const address = `${microsoftAuthorityUrl}/${encodeURIComponent(tenant || 'common')}/oauth2/v2.0/authorize`;
  return { address, clientId, scope: 'openid profile User.Read', responseType: 'id_token token' };
}

/** What a provider says of the person, to show it or to pass it on: the service judges the token itself. */
export function claimsOf({
  id_token = '',
}: ProviderAnswer): Partial<Record<'email' | 'preferred_username' | 'upn', string>> {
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
