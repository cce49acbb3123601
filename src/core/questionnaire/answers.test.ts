/*
 * Checks the text that hands in a questionnaire, with ticks set through `withChoice` as a learner
 * would set them one after the other.
 */
import { expect, test } from 'vitest';
import { formAnswerText, withChoice } from './answers';
import type { FormQuestion } from './questionnaire';

/**
 * A `right` of 0 matches none of the ids used here, so no choice is correct.
 */
const choices = (form_question_id: number, right: number, ids: number[]): FormQuestion => ({
  form_question_id,
  question: 'Which?',
  type_answer: 'multipla_escolha',
  required: false,
  order: 0,
  form_choices: ids.map((form_choice_id, order) => ({
    ...{ form_choice_id, form_question_id, order, status: true },
    choice: String(form_choice_id),
    is_correct: form_choice_id === right,
  })),
});

test.each([
  { case: 'with a right answer', right: 31, text: '31=true;32=false;33=true;40=false' },
  { case: 'without one', right: 0, text: '' },
])('a questionnaire $case is marked by "$text"', ({ right, text }) => {
  const later = choices(9, 0, [40]);
  const earlier = choices(7, right, [31, 32, 33]);
  // Without an earlier answer, all three choices are listed and only 33 is ticked. The later tick
  // of 31 builds on this list, so both stay true.
  const first = withChoice(earlier, undefined, { form_choice_id: 33, isSelected: true });
  const answers = {
    9: withChoice(later, undefined, { form_choice_id: 40, isSelected: false }),
    8: 'In my own words',
    7: withChoice(earlier, first, { form_choice_id: 31, isSelected: true }),
  };
  // Question 9 comes first in both arguments, yet its choice 40 ends the text. The typed answer to
  // 8 adds nothing.
  expect(formAnswerText([later, earlier], answers)).toBe(text);
});
