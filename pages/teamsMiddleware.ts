import { inOwnLanguage } from './ownLanguage';
import { draw } from './providerPage';

const PATIENCE = 2500;

/** Hands what Microsoft answered to the application, whose routes stand behind the "#". */
document.body.className = 'teams';
draw({
  tag: 'p',
  text: inOwnLanguage({
    'pt-BR': 'Autenticando, aguarde',
    'en-US': 'Signing in, please wait',
    'es-ES': 'Autenticando, espere',
  }),
});
window.addEventListener('load', () => {
  const { origin, pathname, search } = window.location;
  // Back would lead here, and on again with a code that was used.
  setTimeout(() => window.location.replace(`${origin}/#${pathname}${search}`), PATIENCE);
});
