import { type ReactNode, useCallback, useState } from 'react';
import { useParams } from 'react-router';
import { fullScreenClassNames } from '~/core/environment/fullScreen';
import { isTrue } from '~/core/legacy';
import { isViewportMobile } from '~/core/platform';
import { setCompetitionRoundClosed } from '~/core/round/attemptRecords';
import { selectRoundPrerequisite } from '~/core/round/selectors';
import { selectCompetitionSetting, selectExpandedViewEnabled, selectInstanceSetting } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectUi, showAlert } from '~/core/store/ui';
import { classNames } from '~/shell/ui/classNames';
import { Spinner } from '~/shell/ui/Spinner';
import './Activity.css';
import { ActivityFeedbackAlert } from './ActivityFeedbackAlert';
import { ActivityMessage } from './ActivityMessage';
import { ActivityBody } from './frame/ActivityBody';
import { ActivityFooter } from './frame/ActivityFooter';
import { ActivityHeader } from './frame/ActivityHeader';
import { ActivitySideMenu } from './menu/ActivitySideMenu';
import { RoundResult } from './menu/RoundResult';
import { usePrerequisiteAlert } from './usePrerequisiteAlert';
import { useRoundData } from './useRoundData';
import { useRoundPlay } from './useRoundPlay';
import { useTrackAddress } from './useTrackAddress';

/** Plays one module for the learner, an activity at a time. Another module starts afresh. */
export function Activity() {
  const { roundId = '' } = useParams();
  return <RoundPlayer key={roundId} roundId={roundId} />;
}

function RoundPlayer({ roundId }: { roundId: string }) {
  const dispatch = useAppDispatch();
  const { competitionId = '', attemptId } = useParams();
  const { round, load } = useRoundData({ competitionId, roundId, attemptId });
  const play = useRoundPlay({ competitionId, roundId, attemptId, round });
  const { activities, current } = play;

  const identity = useAppSelector(selectIdentity);
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionRound'));
  const hasFailed = useAppSelector((state) => Boolean(selectServiceError(state, 'competitionRound').message));
  const isBlocked = useAppSelector(selectRoundPrerequisite).isDone === 'false';
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const { activityBackground, isCameraOn } = useAppSelector(selectUi);
  const fullScreen = useAppSelector((state) =>
    fullScreenClassNames({
      className: 'Activity',
      enableNewEnvironmentScreen: selectInstanceSetting(state, 'enable_new_environment_screen'),
      displayFullScreenWidth: selectCompetitionSetting(state, 'display_full_screen_width'),
      displayFullScreenHeight: selectCompetitionSetting(state, 'display_full_screen_height'),
    }),
  );
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const { goTrack } = useTrackAddress(competitionId);
  usePrerequisiteAlert(goTrack);

  const onTimesUp = useCallback(() => {
    dispatch(
      setCompetitionRoundClosed({
        ...identity,
        activityId: current?.activityId,
        attemptId: round.attemptID,
        roundId,
        competitionId,
      }),
    );
    dispatch(showAlert({ message: 'Tempo esgotado!', onDismiss: goTrack }));
  }, [dispatch, identity, current, round.attemptID, roundId, competitionId, goTrack]);

  const isLoading = isFetching && !round.roundId;
  const isEmpty = activities.length === 0;
  const hasPicture = Boolean(activityBackground) && !isCameraOn && !isViewportMobile();

  function renderMain(): ReactNode {
    if (isLoading || (!round.roundId && !hasFailed)) return <Spinner />;
    if (!round.roundId) return <ActivityMessage kind="error" onRetry={load} />;
    if (isEmpty) return <ActivityMessage kind="empty" />;
    if (isBlocked) return null;
    return (
      <ActivityBody
        round={round}
        activities={activities}
        currentActivity={play.currentNumber}
        onActivityChange={play.showActivity}
        {...play.callbacks}
      />
    );
  }

  return (
    <div className={classNames('Activity', fullScreen.trim(), isExpanded && 'Activity--expandedView')}>
      <div
        className={classNames('Activity__main bg-color-7', isCameraOn && 'Activity__main--bgtransparent')}
        style={
          hasPicture ? { background: `url(${JSON.stringify(activityBackground)}) center / cover` } : undefined
        }
      >
        {!isLoading && (
          <ActivityHeader
            key={round.roundId}
            round={round}
            competitionId={competitionId}
            isMenuOpen={isMenuOpen}
            onToggleSideMenu={() => setIsMenuOpen((before) => !before)}
            onTimesUp={onTimesUp}
          />
        )}
        {renderMain()}
        {!isLoading && !isEmpty && !isBlocked && current && (
          <ActivityFooter
            activity={current}
            round={round}
            currentActivity={play.currentNumber}
            maxActivity={activities.length}
            enableConfirm={play.canConfirm}
            isBusy={play.isPosting}
            onConfirm={play.confirm}
            nextActivityHandler={play.goNext}
            prevActivityHandler={play.goBack}
          />
        )}
      </div>
      {!isEmpty && !isBlocked && round.showScorePanel !== 'false' && (
        <ActivitySideMenu
          round={round}
          activities={activities}
          currentActivity={play.currentNumber}
          isOpen={isMenuOpen}
          onClose={() => setIsMenuOpen(false)}
          nextActivityHandlerMenu={(activity) => {
            if (isTrue(round.allowNavigation)) play.showActivity(activities.indexOf(activity) + 1);
            setIsMenuOpen(false);
          }}
        />
      )}
      {play.preview}
      {play.feedback && <ActivityFeedbackAlert feedback={play.feedback} onDismiss={play.dismissFeedback} />}
      <RoundResult
        round={round}
        activities={activities}
        isHeld={Boolean(play.feedback)}
        onContinue={goTrack}
      />
    </div>
  );
}
