/*
 * Puts one round on the screen, from loading it to showing its result. `Activity` reads the round
 * id from the route, `RoundPlayer` shows an offered try when the loading hook returns one, and
 * otherwise `RoundInPlay` draws the play screen. There, `useRoundPlay` supplies the round, its
 * activities and the answer state, and `useRoundEnd` can withhold the current activity. The
 * resulting `current` decides whether the body, footer, side menu and comments have something to
 * work on. Activity numbers count from 1 and are shared by the body, footer and menu, which all
 * move through `showActivity`.
 */
import { Suspense, useState } from 'react';
import { useParams } from 'react-router';
import { isRoundCertificateDue } from '~/core/certificates/roundCertificates';
import { isGone } from '~/core/http/apiError';
import { closeRound, goTrack } from '~/core/round/leaveRound';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useFullScreenClasses } from '~/learner/layout/useFullScreenClasses';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { uploadsOver } from '~/shell/ui/inputs/uploads';
import './Activity.css';
import { ActivityFeedbackAlert } from './ActivityFeedbackAlert';
import { ActivityMessage } from './ActivityMessage';
import { ClosedRound } from './ClosedRound';
import { CommentsBelow, useHasCommentsBelow } from './comments/CommentsBelow';
import { ActivityBody } from './frame/ActivityBody';
import { ActivityFooter } from './frame/ActivityFooter';
import { ActivityHeader } from './frame/ActivityHeader';
import { ActivitySideMenu } from './menu/ActivitySideMenu';
import { RoundResult } from './menu/RoundResult';
import { OfferedTry } from './OfferedTry';
import { useBackground } from './useBackground';
import { usePrerequisiteAlert } from './usePrerequisiteAlert';
import { useRoundData } from './useRoundData';
import { useRoundEnd } from './useRoundEnd';
import { useRoundPlay } from './useRoundPlay';

/** The code of these buttons loads separately, because few modules give a certificate. */
const RoundLinkedinButtons = lazyScreen(() => import('./menu/RoundLinkedinButtons'), 'RoundLinkedinButtons', {
  isOptional: true,
});

/** Plays one module, an activity at a time. React's `key` makes another module start with a fresh state. */
export function Activity() {
  const { roundId = '' } = useParams();
  return <RoundPlayer key={roundId} roundId={roundId} />;
}

function RoundPlayer({ roundId }: { roundId: string }) {
  // `attemptId` has no default, so it stays undefined on a route without that part.
  const { competitionId = '', attemptId } = useParams();
  // `offered` is split off here; the rest, with `isLoading` and `retry`, goes on to `RoundInPlay`
  // as props.
  const { offered, ...load } = useRoundData({ competitionId, roundId, attemptId });
  if (offered) {
    // A missing `attemptId` gives NaN, and NaN > 0 is false, so it counts as a first try just as
    // "0" does; "2" gives true.
    const isAfterAnother = Number(attemptId) > 0;
    // `RoundInPlay` isn't mounted while a try is on offer, so its hooks and its menu state start
    // only after this screen is gone.
    return <OfferedTry {...{ competitionId, isAfterAnother }} onBegin={offered.begin} />;
  }
  return <RoundInPlay {...{ competitionId, roundId, ...load }} />;
}

interface RoundInPlayProps {
  competitionId: string;
  roundId: string;
  isLoading: boolean;
  retry: () => void;
}

/**
 * The hooks run on each render, before any decision about what to show, so the cases for loading,
 * errors and closed rounds belong in `renderActivities` and not in an early return above a hook.
 */
