import type { FormQuestion } from '../../src/core/questionnaire/questionnaire';
import type { FormChoiceAnswer, FormQuestionAnswer } from '../../src/player/players/form/storedAnswers';
import { nothingFound } from '../kit/refusal';
import type { Activity } from './activities';
import type { Attempt } from './attempts';

/** A person's answers to a questionnaire, keyed by question and by choice. */
export interface FormAnswers {
  questions: Record<number, FormQuestionAnswer>;
  choices: Record<number, FormChoiceAnswer>;
}

export function findQuestion({ form_questions }: Activity, id: number | string): FormQuestion {
  const question = form_questions.find(({ form_question_id }) => String(form_question_id) === String(id));
  if (!question) throw nothingFound();
  return question;
}

/**
 * Returns the stored answers of an attempt to a questionnaire. Callers change this object to store a new
 * answer.
 */
export function formAnswersOf(attempt: Attempt, { activity_id }: Activity): FormAnswers {
  const answers = attempt.form_answers[activity_id] ?? { questions: {}, choices: {} };
  attempt.form_answers[activity_id] = answers;
  return answers;
}

/** A person's answers to a questionnaire as a text. Questions without an answer are left out. */
export const writtenForm = ({ form_answers }: Attempt, { activity_id, form_questions }: Activity): string =>
  form_questions
    .flatMap(({ form_question_id, question, form_choices }) => {
      const { questions = {}, choices = {} } = form_answers[activity_id] ?? {};
      const { dissertative_answer, scale_answer } = questions[form_question_id] ?? {};
      const chosen = form_choices.filter(({ form_choice_id }) => choices[form_choice_id]?.selected);
      const answer = dissertative_answer || (scale_answer ?? chosen.map(({ choice }) => choice).join(', '));
      return answer === '' ? [] : `${question} ${answer}`;
    })
    .join('; ');

export function answerQuestion(
  answers: FormAnswers,
  { form_question_id }: FormQuestion,
  { dissertative_answer = null, scale_answer = null }: Partial<FormQuestionAnswer>,
) {
  answers.questions[form_question_id] = { form_question_id, dissertative_answer, scale_answer };
}
