import { type ReactNode, useState } from 'react';
import { Navigate, useLocation } from 'react-router';
import { selectIsLoggedIn } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { PageSpinner } from '../ui/display/PageSpinner';

/** Sends people without a session to the sign-in, which leads them back afterwards. */
export function PrivateRoute({ children }: { children: ReactNode }) {
  const isLoggedIn = useAppSelector(selectIsLoggedIn);
  const [wasLoggedIn] = useState(isLoggedIn);
  const location = useLocation();
  if (isLoggedIn) return children;
  // After a sign-out, the next page opens by itself. A redirect from here would lead the next person who
  // signs in to this page.
  if (wasLoggedIn) return <PageSpinner />;
  return <Navigate to="/login" replace state={{ from: location }} />;
}
