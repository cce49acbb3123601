import { getLoginText } from '~/core/translation/loginText';
import './LoadFailure.css';

interface LoadFailureProps {
  /** the page is waiting for the network and will open without a reload */
  isAwaited?: boolean;
}

/**
 * Message for a page that can't be shown. The texts are built in, because the service's may not have loaded.
 */
export const LoadFailure = ({ isAwaited }: LoadFailureProps) => (
  <div className="LoadFailure" role="alert">
    <p>{getLoginText('', isAwaited ? 'Pagina-espera-rede' : 'Pagina-nao-abriu')}</p>
    {!isAwaited && (
      <button type="button" onClick={() => window.location.reload()}>
        {getLoginText('', 'Tentar-de-novo')}
      </button>
    )}
  </div>
);
