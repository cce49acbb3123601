import { render } from '@testing-library/react';
import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { HashRouter, Route, Routes, useLocation, useNavigate } from 'react-router';
import { setNavigator } from '~/core/navigation';
import type { AppStore } from '~/core/store/store';
import { PrivateRoute } from '~/shell/PrivateRoute';
import { LoginForm } from './LoginForm';
import { LoginPage } from './LoginPage';
import { NewLoginRedirect } from './NewLoginRedirect';

/** Stands for the rest of the application: shows the address that a sign-in has led to. */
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

/** The sign-in screens of a test, from one address on. */
export function openScreens(store: AppStore, address: string) {
  window.location.hash = address;
  render(
    <Provider store={store}>
      {/* as the application's own router */}
      <HashRouter useTransitions={false}>
        <Screens />
      </HashRouter>
    </Provider>,
  );
}
