/*
 * Mounts the routes open to visitors and hands every other address to the lazily loaded table for
 * signed-in people. While a screen's files load, the Suspense fallback shows a spinner, and the
 * error boundary around it is given the key of the current location. Effects pass the router's
 * navigate function on to code outside the components and register each arrival.
 */
import { Suspense, useEffect } from 'react';
import { Route, Routes, useLocation, useNavigate } from 'react-router';
import { setNavigator } from '~/core/addresses/navigation';
import { holdMemory } from '~/core/device/storage';
import { HeldNavigation } from '../leaving/HeldNavigation';
import { heldEntry } from '../leaving/heldEntry';
import { passWork } from '../leaving/heldWork';
import { LoadErrorBoundary } from '../loading/LoadErrorBoundary';
import { PageSpinner } from '../ui/display/PageSpinner';
import { useScreenStart } from '../useScreenStart';
import { CompanyPage } from './CompanyPage';
import { PUBLIC_ROUTES, SignedInRoutes } from './publicRoutes';

export function AppRoutes() {
  const navigate = useNavigate();
  const location = useLocation();
  useScreenStart();
  useEffect(() => setNavigator(navigate), [navigate]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each address is an entry of the history
  useEffect(() => {
    // Runs on the first render too, and again when only the query changes.
    heldEntry.arrive();
    holdMemory();
  }, [location]);
  // Returns `forget` as the cleanup, so it runs when the routes unmount, not when they mount.
  useEffect(() => heldEntry.forget, []);

  return (
    <LoadErrorBoundary visit={location.key}>
      <Suspense fallback={<PageSpinner />}>
        <HeldNavigation pass={passWork}>
          <Routes>
            {PUBLIC_ROUTES.map(({ path, main, Screen }) => {
              const screen = <Screen main={main} meanwhile={<PageSpinner />} />;
              // `/autoRegister/:customerId/:token` gets the company's page around it,
              // `/certificates/:guid` doesn't.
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
        </HeldNavigation>
      </Suspense>
    </LoadErrorBoundary>
  );
}
