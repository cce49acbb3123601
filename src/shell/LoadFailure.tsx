import { getLoginText } from '~/core/translation/loginText';
import type { LoginTextKey } from '~/data/loginTexts';
import './LoadFailure.css';

interface LoadFailureProps {
  /** the page is waiting for the network and will open without a reload */
  isAwaited?: boolean;
}

/**
 * Message for a page that can't be shown. The texts are built in, because the service's may not have loaded.
 */
export function LoadFailure({ isAwaited }: LoadFailureProps) {
  const text = (key: LoginTextKey) => getLoginText('', key, document.documentElement.lang);
  return (
    <div className="LoadFailure" role="alert">
      <p>{text(isAwaited ? 'Pagina-espera-rede' : 'Pagina-nao-abriu')}</p>
      {!isAwaited && (
        <button type="button" onClick={() => window.location.reload()}>
          {text('Tentar-de-novo')}
        </button>
      )}
    </div>
  );
}
