import { claimsOf, microsoftRequest } from '~/signin/providers/authorization';
import { inOwnLanguage } from './ownLanguage';
import {
  draw,
  getParameterByName,
  openProvider,
  returnAddressWith,
  startPage,
  takeResponse,
} from './providerPage';

const ASK = {
  'pt-BR': 'Clique no botão abaixo para realizar o Login com o Orvane',
  'en-US': 'Press the button below to sign in to Orvane',
  'es-ES': 'Pulse el botón de abajo para entrar en Orvane',
};
const SIGN_IN = { 'pt-BR': 'Iniciar Sessão', 'en-US': 'Sign in', 'es-ES': 'Iniciar sesión' };

/** Microsoft sign-in for the mobile app, which opens this page and receives the token. */
startPage(() => {
  const request = microsoftRequest(
    getParameterByName('clientId') ?? undefined,
    getParameterByName('tenantId') ?? undefined,
  );
  const wasAsked = window.location.hash !== '';
  const response = takeResponse();
  const userName = response ? (claimsOf(response).preferred_username ?? '') : '';
  const address =
    response?.access_token && returnAddressWith({ accessToken: response.access_token, userName });
  if (address) {
    window.location.replace(address);
    return;
  }
  draw(
    { tag: 'h1', text: inOwnLanguage(ASK) },
    { tag: 'button', text: inOwnLanguage(SIGN_IN), onClick: () => request && openProvider(request) },
  );
  // Ask the provider only on the first visit. After a failed sign-in, people must press the button.
  if (request && !wasAsked) openProvider(request);
});
