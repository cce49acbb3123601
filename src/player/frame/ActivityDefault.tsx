import { Suspense, useEffect, useState } from 'react';
import { noteOpen } from '~/core/round/savedLocations';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ACTIVITY_TYPES } from '../activityPlayers';
import type { ActivityPlayerProps } from '../contract';

/**
 * Shows an activity with the component for its type. The activity restarts if the learner has continued on
 * another device or in another tab.
 */
export function ActivityDefault(props: ActivityPlayerProps) {
  const [visit, setVisit] = useState(1);
  const save: ActivityPlayerProps['onActivitySaveLocation'] = async (...state) => {
    const isOutdated = await props.onActivitySaveLocation(...state);
    if (isOutdated) setVisit(visit + 1);
    return isOutdated;
  };
  const { activityId } = props.activity;
  const { attemptID: attemptId = 0 } = props.round;
  useEffect(() => noteOpen({ attemptId, activityId }), [attemptId, activityId]);

  const type = ACTIVITY_TYPES[props.activity.type];
  if (!type) {
    console.warn('ActivityDefault: type not recognized', props.activity.type);
    return null;
  }
  return (
    <Suspense fallback={<Spinner />}>
      <type.Player key={visit} {...props} onActivitySaveLocation={save} />
    </Suspense>
  );
}
