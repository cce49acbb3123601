import { Suspense, useMemo, useState } from 'react';
import { Spinner } from '~/shell/ui/Spinner';
import type { ActivityPlayerProps } from '../contract';
import { ACTIVITY_TYPES } from '../players';

interface ActivityDefaultProps extends ActivityPlayerProps {
  /** the state that the activity's player saved last in this visit */
  savedLocation?: string;
}

/** The player of an activity's type. */
export function ActivityDefault({ savedLocation, ...props }: ActivityDefaultProps) {
  // Players take up their state once, when they appear; what they save afterwards must not move them.
  const [location] = useState(savedLocation ?? props.activity.location);
  const activity = useMemo(() => ({ ...props.activity, location }), [props.activity, location]);

  const type = ACTIVITY_TYPES[activity.type];
  if (!type) {
    console.warn('ActivityDefault: type not recognized', activity.type);
    return null;
  }
  return (
    <Suspense fallback={<Spinner />}>
      <type.Player {...props} activity={activity} />
    </Suspense>
  );
}
