/*
 * The catalogue of controls, at /catalogue/ on the development server; no part of the build.
 *
 * To add a section, put a file into `sections/` that exports `title` and, as its default, a component without
 * inputs. Show a control in every state it has: empty, filled, with an error, disabled, with a long text. `Case`
 * puts a caption over a state, and `isNarrow` shows it as on a small phone. The store holds the platform's texts
 * and the company's colours; whatever else a control reads, dispatch into the store first.
 */
import '@fontsource-variable/nunito';
import { createRoot } from 'react-dom/client';
import { Provider } from 'react-redux';
import { HashRouter } from 'react-router';
import { createAppStore } from '~/core/store/store';
import '~/shell/styles/all.css';
import { Catalogue } from './Catalogue';

createRoot(document.getElementById('root')!).render(
  <Provider store={createAppStore()}>
    <HashRouter>
      <Catalogue />
    </HashRouter>
  </Provider>,
);
