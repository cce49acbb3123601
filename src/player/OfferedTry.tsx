import { Suspense, useState } from 'react';
import { useSearchParams } from 'react-router';
import { selectCurrentChallenge, selectCurrentRound } from '~/core/round/currentRound';
import { goTrack } from '~/core/round/leaveRound';
import { selectTopRoundRanking } from '~/core/round/selectors';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Spinner } from '~/shell/ui/display/Spinner';

const ActivityIntro = lazyScreen(() => import('~/learner/track/ActivityIntro'), 'ActivityIntro');

interface OfferedTryProps {
  competitionId: string;
  /** whether the address names an earlier attempt, which has ended */
  isAfterAnother: boolean;
  onBegin: () => Promise<void>;
}

/**
 * Introduces a new attempt at a module before it starts. Opening the module's address must not start an
 * attempt; only the button does.
 */
export function OfferedTry({ competitionId, isAfterAnother, onBegin }: OfferedTryProps) {
  const dispatch = useAppDispatch();
  const round = useAppSelector(selectCurrentRound);
  const challenge = useAppSelector(selectCurrentChallenge);
  const topRoundRanking = useAppSelector(selectTopRoundRanking);
  const [isBeginning, setIsBeginning] = useState(false);
  // If an alert tells that the last attempt has ended, the new attempt is offered only after the learner has
  // closed the alert.
  const isTold = useAppSelector((state) => state.ui.alert !== null);
  // Hides the offer while an administrator edits the module, because both of its buttons change the address,
  // which would close the editor.
  const isAdministered = useAppSelector(selectIsEditorModeEnabled);
  const isEdited = useSearchParams()[0].has('editor') && isAdministered;

  if (isTold || isEdited) return null;
  if (isBeginning) return <Spinner />;
  return (
    <Suspense fallback={<Spinner />}>
      <ActivityIntro
        {...{ round, challenge, topRoundRanking, isAfterAnother }}
        onDismiss={() => dispatch(goTrack(competitionId, { replace: true }))}
        onConfirm={() => {
          setIsBeginning(true);
          onBegin().finally(() => setIsBeginning(false));
        }}
      />
    </Suspense>
  );
}
