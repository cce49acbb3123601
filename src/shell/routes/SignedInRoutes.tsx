/*
 * Builds the routes for signed-in people from `ROUTES`, each behind `PrivateRoute`, and leaves out
 * the public rows, which `AppRoutes` mounts itself.
 */
import { Navigate, Route, Routes } from 'react-router';
import { useTranslate } from '~/core/translation/translate';
import { NoRouteFound } from '../landing/NoRouteFound';
import { usePageScroll } from '../pageScroll';
import { PageSpinner } from '../ui/display/PageSpinner';
import { PrivateRoute } from './PrivateRoute';
import { ROUTES } from './routes';

export function SignedInRoutes() {
  const t = useTranslate();
  usePageScroll();
  // `AppRoutes` renders this under `*`, which takes up no part of the address, so the paths here
  // still match from the root.
  return (
    <Routes>
      <Route path="/" element={<Navigate to="/signedin" replace />} />
      {ROUTES.filter(({ isPublic }) => !isPublic).map(({ path, main, title, Screen }) => (
        <Route
          key={path}
          path={path}
          element={
            <PrivateRoute>
              <Screen main={main} meanwhile={<PageSpinner title={title && t(title)} />} />
            </PrivateRoute>
          }
        />
      ))}
      <Route path="*" element={<NoRouteFound />} />
    </Routes>
  );
}
