import { getLoginText } from '~/core/translation/loginText';
import type { LoginTextKey } from '~/data/loginTexts';
import './LoadFailure.css';

declare global {
  interface Window {
    // Functions of `build/loadMessages.js`. Unit tests don't have them.
    /** Loads the application's files again, then the page. */
    openAgain?: () => void;
    /** Tells people that a file of the application is missing. */
    tellMissing?: () => void;
  }
}

interface LoadFailureProps {
  /** the page is waiting for the network and will open without a reload */
  isAwaited?: boolean;
}

/** Built-in texts, because the service's may not have loaded. */
const text = (key: LoginTextKey) => getLoginText('', key, document.documentElement.lang);

/** Loads the page again. The browser asks first if unsaved work would be lost. */
export const openPageAgain = () => (window.openAgain ? window.openAgain() : window.location.reload());

/** Message for a page that can't be shown. */
export function LoadFailure({ isAwaited }: LoadFailureProps) {
  return (
    <div className="LoadFailure" role="alert">
      <p>{text(isAwaited ? 'Pagina-espera-rede' : 'Pagina-nao-abriu')}</p>
      {!isAwaited && (
        <button type="button" onClick={openPageAgain}>
          {text('Tentar-de-novo')}
        </button>
      )}
    </div>
  );
}

/** Message for the application inside another page of this site, where it doesn't start. */
export const OpensInTab = () => (
  <div className="LoadFailure" role="alert">
    <p>{text('Pagina-em-outra')}</p>
    <a href={window.location.href} target="_blank" rel="noopener">
      {text('Abrir-em-nova-guia')}
    </a>
  </div>
);
