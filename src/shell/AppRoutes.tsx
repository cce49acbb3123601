/*
 * Picks the screen for the address: the public routes have their own entries, and the `*` route
 * hands all other addresses to `SignedInRoutes`. One boundary and one spinner surround them all,
 * and the router's `navigate` is passed on to the navigation module.
 */
import { Suspense, useEffect } from 'react';
import { Route, Routes, useLocation, useNavigate } from 'react-router';
import { setNavigator } from '~/core/navigation';
import { CompanyPage } from './CompanyPage';
import { LoadErrorBoundary } from './LoadErrorBoundary';
import { PUBLIC_ROUTES, SignedInRoutes } from './publicRoutes';
import { PageSpinner } from './ui/PageSpinner';
import { useScreenStart } from './useScreenStart';

/** The route switch; patterns ignore letter case and accept one trailing slash. */
export function AppRoutes() {
  const navigate = useNavigate();
  // Each navigation brings a new key, which makes the boundary drop an earlier failure and try to
  // show the screen again.
  const { key } = useLocation();
  useScreenStart();
  useEffect(() => setNavigator(navigate), [navigate]);

  return (
    <LoadErrorBoundary visit={key}>
      <Suspense fallback={<PageSpinner />}>
        <Routes>
          {PUBLIC_ROUTES.map(({ path, main, Screen }) => {
            const screen = <Screen main={main} meanwhile={<PageSpinner />} />;
            // Screens whose pattern names a customer, such as `/x/:customerId`, are wrapped in
            // `CompanyPage`.
            const isOfCompany = path.includes('/:customerId');
            return (
              <Route
                key={path}
                path={path}
                element={isOfCompany ? <CompanyPage>{screen}</CompanyPage> : screen}
              />
            );
          })}
          <Route path="*" element={<SignedInRoutes meanwhile={<PageSpinner />} />} />
        </Routes>
      </Suspense>
    </LoadErrorBoundary>
  );
}
