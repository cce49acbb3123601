import { inOwnLanguage } from './ownLanguage';
import { draw } from './providerPage';

const PATIENCE = 2500;

/** Forwards Microsoft's response to the application, whose routes start with "#". */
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
  // `replace` keeps this page out of the history, because its code works only once.
  setTimeout(() => window.location.replace(`${origin}/#${pathname}${search}`), PATIENCE);
});
