import { useEffect, useRef } from 'react';
import { isTrue } from '~/core/legacy';
import type { RoundActivity } from '~/core/round/payload';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { classNames } from '~/shell/ui/classNames';
import type { ActivityPlayerProps } from '../contract';
import './ActivityBody.css';
import { ActivityDefault } from './ActivityDefault';
import { SwipeableView } from './SwipeableView';

interface ActivityBodyProps extends Omit<ActivityPlayerProps, 'activity'> {
  activities: RoundActivity[];
  /** number of the activity shown, from 1 */
  currentActivity: number;
  onActivityChange: (number: number) => void;
  withSavedLocation: (activity: RoundActivity) => RoundActivity;
}

/** The activity that is being played; each page starts at its top. */
export function ActivityBody(props: ActivityBodyProps) {
  const { activities, currentActivity, onActivityChange, withSavedLocation, ...player } = props;
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const body = useRef<HTMLDivElement>(null);
  const activity = activities[currentActivity - 1];

  // biome-ignore lint/correctness/useExhaustiveDependencies: another activity, another page
  useEffect(() => {
    body.current?.scrollTo(0, 0);
  }, [currentActivity]);

  return (
    <div
      ref={body}
      className={classNames(
        'Activity__main__body',
        activity?.type === 'minigame' && 'Activity__main__body--noscroll',
        isExpanded && 'Activity__main__body--expandedView',
      )}
    >
      <div className="Activity__main__body__container">
        <SwipeableView
          activeView={currentActivity}
          maxView={activities.length}
          allowNavigate={isTrue(player.round.allowNavigation)}
          onViewChanged={onActivityChange}
        >
          {activity && (
            <ActivityDefault key={activity.activityId} {...player} activity={withSavedLocation(activity)} />
          )}
        </SwipeableView>
      </div>
    </div>
  );
}
