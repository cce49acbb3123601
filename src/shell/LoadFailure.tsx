import { getLoginText } from '~/core/translation/loginText';
import './LoadFailure.css';

/** What is left when a page cannot be shown at all, with a way out. Its texts are there when no others are. */
export const LoadFailure = () => (
  <main className="LoadFailure" role="alert">
    <p>{getLoginText('', 'Pagina-nao-abriu')}</p>
    <button type="button" onClick={() => window.location.reload()}>
      {getLoginText('', 'Tentar-de-novo')}
    </button>
  </main>
);
