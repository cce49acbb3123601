import type { FormQuestion } from './questionnaire';

export interface ChosenChoice {
  form_choice_id: number;
  isSelected: boolean;
}

/** An open answer as typed, the value on a scale, or every choice of the question with whether it is ticked. */
export type FormAnswer = string | number | ChosenChoice[];

/** What the learner has answered, by question. */
export type FormAnswerMap = Record<number, FormAnswer | undefined>;

/** The lowest value of a scale is an answer, too. */
export const isAnswered = (answer: FormAnswer | undefined): boolean =>
  Array.isArray(answer) ? answer.some(({ isSelected }) => isSelected) : answer !== undefined && answer !== '';

export const isTicked = (answer: FormAnswer | undefined, choiceId: number): boolean =>
  Array.isArray(answer) &&
  answer.some(({ form_choice_id, isSelected }) => form_choice_id === choiceId && isSelected);

/** Ticks a choice, or takes it back. */
export function withChoice(
  { form_choices }: FormQuestion,
  answer: FormAnswer | undefined,
  changed: ChosenChoice,
): ChosenChoice[] {
  const choices = Array.isArray(answer)
    ? answer
    : form_choices.map(({ form_choice_id }) => ({ form_choice_id, isSelected: false }));
  return choices.map((choice) => (choice.form_choice_id === changed.form_choice_id ? changed : choice));
}

/**
 * What a questionnaire with right answers is marked by: every choice of the answered questions, such as
 * "31=true;32=false". One without them has nothing to mark.
 */
export function formAnswerText(questions: FormQuestion[], answers: FormAnswerMap): string {
  const hasRightAnswers = questions.some(
    ({ type_answer, form_choices }) =>
      type_answer === 'multipla_escolha' && form_choices.some(({ is_correct }) => is_correct),
  );
  if (!hasRightAnswers) return '';
  // Keys that are numbers come in ascending order.
  return Object.values(answers)
    .flatMap((answer) => (Array.isArray(answer) ? answer : []))
    .map(({ form_choice_id, isSelected }) => `${form_choice_id}=${isSelected}`)
    .join(';');
}
