import { type ReactNode, useState } from 'react';
import { Navigate, useLocation } from 'react-router';
import { selectIsLoggedIn } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { PageSpinner } from './ui/display/PageSpinner';

/** Shows a screen to people with a session; others sign in first and are brought back. */
export function PrivateRoute({ children }: { children: ReactNode }) {
  const isLoggedIn = useAppSelector(selectIsLoggedIn);
  const [wasLoggedIn] = useState(isLoggedIn);
  const location = useLocation();
  if (isLoggedIn) return children;
  // The code that ended the session leads on from here. The next person is not led to this page.
  if (wasLoggedIn) return <PageSpinner />;
  return <Navigate to="/login" replace state={{ from: location }} />;
}
