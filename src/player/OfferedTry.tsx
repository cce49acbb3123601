import { Suspense, useState } from 'react';
import { useSearchParams } from 'react-router';
import { selectCurrentChallenge, selectCurrentRound } from '~/core/round/currentRound';
import { goTrack } from '~/core/round/leaveRound';
import { selectTopRoundRanking } from '~/core/round/selectors';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { lazyScreen } from '~/shell/lazyScreen';
import { Spinner } from '~/shell/ui/display/Spinner';

const ActivityIntro = lazyScreen(() => import('~/learner/track/ActivityIntro'), 'ActivityIntro');

interface OfferedTryProps {
  competitionId: string;
  onBegin: () => Promise<void>;
}

/** Introduces an attempt that the learner has not asked for. Only a press of the button begins it. */
export function OfferedTry({ competitionId, onBegin }: OfferedTryProps) {
  const dispatch = useAppDispatch();
  const round = useAppSelector(selectCurrentRound);
  const challenge = useAppSelector(selectCurrentChallenge);
  const topRoundRanking = useAppSelector(selectTopRoundRanking);
  const [isBeginning, setIsBeginning] = useState(false);
  // The offer waits until the learner has closed the alert about the last attempt's end.
  const isTold = useAppSelector((state) => state.ui.alert !== null);
  // The offer is hidden while an administrator edits the module: both its buttons change the address, which
  // would close the editor.
  const isAdministered = useAppSelector(selectIsEditorModeEnabled);
  const isEdited = useSearchParams()[0].has('editor') && isAdministered;

  if (isTold || isEdited) return null;
  if (isBeginning) return <Spinner />;
  return (
    <Suspense fallback={<Spinner />}>
      <ActivityIntro
        {...{ round, challenge, topRoundRanking }}
        onDismiss={() => dispatch(goTrack(competitionId))}
        onConfirm={() => {
          setIsBeginning(true);
          onBegin().finally(() => setIsBeginning(false));
        }}
      />
    </Suspense>
  );
}
