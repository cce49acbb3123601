/*
 * Lays out the activity on screen: an `ActivityDefault` inside a `SwipeableView`, within a group
 * named after the position and the question. The page number comes from the parent. A swipe only
 * reports the wanted number through `onActivityChange`, and the page turns when the new
 * `currentActivity` comes back down as a prop. The player is keyed by `activityId`, so no state of
 * one activity's player carries over to the next.
 */
import { type RefObject, useEffect, useRef } from 'react';
import { useParams } from 'react-router';
import { isTrue } from '~/core/legacy';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { useReachableScroller } from '~/shell/ui/behaviour/useReachableScroller';
import { classNames } from '~/shell/ui/display/classNames';
import { ACTIVITY_TYPES } from '../activityPlayers';
import type { ActivityPlayerProps } from '../contract';
import './ActivityBody.css';
import { ActivityDefault } from './ActivityDefault';
import { statementText } from './Statement';
import { SwipeableView } from './SwipeableView';

interface ActivityBodyProps extends ActivityPlayerProps {
  /** Counts from 1. */
  currentActivity: number;
  maxActivity: number;
  onActivityChange: (number: number) => void;
}

export function ActivityBody(props: ActivityBodyProps) {
  // `player` keeps what belongs to `ActivityPlayerProps`, and is passed on whole to
  // `ActivityDefault`.
  const { currentActivity, maxActivity, onActivityChange, ...player } = props;
  const t = useTranslate();
  const { competitionId, attemptId } = useParams();
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const body = useRef<HTMLDivElement>(null);
  useReachableScroller(body);
  const position = fillPlaceholders(t('vyx.ui.activityposition'), { cur: currentActivity, max: maxActivity });
  useStartOfPage(body, currentActivity);

  return (
    // biome-ignore lint/a11y/useSemanticElements: a field set is for the fields of one question
    <div
      ref={body}
      role="group"
      aria-label={`${position}: ${statementText(player.activity)}`}
      className={classNames(
        'Activity__main__body',
        ACTIVITY_TYPES[player.activity.type]?.fillsFrame && 'Activity__main__body--noscroll',
        isExpanded && 'Activity__main__body--expandedView',
      )}
    >
      <EditorShortcut
        place="activity"
        facts={{
          competitionId,
          attemptId,
          roundId: player.round.roundId,
          activityId: player.activity.activityId,
          activityTypeId: player.activity.type,
          order: currentActivity + 1,
        }}
      />
      <div className="Activity__main__body__container">
        <SwipeableView
          activeView={currentActivity}
          maxView={maxActivity}
          allowNavigate={isTrue(player.round.allowNavigation)}
          onViewChanged={onActivityChange}
        >
          <ActivityDefault key={player.activity.activityId} {...player} />
        </SwipeableView>
      </div>
    </div>
  );
}

/**
 * Scrolls to the start of a new activity and focuses it. If the learner turned the page with the footer's
 * arrow buttons, the focus stays on them.
 */
function useStartOfPage(body: RefObject<HTMLDivElement | null>, page: number) {
  // Starts with the page shown first, so the effect does nothing when the body mounts and focus
  // isn't taken on arrival.
  const shownPage = useRef(page);
  useEffect(() => {
    // Without this check, a run of the effect without a page change would throw the learner back
    // to the top.
    if (shownPage.current === page) return;
    shownPage.current = page;
    // The second `?.` skips scrolling where elements have no `scrollTo`, as in some test
    // environments.
    body.current?.scrollTo?.(0, 0);
    const isBrowsing = document.activeElement?.matches('.Activity__main__footer .IconClickable');
    // `preventScroll` keeps the browser from moving the page again after the scroll to the start.
    if (!isBrowsing) body.current?.focus({ preventScroll: true });
  }, [body, page]);
}
