import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { isTrue } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { Spinner } from '~/shell/ui/Spinner';
import { ActivityMessage } from '../../ActivityMessage';
import type { ActivityPlayerProps } from '../../contract';
import { ActivityImage } from '../../frame/ActivityImage';
import { Statement } from '../../frame/Statement';
import '../question.css';
import { type FormAnswerMap, formAnswerText } from './answers';
import { goToQuestion } from './FormQuestionBox';
import { FormQuestions, inOrder, isMissing } from './FormQuestions';
import { forgetKeptAnswers, keepAnswers, readKeptAnswers } from './keptAnswers';
import { loadFormQuestionsAsync } from './questionnaire';
import { selectStoredAnswers } from './storedAnswers';
import { storeFormAnswers } from './storeFormAnswers';
import { useFormData } from './useFormData';

/** A questionnaire: questions of several kinds, confirmed together. */
export function FormActivity({ activity, round, ...props }: ActivityPlayerProps) {
  const { onActivityAnswerChange, onActivityCompleted, confirmRef } = props;
  const { activityId } = activity;
  const attemptId = round.attemptID ?? 0;
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const ids = { customerId, userId, activityId, attemptId };
  const isDone = isTrue(activity.isDone);
  const [wasDone] = useState(isDone);
  const { questions, isLoading, error, retry } = useFormData(activityId, attemptId, wasDone);

  const storedAnswers = useAppSelector(selectStoredAnswers);
  const [keptAnswers] = useState(() => readKeptAnswers(ids));
  const [ownAnswers, setOwnAnswers] = useState(keptAnswers);
  /** as the learner confirmed them last; what changed while they were on their way is no part of them */
  const [confirmedAnswers, setConfirmedAnswers] = useState<FormAnswerMap>();
  const givenAnswers = (isDone && confirmedAnswers) || ownAnswers;
  const answers = wasDone ? storedAnswers : givenAnswers;
  const sentQuestions = useRef(new Set(Object.keys(keptAnswers).map(Number)));

  // From the first try to send them on, they outlast a failure, also behind a learner who has left.
  const isUnsent = confirmedAnswers !== undefined && !isDone;
  const keep = useEffectEvent(() => keepAnswers(ids, ownAnswers));
  // biome-ignore lint/correctness/useExhaustiveDependencies: every change is kept
  useEffect(() => {
    if (isUnsent) keep();
  }, [isUnsent, ownAnswers]);

  const isReady = !isLoading && !error;
  const tellReady = useEffectEvent(() => onActivityAnswerChange(activity, ''));
  useEffect(() => {
    if (isReady) tellReady();
  }, [isReady]);

  /** What is answered is stored even while something is missing; complete is the activity only with all of it. */
  function confirm() {
    const missing = inOrder(questions).find((question) => isMissing(question, answers));
    setConfirmedAnswers(answers);
    if (missing) goToQuestion(missing);
    onActivityCompleted(activity, async () => {
      const isThere = await dispatch(storeFormAnswers(ids, questions, answers, sentQuestions.current));
      if (missing) throw new Error('Not all required questions have been answered.');
      const marked = isThere ? await dispatch(loadFormQuestionsAsync(customerId, activityId)) : questions;
      forgetKeptAnswers(ids);
      return formAnswerText(marked, answers);
    });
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
        isDone={isDone}
        showMissing={isUnsent}
        onChange={(id, answer) => setOwnAnswers((before) => ({ ...before, [id]: answer }))}
      />
    </div>
  );
}
