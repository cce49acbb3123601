import { googleRequest } from '~/signin/providers/authorization';
import { askProvider, claimsOf, draw, returnAddressWith, startPage, takeAnswer } from './providerPage';

function showSignIn() {
  const request = googleRequest();
  draw(
    { tag: 'h1', text: 'Clique no botão abaixo para autenticar com o Google' },
    { tag: 'button', text: 'Entrar com o Google', onClick: () => request && askProvider(request) },
  );
}

/** Inside the mobile shell people sign in with their Google account here, and go back with its token. */
startPage(() => {
  const answer = takeAnswer();
  const { email = '' } = answer ? claimsOf(answer) : {};
  const redirectToUrl =
    answer?.access_token && returnAddressWith({ accessToken: answer.access_token, email });
  if (!redirectToUrl) return showSignIn();
  draw(
    { tag: 'h1', text: 'Autenticado, clique no botão abaixo para:' },
    {
      tag: 'button',
      text: `Entrar no Orvane como ${email}`,
      onClick: () => window.location.assign(redirectToUrl),
    },
    { tag: 'button', text: 'Entrar com outra conta', isPlain: true, onClick: showSignIn },
  );
});
