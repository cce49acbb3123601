import type { ReactNode } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { Spinner } from '~/shell/ui/display/Spinner';
import { useEditorAddress } from '../kit/editors/useEditorAddress';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoads } from '../kit/useScreenLoads';
import { loadActivitiesRelationships } from './activities';

/**
 * Shows an editor only once the activity's module is known, for editors that also change settings of that
 * module.
 */
export function OncePlaced({ children }: { children: ReactNode }) {
  const { customerId } = useAppSelector(selectIdentity);
  const { id } = useEditorAddress('activityId');
  const { status, error, loadAgain } = useScreenLoads(
    id ? [{ entity: 'activitiesRelationships', load: loadActivitiesRelationships(customerId, id) }] : [],
  );
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  return children;
}
