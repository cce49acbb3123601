import { Suspense, useState } from 'react';
import type { Round, RoundActivity } from '~/core/round/payload';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Spinner } from '~/shell/ui/display/Spinner';

/**
 * Loads the comments' code only when needed: the field for mentioning people needs as much code as the whole
 * player.
 */
const ActivitySideMenuComments = lazyScreen(
  () => import('./ActivitySideMenuComments'),
  'ActivitySideMenuComments',
);

interface LaterCommentsProps {
  round: Partial<Round>;
  activity: RoundActivity;
  isShown: boolean;
}

/** Loads the comments on an activity when they are first shown. */
export function LaterComments({ round, activity, isShown }: LaterCommentsProps) {
  /**
   * Number of changes to the comments. The panel can't count them itself: a comment may be stored after its
   * author has closed the panel.
   */
  const [changes, setChanges] = useState(0);
  if (!isShown) return null;
  return (
    <Suspense fallback={<Spinner />}>
      <ActivitySideMenuComments
        round={round}
        activity={activity}
        changes={changes}
        onChange={() => setChanges((count) => count + 1)}
      />
    </Suspense>
  );
}
