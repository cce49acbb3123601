/*
 * Catalogue of controls, at /catalogue/ on the development server. Not part of the build.
 * To add a section, create a file in `sections/` that exports `title` and a component without props as its
 * default. Show each control in every state: empty, filled, with an error, disabled, with a long text. Use
 * `Case` to add a caption. The store contains only texts and colours; dispatch whatever else a control reads.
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
