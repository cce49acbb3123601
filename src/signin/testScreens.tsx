import { render } from '@testing-library/react';
import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { HashRouter, Route, Routes, useLocation, useNavigate } from 'react-router';
import { setNavigator } from '~/core/addresses/navigation';
import type { AppStore } from '~/core/store/store';
import { PrivateRoute } from '~/shell/routes/PrivateRoute';
import { LoginForm } from './LoginForm';
import { LoginPage } from './LoginPage';
import { NewLoginRedirect } from './NewLoginRedirect';

/** Stands for every page outside the sign-in, and shows the address that the sign-in led to. */
function Elsewhere() {
  const { pathname, search } = useLocation();
  return <output data-testid="address">{pathname + search}</output>;
}

function Screens() {
  const navigate = useNavigate();
  useEffect(() => setNavigator(navigate), [navigate]);
  return (
    <Routes>
      <Route path="/loginform" element={<LoginForm />} />
      <Route path="/login" element={<LoginPage />} />
      <Route path="/newlogin" element={<NewLoginRedirect />} />
      <Route
        path="*"
        element={
          <PrivateRoute>
            <Elsewhere />
          </PrivateRoute>
        }
      />
    </Routes>
  );
}

/** Renders the sign-in screens, starting at `address`. */
export function openScreens(store: AppStore, address: string) {
  window.location.hash = address;
  render(
    <Provider store={store}>
      {/* Shows a new address without a transition, like the application's own router. */}
      <HashRouter useTransitions={false}>
        <Screens />
      </HashRouter>
    </Provider>,
  );
}
