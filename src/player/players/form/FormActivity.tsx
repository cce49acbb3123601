import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { useParams } from 'react-router';
import { isTrue } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { typedIn } from '~/core/round/answerDrafts';
import { tellNotFirst } from '~/core/round/answerOutcome';
import { refreshRound } from '~/core/round/loads';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ActivityMessage } from '../../ActivityMessage';
import type { ActivityPlayerProps } from '../../contract';
import { ActivityImage } from '../../frame/ActivityImage';
import { Statement } from '../../frame/Statement';
import '../question.css';
import { useEntered } from '../useEntered';
import { type FormAnswerMap, formAnswerText } from './answers';
import { goToQuestion } from './FormQuestionBox';
import { FormQuestions, inOrder, isMissing } from './FormQuestions';
import { loadFormQuestionsAsync } from './questionnaire';
import { selectStoredAnswers } from './storedAnswers';
import { storeFormAnswers } from './storeFormAnswers';
import { useFormData } from './useFormData';

const NONE: FormAnswerMap = {};

interface QuestionnaireProps extends ActivityPlayerProps {
  /** Called when the learner turns out to have completed the questionnaire on another device. */
  onAnswered: () => void;
}

/**
 * A questionnaire. If the learner has completed it on another device in the meantime, it restarts and shows
 * the stored answers.
 */
export function FormActivity(props: ActivityPlayerProps) {
  const [visit, setVisit] = useState(1);
  return <Questionnaire key={visit} {...props} onAnswered={() => setVisit(visit + 1)} />;
}

function Questionnaire({ onAnswered, ...props }: QuestionnaireProps) {
  const { activity, round, onActivityAnswerChange, onActivityCompleted, confirmRef } = props;
  const { activityId } = activity;
  const attemptId = round.attemptID ?? 0;
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { competitionId = '' } = useParams();
  const ids = { customerId, userId, activityId, attemptId, roundId: round.roundId ?? 0, competitionId };
  const isDone = isTrue(activity.isDone);
  const [wasDone] = useState(isDone);
  const { questions, isLoading, error, retry } = useFormData(activityId, attemptId, wasDone);

  const storedAnswers = useAppSelector(selectStoredAnswers);
  const isReady = !isLoading && !error;
  const [ownAnswers = NONE, setOwnAnswers] = useEntered<FormAnswerMap>(props, () =>
    isReady ? '' : undefined,
  );
  /** Answers at the last press of the confirm button. Later changes are not part of them. */
  const [confirmedAnswers, setConfirmedAnswers] = useState<FormAnswerMap>();
  const givenAnswers = (isDone && confirmedAnswers) || ownAnswers;
  const answers = wasDone ? storedAnswers : givenAnswers;
  // Ids of questions whose answers the service may have. If the learner removes such an answer, the service
  // must remove it, too.
  const sentQuestions = useRef(new Set(Object.keys(ownAnswers).map(Number)));

  const tellReady = useEffectEvent(() => onActivityAnswerChange(activity, ''));
  useEffect(() => {
    if (isReady) tellReady();
  }, [isReady]);

  /**
   * Stores the given answers even if required ones are missing. Only complete answers complete the activity.
   */
  function confirm() {
    const missing = inOrder(questions).find((question) => isMissing(question, answers));
    setConfirmedAnswers(answers);
    if (missing) goToQuestion(missing);
    onActivityCompleted(activity, async () => {
      const outcome = await dispatch(storeFormAnswers(ids, questions, answers, sentQuestions.current));
      if (outcome === 'answered') {
        await dispatch(refreshRound(competitionId)).catch(logFailure);
        onAnswered();
        dispatch(tellNotFirst(activity, typedIn(answers)));
        throw new Error('The questionnaire is done already.');
      }
      if (missing) throw new Error('Not all required questions have been answered.');
      const marked =
        outcome === 'stored' ? await dispatch(loadFormQuestionsAsync(customerId, activityId)) : questions;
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
        showMissing={confirmedAnswers !== undefined && !isDone}
        onChange={(id, answer) => setOwnAnswers({ ...ownAnswers, [id]: answer })}
      />
    </div>
  );
}
