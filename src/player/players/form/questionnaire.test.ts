/*
 * Takes a questionnaire's requests through their life against the sandbox service: create the
 * activity, add and change questions, then delete one. The order matters, as the activity's id is
 * needed for each question and a question's id for changing or deleting it.
 */
import { expect, test } from 'vitest';
import { startWorld } from '../../../../tests/world';
import {
  deleteFormQuestion,
  type FormQuestionWrite,
  loadFormQuestionsAsync,
  postOrPutActivityTypeFormAsync,
  postOrPutFormQuestion,
} from './questionnaire';

test('a questionnaire is made, changed and emptied question by question', async () => {
  const { store, signIn, close } = await startWorld();
  const { dispatch } = store;
  signIn('aurora', 'marina');
  const record = { customerId: 'aurora', title: 'Visita à lavoura' };
  const { activity_id } = await dispatch(postOrPutActivityTypeFormAsync(record));
  // `own` is spread last and overrides the defaults. Without a `form_question_id` a question is
  // created; with one, that question is changed.
  const saveQuestion = (own: Partial<FormQuestionWrite>) =>
    dispatch(
      postOrPutFormQuestion('aurora', activity_id, {
        ...{ question: 'O que você viu?', type_answer: 'dissertativa', required: true, order: 0, status: 1 },
        ...own,
      }),
    );
  // Asks the service anew each time instead of reading the store.
  const questions = async () =>
    (await dispatch(loadFormQuestionsAsync('aurora', activity_id))).map(({ question }) => question);

  const { form_question_id } = await saveQuestion({});
  await saveQuestion({ question: 'Voltaria?' });
  await saveQuestion({ form_question_id, question: 'O que mais marcou?' });
  // Still two questions, so the third save replaced the first question's text.
  expect(await questions()).toEqual(['O que mais marcou?', 'Voltaria?']);

  // Without its id, the address would be that of all questions.
  await expect(dispatch(deleteFormQuestion('aurora', activity_id, ''))).rejects.toThrow();
  await dispatch(deleteFormQuestion('aurora', activity_id, form_question_id));
  expect(await questions()).toEqual(['Voltaria?']);
  await close();
});
