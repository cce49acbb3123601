import { partition } from 'es-toolkit';
import { failedResponseOf, isGone } from '~/core/http/apiError';
import { apiRequest } from '~/core/http/httpClients';
import { addNotificationError } from '~/core/notifications/notices';
import type { AttemptIds } from '~/core/round/attemptRecords';
import { isAnsweredByNow } from '~/core/round/loads';
import { signInAgain } from '~/core/session/signInAgain';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { type FormAnswer, type FormAnswerMap, isAnswered, isTicked } from './answers';
import { type FormQuestion, withIds } from './questionnaire';
import { answersAddress } from './storedAnswers';

/** Requests that store a question's answer: one, or one for each choice. */
function detailsOf(question: FormQuestion, answer: FormAnswer | undefined): { url: string; data: object }[] {
  const url = `question/${question.form_question_id}`;
  switch (question.type_answer) {
    case 'dissertativa':
      return [{ url, data: { dissertative_answer: answer ?? '' } }];
    case 'escala':
      return [{ url, data: { scale_answer: answer ?? null } }];
    default:
      return question.form_choices.map(({ form_choice_id: id, order }) => ({
        url: `${url}/choice/${id}`,
        data: { selected: isTicked(answer, id), order },
      }));
  }
}

/**
 * Tells that answers are not stored yet, and opens the sign-in form if the session has ended. The answers
 * stay on the page.
 */
const rejectUnstored =
  (failures: unknown[]): AppThunk<Promise<never>> =>
  async (dispatch) => {
    if (failures.some((error) => failedResponseOf(error).status === 401)) dispatch(signInAgain());
    else dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.formnotsaved'))));
    throw new Error('The service did not take every answer.');
  };

/**
 * Stores every answer, and rejects if one was refused. Resolves with 'answered' if another device has
 * completed the questionnaire, with 'gone' if questions were deleted.
 */
export const storeFormAnswers = (
  ids: Required<AttemptIds>,
  questions: FormQuestion[],
  answers: FormAnswerMap,
  /**
   * Ids of questions whose answers were sent. If the learner removes one of these answers, the service must
   * remove it, too.
   */
  sent: Set<number>,
): AppThunk<Promise<'stored' | 'answered' | 'gone'>> =>
  withIds([ids.customerId, ids.activityId, ids.attemptId], async (dispatch, getState) => {
    const isDone = await dispatch(isAnsweredByNow(ids)).catch((error) =>
      isGone(error) ? false : dispatch(rejectUnstored([error])),
    );
    if (isDone) return 'answered';

    const told = questions.filter(({ form_question_id: id }) => isAnswered(answers[id]) || sent.has(id));
    for (const { form_question_id } of told) sent.add(form_question_id);

    const outcomes = await Promise.allSettled(
      told
        .flatMap((question) => detailsOf(question, answers[question.form_question_id]))
        .map(async ({ url, data }) => {
          const address = `${answersAddress(ids.customerId, ids.activityId, ids.attemptId)}/${url}`;
          const { status } = await apiRequest({ url: address, method: 'post', data }, getState);
          if (status !== 201) throw new Error(`The service answered ${status}.`);
        }),
    );
    const [gone, failures] = partition(
      outcomes.flatMap((outcome) => (outcome.status === 'rejected' ? [outcome.reason] : [])),
      isGone,
    );
    if (failures.length) await dispatch(rejectUnstored(failures));
    return gone.length ? 'gone' : 'stored';
  });
