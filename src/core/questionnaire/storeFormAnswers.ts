import { pickBy } from 'es-toolkit';
import { isGone } from '../http/apiError';
import { apiRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { typedIn } from '../round/answerDrafts';
import type { Rejected } from '../round/answerOutcome';
import { type AnswerIds, findRejection } from '../round/findRejection';
import { roundService } from '../round/roundService';
import type { AppThunk } from '../store/store';
import { oneByOne } from '../time/oneByOne';
import { type FormAnswer, type FormAnswerMap, formAnswerText, isAnswered, isTicked } from './answers';
import { answersAddress, type FormQuestion, loadFormQuestionsAsync, withIds } from './questionnaire';

/** The result of storing a questionnaire's answers. */
interface Stored {
  /** text that hands in the questionnaire */
  text: string;
  /** texts that the learner has typed for questions that were deleted */
  lost: string;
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

/** Ignores a failure if the record was deleted, because nothing can be stored there. */
function ignoreGone(error: unknown) {
  if (!isGone(error)) throw error;
}

/** Stores the answers to all questions that the learner has answered, and returns the newest questions. */
const storeDetails =
  (
    { customerId, activityId, attemptId }: AnswerIds,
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
      if (status !== 201) throw new Error(`The service returned ${status} for an answer.`);
    });
    const outcomes = await Promise.allSettled(posts.map((post) => post.catch(ignoreGone)));
    const failure = outcomes.find((outcome) => outcome.status === 'rejected');
    if (failure) throw failure.reason;
    return questions;
  };

/** Stores one set of answers after the other, so that the newest are stored last. */
const inTurn = oneByOne();

/** Stores a questionnaire's answers, unless they no longer count. */
export const storeFormAnswers = (
  ids: AnswerIds,
  answers: FormAnswerMap,
  timeout?: number,
): AppThunk<Promise<Stored | Rejected>> =>
  withIds([ids.customerId, ids.activityId, ids.attemptId], (dispatch) =>
    inTurn(async () => {
      const rejected = await dispatch(findRejection(ids, timeout, roundService));
      if (rejected) return rejected;
      const questions = await dispatch(storeDetails(ids, answers, timeout));
      const isLost = (id: string) => !questions.some((question) => sameId(question.form_question_id, id));
      const lost = typedIn(pickBy(answers, (_, id) => isLost(String(id))));
      return { text: formAnswerText(questions, answers), lost };
    }),
  );
