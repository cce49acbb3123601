import type { ReactNode } from 'react';
import { Navigate, useLocation } from 'react-router';
import { selectIsLoggedIn } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';

/** Shows a screen to people with a session; others sign in first and are brought back. */
export function PrivateRoute({ children }: { children: ReactNode }) {
  const isLoggedIn = useAppSelector(selectIsLoggedIn);
  const location = useLocation();
  if (!isLoggedIn) return <Navigate to="/login" replace state={{ from: location }} />;
  return children;
}
