import type { FormQuestion } from '../../src/player/players/form/questionnaire';
import type { FormChoiceAnswer, FormQuestionAnswer } from '../../src/player/players/form/storedAnswers';
import { nothingFound } from '../kit/refusal';
import type { Activity } from './activities';
import type { Attempt } from './attempts';

/** A person's answers to a questionnaire, by question and by choice. A newer answer replaces the older one. */
export interface FormAnswers {
  questions: Record<number, FormQuestionAnswer>;
  choices: Record<number, FormChoiceAnswer>;
}

export function findQuestion({ form_questions }: Activity, id: number | string): FormQuestion {
  const question = form_questions.find(({ form_question_id }) => String(form_question_id) === String(id));
  if (!question) throw nothingFound();
  return question;
}

/** The answers of a try to one questionnaire, to read and to add to. */
export function formAnswersOf(attempt: Attempt, { activity_id }: Activity): FormAnswers {
  const answers = attempt.form_answers[activity_id] ?? { questions: {}, choices: {} };
  attempt.form_answers[activity_id] = answers;
  return answers;
}

/** One answer to a question of any kind, as the player stores it. */
export function answerQuestion(
  answers: FormAnswers,
  { form_question_id }: FormQuestion,
  { dissertative_answer = null, scale_answer = null }: Partial<FormQuestionAnswer>,
) {
  answers.questions[form_question_id] = { form_question_id, dissertative_answer, scale_answer };
}
