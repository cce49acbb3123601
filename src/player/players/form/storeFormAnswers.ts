import { partition } from 'es-toolkit';
import { failedResponseOf, isGone } from '~/core/http/apiError';
import { apiRequest, HTTP_POST } from '~/core/http/httpClients';
import { addNotificationError } from '~/core/notices';
import { signInAgain } from '~/core/session/signInAgain';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { type FormAnswer, type FormAnswerMap, isAnswered, isTicked } from './answers';
import { type FormQuestion, type Id, withIds } from './questionnaire';
import { answersAddress } from './storedAnswers';

/** What the service keeps of one question: a request for it, or for each of its choices. */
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
 * Stores every answer in its place, beside the text that is marked. Rejects when one of them was not taken; storing
 * them again does no harm. `sent` remembers the questions: what is taken back later is taken back there, too. Resolves
 * with whether all of them still have a place: questions are deleted while people answer, and whole questionnaires.
 */
export const storeFormAnswers = (
  { customerId, activityId, attemptId }: Record<'customerId' | 'activityId' | 'attemptId', Id>,
  questions: FormQuestion[],
  answers: FormAnswerMap,
  sent: Set<number>,
): AppThunk<Promise<boolean>> =>
  withIds([customerId, activityId, attemptId], async (dispatch, getState) => {
    const told = questions.filter(({ form_question_id: id }) => isAnswered(answers[id]) || sent.has(id));
    for (const { form_question_id } of told) sent.add(form_question_id);

    const outcomes = await Promise.allSettled(
      told
        .flatMap((question) => detailsOf(question, answers[question.form_question_id]))
        .map(async ({ url, data }) => {
          const address = `${answersAddress(customerId, activityId, attemptId)}/${url}`;
          const { status } = await apiRequest({ url: address, method: HTTP_POST, data }, getState);
          if (status !== 201) throw new Error(`The service answered ${status}.`);
        }),
    );
    const [gone, failures] = partition(
      outcomes.flatMap((outcome) => (outcome.status === 'rejected' ? [outcome.reason] : [])),
      isGone,
    );
    if (failures.length === 0) return gone.length === 0;
    // Whoever has signed in again finds the answers here.
    if (failures.some((error) => failedResponseOf(error).status === 401)) dispatch(signInAgain());
    else dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.formnotsaved'))));
    throw new Error('The service did not take every answer.');
  });
