import { isGone } from '../http/apiError';
import { apiRequest } from '../http/httpClients';
import { isTrue, sameId } from '../legacy';
import { nameOf, type Rejected } from '../round/answerOutcome';
import type { AttemptIds } from '../round/attemptRecords';
import { lookAtRound } from '../round/loads';
import { roundService } from '../round/roundService';
import { selectRound, selectRoundPayloadActivity } from '../round/selectors';
import type { AppThunk } from '../store/store';
import { oneByOne } from '../time/oneByOne';
import { type FormAnswer, type FormAnswerMap, formAnswerText, isAnswered, isTicked } from './answers';
import { answersAddress, type FormQuestion, loadFormQuestionsAsync, withIds } from './questionnaire';

interface FormIds extends Required<AttemptIds> {
  /** whether a time limit can end the attempt */
  isTimed?: boolean;
}

/** Requests that store a question's answer: one, or one for each choice. */
function detailsOf(question: FormQuestion, answer: FormAnswer | undefined): { url: string; data: object }[] {
  const url = `question/${question.form_question_id}`;
  switch (question.type_answer) {
    case 'dissertativa':
      return [{ url, data: { dissertative_answer: answer ?? '' } }];
    case 'escala':
      return [{ url, data: { scale_answer: isAnswered(answer) ? answer : null } }];
    default:
      return question.form_choices.map(({ form_choice_id: id, order }) => ({
        url: `${url}/choice/${id}`,
        data: { selected: isTicked(answer, id), order },
      }));
  }
}

/** What has been deleted needs no answer. */
function ignoreGone(error: unknown) {
  if (!isGone(error)) throw error;
}

/**
 * Finds out whether the learner can still hand in a questionnaire. They can't if they have done so on another
 * device, or if a newer attempt has begun, except with a time limit: answers given in time still count then.
 */
const findRejection =
  (ids: FormIds, timeout: number | undefined): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch) => {
    const { customerId, userId, competitionId, roundId, attemptId, activityId, isTimed } = ids;
    const look = lookAtRound([customerId, userId, competitionId, roundId, attemptId], timeout, roundService);
    const newest = await dispatch(look).catch(ignoreGone);
    if (!newest) return { reason: 'gone' };
    const activity = selectRoundPayloadActivity(newest, activityId);
    const name = nameOf(activity);
    const isOver = !sameId(selectRound(newest).attemptID, attemptId);
    if (isOver) return isTimed ? undefined : { reason: 'tooLate', name };
    if (!activity.activityId) return { reason: 'gone' };
    return isTrue(activity.isDone) ? { reason: 'notFirst', name } : undefined;
  };

/** Stores the answers to all questions that the learner has answered, and returns the newest questions. */
const storeDetails =
  (
    { customerId, activityId, attemptId }: FormIds,
    answers: FormAnswerMap,
    timeout: number | undefined,
  ): AppThunk<Promise<FormQuestion[]>> =>
  async (dispatch, getState) => {
    const load = loadFormQuestionsAsync(customerId, activityId, timeout);
    const questions = (await dispatch(load).catch(ignoreGone)) ?? [];
    const details = questions
      .filter(({ form_question_id: id }) => answers[id] !== undefined)
      .flatMap((question) => detailsOf(question, answers[question.form_question_id]));
    const posts = details.map(async ({ url, data }) => {
      const address = `${answersAddress(customerId, activityId, attemptId)}/${url}`;
      const { status } = await apiRequest({ url: address, method: 'post', data, timeout }, getState);
      if (status !== 201) throw new Error(`The service answered ${status}.`);
    });
    const outcomes = await Promise.allSettled(posts.map((post) => post.catch(ignoreGone)));
    const failure = outcomes.find((outcome) => outcome.status === 'rejected');
    if (failure) throw failure.reason;
    return questions;
  };

/** Stores one set of answers after the other, so that the newest are stored last. */
const inTurn = oneByOne();

/**
 * Stores a questionnaire's answers. Returns the text that hands in the questionnaire, or the reason why the
 * answers no longer count.
 */
export const storeFormAnswers = (
  ids: FormIds,
  answers: FormAnswerMap,
  timeout?: number,
): AppThunk<Promise<string | Rejected>> =>
  withIds([ids.customerId, ids.activityId, ids.attemptId], (dispatch) =>
    inTurn(async () => {
      const rejected = await dispatch(findRejection(ids, timeout));
      return rejected ?? formAnswerText(await dispatch(storeDetails(ids, answers, timeout)), answers);
    }),
  );
