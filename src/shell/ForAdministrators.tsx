import { type ReactNode, Suspense } from 'react';
import { useAppSelector } from '~/core/store/store';
import { selectIsAdmin } from '~/core/user/user';
import { LoadErrorBoundary } from './loading/LoadErrorBoundary';

/** Shows its children to administrators, even while they have switched off the administration. */
export function ForAdministrators({ children }: { children: ReactNode }) {
  const isAdmin = useAppSelector(selectIsAdmin);
  return (
    isAdmin && (
      <LoadErrorBoundary visit="" instead={null}>
        <Suspense fallback={null}>{children}</Suspense>
      </LoadErrorBoundary>
    )
  );
}
