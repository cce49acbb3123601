import { Suspense } from 'react';
import { useLocation } from 'react-router';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { LoadErrorBoundary } from './loading/LoadErrorBoundary';
import { lazyScreen } from './loading/lazyScreen';
import { useEditorBarPosition } from './theme/useEditorBarPosition';

// The import goes through `adminParts`, so that visitors don't download the names of the administration's
// files.
const EditorNavbar = lazyScreen(() => import('./adminParts'), 'EditorNavbar', { isOptional: true });

/** The administration's bar and screens, for administrators who have switched them on. */
export function AdminArea() {
  const hasBar = useEditorBarPosition() !== undefined;
  const { userId } = useAppSelector(selectIdentity);
  const { key } = useLocation();
  if (!hasBar) return null;
  return (
    <LoadErrorBoundary visit={key} instead={null}>
      <Suspense fallback={null}>
        <EditorNavbar key={userId} />
      </Suspense>
    </LoadErrorBoundary>
  );
}