function RoundInPlay({ competitionId, roundId, isLoading, retry }: RoundInPlayProps) {
  const dispatch = useAppDispatch();
  const play = useRoundPlay(competitionId, roundId);
  const error = useAppSelector((state) => selectServiceError(state, 'competitionRound'));
  const leave = () => dispatch(goTrack(competitionId));
  const { round, activities, currentNumber, showActivity } = play;
  // Needs `play` first, for the round and for `isPosting`. A load that runs while an answer is
  // being posted is passed on as not loading.
  const end = useRoundEnd(competitionId, roundId, round, isLoading && !play.isPosting);
  // Clearing `current` here takes away the footer, menu and comments in one step, while
  // `play.current` keeps its value for when the end state passes.
  const current = end.isAsking || end.isClosed ? undefined : play.current;
  const t = useTranslate();
  // Blocking empties only the body: `current` stays set, so the footer and menu can still be
  // drawn.
  const isBlocked = usePrerequisiteAlert(round, competitionId);

  // Alerts about the time limit or about leaving come before an answer's feedback and the module's result.
  const isAsked = useAppSelector((state) => state.ui.alert !== null);
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const fullScreenOf = useFullScreenClasses();
  const background = useBackground();
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const hasCommentsBelow = useHasCommentsBelow();
  // The flag is compared with the text 'false', so a round without this setting still gets the
  // menu.
  const hasMenu = current !== undefined && round.showScorePanel !== 'false';

  // The order matters. The first three cases apply only while no round is loaded, so a later
  // failed load doesn't replace an activity already on screen. Asking and closed must come before
  // the `!current` check, because both also leave `current` undefined and would otherwise show
  // `ClosedRound`.
  function renderActivities() {
    // Loading is tested before the error, so an error still in the store doesn't hide the spinner
    // during a new load.
    if (!round.roundId && isLoading) return <Spinner />;
    if (!round.roundId && isGone(error)) return <ActivityMessage kind="gone" onBack={leave} />;
    // Also reached when loading has ended with neither a round nor an error.
    if (!round.roundId) return <ActivityMessage kind="error" error={error} onRetry={retry} />;
    if (end.isAsking) return <Spinner />;
    if (end.isClosed) {
      return <ActivityMessage kind="closed" text={t('vyx.track.cantseemissioncompleted')} onBack={leave} />;
    }
    if (!current) return <ClosedRound {...{ competitionId, roundId }} onBack={leave} />;
    if (isBlocked) return <div className="Activity__main__body" />;
    // The explicit props come after the spread and win over equal names in `playerProps`. A
    // reopened activity replaces the current one in the body only; the footer and comments still
    // receive `current`.
    return (
      <ActivityBody
        {...play.playerProps}
        round={round}
        activity={play.reopened ?? current}
        currentActivity={currentNumber}
        maxActivity={activities.length}
        onActivityChange={showActivity}
      />
    );
  }

  // The header waits for a round or for the end of loading, so it also stands above a load error.
  // `RoundResult` is mounted in every state and is told to hold while `play.isHeld` is true or
  // another alert is open; answer feedback waits for that alert too. When time runs out with no
  // current activity, `closeRound` receives undefined as the activity id.
  return (
    <div
      className={classNames(
        'Activity',
        fullScreenOf('Activity'),
        isExpanded && 'Activity--expandedView',
        play.hasUnsent && 'Activity--unsent',
      )}
    >
      <div
        className={classNames(
          'Activity__main',
          fullScreenOf('Activity__main'),
          'bg-color-7',
          background.className,
        )}
        style={background.style}
      >
        {(round.roundId || !isLoading) && (
          <ActivityHeader
            round={round}
            competitionId={competitionId}
            hasMenu={hasMenu}
            isMenuOpen={isMenuOpen}
            onToggleSideMenu={() => setIsMenuOpen(!isMenuOpen)}
            onTimesUp={() =>
              dispatch(closeRound(competitionId, current?.activityId, uploadsOver(`${round.attemptID}_`)))
            }
          />
        )}
        {isRoundCertificateDue(round) && round.roundId && round.enableLinkedinButton !== 'false' && (
          <Suspense fallback={null}>
            <RoundLinkedinButtons round={round} />
          </Suspense>
        )}
        {renderActivities()}
        {current && (
          <ActivityFooter
            activity={current}
            round={round}
            currentActivity={currentNumber}
            maxActivity={activities.length}
            enableConfirm={play.canConfirm}
            isPosting={play.isPosting}
            isHeld={play.isHeld}
            onConfirm={play.confirm}
            onActivityChange={showActivity}
          />
        )}
        {hasCommentsBelow && current && current.comment !== 'false' && (
          <CommentsBelow round={round} activity={current} />
        )}
      </div>
      {hasMenu && (
        <ActivitySideMenu
          round={round}
          activities={activities}
          currentActivity={currentNumber}
          isOpen={isMenuOpen}
          onClose={() => setIsMenuOpen(false)}
          nextActivityHandlerMenu={(activity) => {
            // The index counts from 0 and `showActivity` from 1: the third activity has index 2
            // and becomes 3. `indexOf` compares by identity, so the menu must hand back an object
            // from this same array; a copy would give 0.
            showActivity(activities.indexOf(activity) + 1);
            setIsMenuOpen(false);
          }}
        />
      )}
      {play.feedback && !isAsked && (
        <ActivityFeedbackAlert feedback={play.feedback} onDismiss={play.dismissFeedback} />
      )}
      <RoundResult
        {...{ competitionId, round, activities }}
        isJustDone={end.isJustDone}
        isHeld={play.isHeld || isAsked}
      />
    </div>
  );
}
