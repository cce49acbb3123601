import { getLoginText } from '~/core/translation/loginText';
import './LoadFailure.css';

interface LoadFailureProps {
  /** the page only waits for the network, and opens by itself */
  isAwaited?: boolean;
}

/** What is left of what cannot be shown at all, with a way out. Its texts are there when no others are. */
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
