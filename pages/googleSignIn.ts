/*
 * Shows one of two screens once the configuration has loaded: a request to sign in, or the
 * signed-in account with a button that leads on. A sign-in passes through this page twice, because
 * `openProvider` leaves it and the provider returns to it with a response in the address. The
 * token travels on with the click on the second screen, not by itself.
 */
import { claimsOf, googleRequest } from '~/signin/providers/authorization';
import { inOwnLanguage } from './ownLanguage';
import { draw, openProvider, returnAddressWith, startPage, takeResponse } from './providerPage';

const TEXTS = {
  ask: {
    'pt-BR': 'Clique no botão abaixo para autenticar com o Google',
    'en-US': 'Press the button below to sign in with Google',
    'es-ES': 'Pulse el botón de abajo para autenticarse con Google',
  },
  signIn: {
    'pt-BR': 'Entrar com o Google',
    'en-US': 'Sign in with Google',
    'es-ES': 'Entrar con Google',
  },
  done: {
    'pt-BR': 'Autenticado, clique no botão abaixo para:',
    'en-US': 'Signed in. Press the button below to:',
    'es-ES': 'Autenticado, pulse el botón de abajo para:',
  },
  enter: {
    'pt-BR': 'Entrar no Orvane como',
    'en-US': 'Enter Orvane as',
    'es-ES': 'Entrar en Orvane como',
  },
  other: {
    'pt-BR': 'Entrar com outra conta',
    'en-US': 'Use another account',
    'es-ES': 'Entrar con otra cuenta',
  },
};
const text = (name: keyof typeof TEXTS) => inOwnLanguage(TEXTS[name]);

function showSignIn() {
  const request = googleRequest();
  draw(
    { tag: 'h1', text: text('ask') },
    { tag: 'button', text: text('signIn'), onClick: () => request && openProvider(request) },
  );
}

/** Google sign-in for the mobile app, which opens this page and receives the token. */
startPage(() => {
  // This works once per response: it clears the stored state and the address's hash, so a reload
  // afterwards shows the sign-in screen again.
  const response = takeResponse();
  const { email = '' } = response ? claimsOf(response) : {};
  const redirectToUrl =
    response?.access_token && returnAddressWith({ accessToken: response.access_token, email });
  // Covers a missing or unexpected response, a response without a token, and a `redirect_uri` that
  // `returnAddressWith` refuses.
  if (!redirectToUrl) return showSignIn();
  draw(
    { tag: 'h1', text: text('done') },
    {
      tag: 'button',
      text: `${text('enter')} ${email}`,
      onClick: () => window.location.assign(redirectToUrl),
    },
    { tag: 'button', text: text('other'), isPlain: true, onClick: showSignIn },
  );
});
