import { tabStorage } from '~/core/device/storage';
import './providerPage.css';
import { isOfShell, readAddress } from '~/core/addresses/addresses';
import { loadAppConfig } from '~/core/config';
import {
  awaitProviderResponse,
  newState,
  type ProviderResponse,
  providerResponseIn,
} from '~/core/session/providerResponse';
import { loginLanguage } from '~/core/translation/loginText';
import { type AuthorizationRequest, authorizationAddress } from '~/signin/providers/authorization';
import { inOwnLanguage } from './ownLanguage';

export const getParameterByName = (name: string) => new URLSearchParams(window.location.search).get(name);

const STATE = 'providerState';

/** Opens the identity provider's sign-in page, which leads back to this page. */
export function openProvider(request: AuthorizationRequest) {
  const state = newState();
  tabStorage.setItem(STATE, state);
  awaitProviderResponse(state, window.location.pathname + window.location.search);
  window.location.assign(authorizationAddress(request, state));
}

/**
 * Returns the identity provider's response. Ignores responses to requests that this browser tab didn't send.
 */
export function takeResponse(): ProviderResponse | undefined {
  const response = providerResponseIn({ hash: window.location.hash, search: '' });
  const state = tabStorage.getItem(STATE);
  tabStorage.removeItem(STATE);
  window.history.replaceState(null, '', window.location.pathname + window.location.search);
  return response && response.state === state ? response : undefined;
}

/**
 * Adds the provider's response to the address at which the mobile app waits. Refuses other addresses, because
 * nobody else may receive the token.
 */
export function returnAddressWith(response: Record<string, string>): string | undefined {
  const address = readAddress(getParameterByName('redirect_uri'));
  if (!address || !isOfShell(address)) return;
  return `${address.href}?${new URLSearchParams(response)}`;
}

export function draw(
  ...parts: { tag: 'h1' | 'p' | 'button'; text: string; onClick?: () => void; isPlain?: boolean }[]
) {
  document.documentElement.lang = loginLanguage();
  document.getElementById('page')?.replaceChildren(
    ...parts.map(({ tag, text, onClick, isPlain }) => {
      const element = document.createElement(tag);
      element.textContent = text;
      if (isPlain) element.className = 'plain';
      if (onClick) element.addEventListener('click', onClick);
      return element;
    }),
  );
}

const FAILED = {
  'pt-BR': 'Sem conexão com o servidor. Verifique sua internet.',
  'en-US': 'No connection to the server. Check your internet.',
  'es-ES': 'Sin conexión con el servidor. Compruebe su internet.',
};
const TRY_AGAIN = { 'pt-BR': 'Tentar de novo', 'en-US': 'Try again', 'es-ES': 'Intentar de nuevo' };

/** Loads the configuration, then starts the page. Shows an error if there is no connection. */
export function startPage(start: () => void) {
  loadAppConfig('../../config.json').then(start, (error: unknown) => {
    console.error(error);
    draw(
      { tag: 'p', text: inOwnLanguage(FAILED) },
      { tag: 'button', text: inOwnLanguage(TRY_AGAIN), onClick: () => window.location.reload() },
    );
  });
}
