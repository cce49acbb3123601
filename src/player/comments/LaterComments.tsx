import { Suspense, useState } from 'react';
import type { Round, RoundActivity } from '~/core/round/payload';
import { lazyScreen } from '~/shell/lazyScreen';
import { Spinner } from '~/shell/ui/Spinner';

/** Their box for mentions is as large as the player itself. */
const ActivitySideMenuComments = lazyScreen(
  () => import('./ActivitySideMenuComments'),
  'ActivitySideMenuComments',
);

interface LaterCommentsProps {
  round: Partial<Round>;
  activity: RoundActivity;
  isShown: boolean;
}

/** The comments on an activity, which load once they are shown. */
export function LaterComments({ round, activity, isShown }: LaterCommentsProps) {
  /** A comment may get through when its author looks at something else, or again at the comments. */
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
