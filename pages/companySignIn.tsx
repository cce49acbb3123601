import '@fontsource-variable/nunito';
import '~/shell/styles/all.css';

import { createRoot } from 'react-dom/client';
import { Provider } from 'react-redux';
import { setNavigator } from '~/core/addresses/navigation';
import { loadAppConfig } from '~/core/config';
import { createAppStore } from '~/core/store/store';
import { LoadFailure } from '~/shell/LoadFailure';
import { OutsideHelpers } from '~/shell/OutsideHelpers';
import { PageFrame } from '~/shell/PageFrame';

const element = document.getElementById('root')!;
const root = createRoot(element);

/** The page lies three folders below the application, whose files it shares. */
const application = new URL('../../../', window.location.href).href;
document.head.prepend(Object.assign(document.createElement('base'), { href: application }));

/** The page is the sign-in form of its company, whatever else its address says. */
function nameCompany() {
  const address = new URL(window.location.href);
  const query = new URLSearchParams(address.hash.split('?').slice(1).join('?'));
  query.delete('customerId');
  // What stands first counts.
  address.hash = `/loginform?${new URLSearchParams([['customerId', element.dataset.company ?? ''], ...query])}`;
  window.history.replaceState(window.history.state, '', address);
}

/** The sign-in page of a company whose own systems know its people's passwords. */
async function start() {
  nameCompany();
  // Whatever follows the sign-in is the application's.
  setNavigator((route) => window.location.replace(`${application}#${route}`));
  // Fetched as the application does, so that both share its files.
  const [{ LoginForm }] = await Promise.all([
    import('~/signin/LoginForm'),
    loadAppConfig(),
    import('~/signin/special/OwnPageForm'),
  ]);
  root.render(
    <Provider store={createAppStore()}>
      <PageFrame>
        <LoginForm isOwnPage />
        <OutsideHelpers />
      </PageFrame>
    </Provider>,
  );
}

start().catch((error: unknown) => {
  console.error(error);
  root.render(<LoadFailure />);
});
