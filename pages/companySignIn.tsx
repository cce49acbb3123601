import '@fontsource-variable/nunito';
import '~/shell/styles/all.css';

import { createRoot } from 'react-dom/client';
import { Provider } from 'react-redux';
import { setNavigator } from '~/core/addresses/navigation';
import { loadAppConfig } from '~/core/config';
import { createAppStore } from '~/core/store/store';
import { isFramedByOwnSite } from '~/core/windows/hostWindow';
import { hasStyles } from '~/shell/loading/hasStyles';
import { LoadFailure, OpensInTab } from '~/shell/loading/LoadFailure';
import { OutsideHelpers } from '~/shell/OutsideHelpers';
import { PageFrame } from '~/shell/PageFrame';

const element = document.getElementById('root')!;
const root = createRoot(element);

/** Address of the application, three folders up. The page uses the application's files. */
const application = new URL('../../../', window.location.href).href;
document.head.prepend(Object.assign(document.createElement('base'), { href: application }));

/** Sets the page's own company in the address, so that nobody can open the form for another one. */
function nameCompany() {
  const address = new URL(window.location.href);
  const query = new URLSearchParams(address.hash.split('?').slice(1).join('?'));
  query.delete('customerId');
  // The application reads the parameters after the "#" first. This company therefore counts even if the
  // address names another one before the "#".
  address.hash = `/loginform?${new URLSearchParams([['customerId', element.dataset.company ?? ''], ...query])}`;
  window.history.replaceState(window.history.state, '', address);
}

/** The sign-in page of a company that checks passwords with its own systems. */
async function start() {
  if (!(await hasStyles())) return window.tellMissing?.();
  // The form signs people out, so a text of the application must not open it in a frame.
  if (isFramedByOwnSite()) return root.render(<OpensInTab />);
  nameCompany();
  // Leads to the application after the sign-in.
  setNavigator((route) => window.location.replace(`${application}#${route}`));
  // Import the form dynamically, as the application does, so that both use the same files of the build.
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
