import { useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { reportError } from '~/core/errors';
import { isTrue } from '~/core/legacy';
import { setCompetitionRoundAnswer } from '~/core/round/answers';
import { selectCurrentActivities, selectCurrentRound } from '~/core/round/currentRound';
import type { Round } from '~/core/round/payload';
import { findActivity } from '~/core/round/selectors';
import { selectIdentity } from '~/core/store/auth';
import type { AppStore } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';
import type { ActivityPlayerProps } from './contract';
import { type Feedback, feedbackOf } from './feedback';

/** An answer on its way, and then what is said to it. */
interface GivenAnswer {
  activityId: string;
  feedback?: Feedback;
}

/** Seconds of the time limit used so far; 0 while no clock runs. */
const timeSpent = ({ limitTime }: Partial<Round>, timeLeft: number | null) =>
  timeLeft === null ? 0 : Number(limitTime) - timeLeft;

/**
 * Posts answers, one at a time and each once. `onAnswered` is called when an answer is safe, with the service or on
 * the device, and its feedback has been read. An answer that could not be posted stays with the learner.
 */
export function useAnswers(competitionId: string, onAnswered: (activityId: string) => void) {
  const { dispatch, getState } = useStore() as AppStore;
  const [given, setGiven] = useState<GivenAnswer>();
  const isPosting = useRef(false);

  function goOn(activityId: string) {
    setGiven(undefined);
    onAnswered(activityId);
  }

  const post: ActivityPlayerProps['onActivityCompleted'] = async (
    { activityId, isDone },
    answer = '',
    corrected = 1,
  ) => {
    const newest = () => findActivity(selectCurrentActivities(getState()), activityId);
    if (isPosting.current || !activityId || isTrue(isDone) || isTrue(newest().isDone)) return;
    isPosting.current = true;
    setGiven({ activityId });

    const round = selectCurrentRound(getState());
    const request = {
      ...selectIdentity(getState()),
      activityId,
      attemptId: round.attemptID ?? 0,
      roundId: round.roundId ?? 0,
      competitionId,
      time: timeSpent(round, selectUi(getState()).roundTimeLeft),
      corrected,
    };
    try {
      const xmlData = typeof answer === 'string' ? answer : await answer();
      await dispatch(setCompetitionRoundAnswer({ ...request, xmlData }));
      const feedback = feedbackOf(newest());
      if (feedback) setGiven({ activityId, feedback });
      else goOn(activityId);
    } catch (error) {
      // A notice has told the learner, and the answer is still there to be sent again.
      setGiven(undefined);
      reportError(`Ocorreu um erro para finalizar a atividade Error: ${error}`, { activityId });
    } finally {
      isPosting.current = false;
    }
  };

  return { given, post, dismissFeedback: () => given && goOn(given.activityId) };
}
