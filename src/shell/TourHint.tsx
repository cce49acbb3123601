import { type ComponentProps, Suspense } from 'react';
import { useAppSelector } from '~/core/store/store';
import { selectIsAdmin } from '~/core/user/user';
import { AlertOnboarding } from './adminParts';
import { LoadErrorBoundary } from './loading/LoadErrorBoundary';

/**
 * Highlights a link for administrators if the guided tour has not yet explained the page to which the link
 * leads.
 */
export function TourHint(props: ComponentProps<typeof AlertOnboarding>) {
  const isAdmin = useAppSelector(selectIsAdmin);
  if (!isAdmin) return props.children;
  return (
    <LoadErrorBoundary visit="" instead={props.children}>
      <Suspense fallback={props.children}>
        <AlertOnboarding {...props} />
      </Suspense>
    </LoadErrorBoundary>
  );
}
