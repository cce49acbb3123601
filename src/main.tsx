import { createRoot } from 'react-dom/client';
import { Provider } from 'react-redux';
import { loadAppConfig } from './core/config';
import { restoreKeptResponses } from './core/store/keptResponses';
import { createAppStore } from './core/store/store';
import { App } from './shell/App';
import '@fontsource-variable/nunito';
import './shell/styles/base.css';
import './shell/styles/utilities.css';

async function start() {
  const store = createAppStore();
  const kept = restoreKeptResponses(store.dispatch);
  await loadAppConfig();
  // Online the first screen asks anew; offline it lives from what was kept.
  if (!navigator.onLine) await kept;

  createRoot(document.getElementById('root')!).render(
    <Provider store={store}>
      <App />
    </Provider>,
  );
}

start();
