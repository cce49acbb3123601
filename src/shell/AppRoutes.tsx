import { Suspense, useEffect } from 'react';
import { Navigate, Route, Routes, useLocation, useNavigate } from 'react-router';
import { setNavigator } from '~/core/navigation';
import { LoadErrorBoundary } from './LoadErrorBoundary';
import { NoRouteFound } from './landing/NoRouteFound';
import { PrivateRoute } from './PrivateRoute';
import { ROUTES } from './routes';
import { Spinner } from './ui/Spinner';

/** The route switch; patterns ignore letter case and accept one trailing slash. */
export function AppRoutes() {
  const navigate = useNavigate();
  const { key } = useLocation();
  useEffect(() => setNavigator(navigate), [navigate]);

  return (
    <LoadErrorBoundary visit={key}>
      <Suspense fallback={<Spinner />}>
        <Routes>
          <Route path="/" element={<Navigate to="/signedin" replace />} />
          {ROUTES.map(({ path, isPublic, main, Screen }) => {
            const screen = <Screen main={main} />;
            return (
              <Route
                key={path}
                path={path}
                element={isPublic ? screen : <PrivateRoute>{screen}</PrivateRoute>}
              />
            );
          })}
          <Route path="*" element={<NoRouteFound />} />
        </Routes>
      </Suspense>
    </LoadErrorBoundary>
  );
}
