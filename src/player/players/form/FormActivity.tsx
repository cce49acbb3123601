import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { useParams } from 'react-router';
import { isTrue } from '~/core/legacy';
import type { FormAnswerMap } from '~/core/questionnaire/answers';
import { findOfflineAnswer } from '~/core/round/offlineAnswers';
import { isOver } from '~/core/round/selectors';
import { hasTimer } from '~/core/round/timeLimit';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ActivityMessage } from '../../ActivityMessage';
import type { ActivityPlayerProps } from '../../contract';
import { ActivityImage } from '../../frame/ActivityImage';
import { Statement } from '../../frame/Statement';
import '../question.css';
import { useEntered } from '../useEntered';
import { goToQuestion } from './FormQuestionBox';
import { FormQuestions, inOrder, isMissing } from './FormQuestions';
import { storeIncomplete } from './storeIncomplete';
import { useFormData } from './useFormData';

const NONE: FormAnswerMap = {};

/** A questionnaire. Once it is done, the learner sees the answers that the service has stored. */
export function FormActivity(props: ActivityPlayerProps) {
  const { activity, round, onActivityAnswerChange, onActivityCompleted, confirmRef } = props;
  const { activityId } = activity;
  const dispatch = useAppDispatch();
  const identity = useAppSelector(selectIdentity);
  const { competitionId = '' } = useParams();
  const ids = {
    ...identity,
    competitionId,
    roundId: round.roundId ?? 0,
    attemptId: round.attemptID ?? 0,
    activityId,
    isTimed: hasTimer(round),
  };
  const isDone = isTrue(activity.isDone);
  /** Answers that the device keeps until the service has them. */
  const waiting = isDone ? findOfflineAnswer(ids)?.entries : undefined;
  const { questions, stored, isLoading, error, retry } = useFormData(
    activityId,
    ids.attemptId,
    isDone && !waiting,
  );

  const isReady = !isLoading && !error;
  const [entered = NONE, enter] = useEntered<FormAnswerMap>(props, () => (isReady ? '' : undefined));
  const [isConfirmed, setIsConfirmed] = useState(false);
  const answers = waiting ?? stored ?? entered;

  const tellReady = useEffectEvent(() => onActivityAnswerChange(activity, ''));
  useEffect(() => {
    if (isReady) tellReady();
  }, [isReady]);

  /**
   * Stores the given answers even if required ones are missing. Only complete answers complete the
   * activity.
   */
  function confirm() {
    const missing = inOrder(questions).find((question) => isMissing(question, answers));
    setIsConfirmed(true);
    if (!missing) return onActivityCompleted(activity, answers);
    goToQuestion(missing);
    dispatch(storeIncomplete(ids, answers));
  }
  useImperativeHandle(confirmRef, () => confirm);

  if (isLoading) return <Spinner />;
  if (error) return <ActivityMessage kind="error" error={error} onRetry={retry} />;
  return (
    <div className="FormActivity">
      {/* biome-ignore lint/a11y/useSemanticElements: a statement may have paragraphs, which no heading may hold */}
      <div className="Form__question" role="heading" aria-level={2}>
        <Statement activity={activity} />
      </div>
      <ActivityImage activity={activity} />
      <FormQuestions
        questions={questions}
        answers={answers}
        isClosed={isOver(activity, round)}
        showMissing={isConfirmed && !isDone}
        // An empty text makes the service remove an answer that it has stored before.
        onChange={(id, answer) => enter({ ...entered, [id]: answer ?? '' })}
      />
    </div>
  );
}
