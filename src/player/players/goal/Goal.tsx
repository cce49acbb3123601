/*
 * Shows a goal with the learner's progress beside the ranking. The component loads one record into
 * the store when it mounts, reads it back through selectors and clears it when it unmounts. Local
 * state tells only whether a load is running; whether it failed is read from the store. Rendering
 * therefore checks for a running load first, then for an error, and only then shows the goal.
 */
import { useEffect, useState } from 'react';
import { useParams } from 'react-router';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { ActivityIntroHighScoreItem } from '~/learner/track/ActivityIntroHighScoreItem';
import { ProgressRing } from '~/shell/ui/display/ProgressRing';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ActivityMessage } from '../../ActivityMessage';
import type { ActivityPlayerProps } from '../../contract';
import './Goal.css';
import { GoalLeaderboard } from './GoalLeaderboard';
import {
  clearCompetitionRoundRecurrent,
  loadCompetitionRoundRecurrent,
  selectRecurrentRound,
  selectRecurrentRoundCurrentUser,
  selectRecurrentRoundRanking,
} from './recurrentRound';

/** A goal for a period, with the learner's progress and a ranking. The service counts the progress. */
export function Goal({ round: { roundId = '' } }: ActivityPlayerProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  // Starts as true because the effect loads only after the first render, which would otherwise
  // show a goal without data.
  const [isLoading, setIsLoading] = useState(true);
  const error = useAppSelector((state) => selectServiceError(state, 'competitionRoundRecurrent'));
  const goal = useAppSelector(selectRecurrentRound);
  const learner = useAppSelector(selectRecurrentRoundCurrentUser);
  const ranking = useAppSelector(selectRecurrentRoundRanking);

  // The flag is reset only when the promise is fulfilled. The view thus relies on the load to
  // fulfil after a failed request too, and finds the failure in `error`.
  const load = () =>
    dispatch(loadCompetitionRoundRecurrent(customerId, userId, competitionId, roundId)).then(() =>
      setIsLoading(false),
    );

  // biome-ignore lint/correctness/useExhaustiveDependencies: another goal is another player
  useEffect(() => {
    // The cleanup empties the stored record, so that a goal opened later doesn't begin with the
    // figures of this one.
    load();
    return () => {
      dispatch(clearCompetitionRoundRecurrent());
    };
  }, [dispatch]);

  // Setting the flag brings the spinner back in place of the error message, which also takes the
  // retry button away while the new load runs.
  function retry() {
    setIsLoading(true);
    load();
  }

  if (isLoading) return <Spinner />;
  if (error.message !== undefined) return <ActivityMessage kind="error" error={error} onRetry={retry} />;
  // The figures may be texts or missing, so each goes through `Number(...) || 0`: `'32'` becomes
  // 32, while `undefined` becomes `NaN` and then 0. With 32 done out of 50, the label is filled
  // with `'32'` and `'50'`.
  return (
    <div className="Goal">
      <div className="Goal__question">
        <span className="text-sm">{t('vyx.activ.goal.goal')} </span>
        <h2>{goal?.name}</h2>
        <p className="text-sm">{goal?.description}</p>
      </div>
      <div className="Goal__body">
        <div className="Goal__progress">
          <div className="Goal__progress__ring">
            <ProgressRing
              score={Number(learner.score) || 0}
              progress={Number(learner.percent) || 0}
              label={fillPlaceholders(t('vyx.ui.goalprogress'), {
                done: String(Number(learner.numDone) || 0),
                goal: String(Number(learner.goal) || 0),
              })}
            />
          </div>
          <span className="Goal__progress__span">{t('vyx.activ.goal.yourprogress')}</span>
          <ActivityIntroHighScoreItem rank={learner.position} name={learner.name} thumb={learner.image} />
        </div>
        <div className="Goal__leaderboard">
          <GoalLeaderboard ranking={ranking} />
        </div>
      </div>
    </div>
  );
}
