import '@fontsource-variable/nunito';
import './shell/styles/all.css';

import { createRoot } from 'react-dom/client';
import { Provider } from 'react-redux';
import { handOnProviderResponse } from '~/core/session/providerResponse';
import { loadAppConfig } from './core/config';
import { followOtherTabs } from './core/session/otherTabs';
import { restoreKeptResponses } from './core/store/keptResponses';
import { createAppStore } from './core/store/store';
import { loginLanguage } from './core/translation/loginText';
import { isFramedByOwnSite } from './core/windows/hostWindow';
import { App } from './shell/App';
import { hasStyles } from './shell/loading/hasStyles';
import { LoadFailure, OpensInTab } from './shell/loading/LoadFailure';
import { preloadFirstScreen } from './shell/routes/publicRoutes';

document.documentElement.lang = loginLanguage();
const root = createRoot(document.getElementById('root')!);

async function start() {
  if (!(await hasStyles())) return window.tellMissing?.();
  // A text of the application could frame another site that leads here, and lay the frame unseen over a
  // button.
  if (isFramedByOwnSite()) return root.render(<OpensInTab />);
  if (window.location.href.includes('state=') && (await handOnProviderResponse())) return;
  const store = createAppStore();
  const kept = restoreKeptResponses(store.dispatch);
  followOtherTabs(store);
  await Promise.all([loadAppConfig(), preloadFirstScreen()]);
  // Offline, the first screen shows the stored responses; online, it loads new ones.
  if (!navigator.onLine) await kept;

  root.render(
    <Provider store={store}>
      <App />
    </Provider>,
  );
}

start().catch((error: unknown) => {
  console.error(error);
  root.render(<LoadFailure />);
});
