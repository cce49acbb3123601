import { Suspense } from 'react';
import { Spinner } from '~/shell/ui/display/Spinner';
import type { ActivityPlayerProps } from '../contract';
import { ACTIVITY_TYPES } from '../players';

/** Draws an activity with the player of its type. */
export function ActivityDefault(props: ActivityPlayerProps) {
  const type = ACTIVITY_TYPES[props.activity.type];
  if (!type) {
    console.warn('ActivityDefault: type not recognized', props.activity.type);
    return null;
  }
  return (
    <Suspense fallback={<Spinner />}>
      <type.Player {...props} />
    </Suspense>
  );
}
