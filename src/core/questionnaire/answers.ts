import type { FormQuestion } from './questionnaire';

interface ChosenChoice {
  form_choice_id: number;
  isSelected: boolean;
}

/** A typed text, a value on a scale, or all choices of the question with their ticks. */
export type FormAnswer = string | number | ChosenChoice[];

/** Answers by question id. */
export type FormAnswerMap = Record<number, FormAnswer | undefined>;

/** The lowest value of a scale, 0, counts as an answer. */
export const isAnswered = (answer: FormAnswer | undefined): boolean =>
  Array.isArray(answer) ? answer.some(({ isSelected }) => isSelected) : answer !== undefined && answer !== '';

export const isTicked = (answer: FormAnswer | undefined, choiceId: number): boolean =>
  Array.isArray(answer) &&
  answer.some(({ form_choice_id, isSelected }) => form_choice_id === choiceId && isSelected);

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
 * Text from which the service calculates the score of a questionnaire with right answers. The text lists
 * every choice of the answered questions, such as "31=true;32=false". Empty for other questionnaires.
 */
export function formAnswerText(questions: FormQuestion[], answers: FormAnswerMap): string {
  const hasRightAnswers = questions.some(
    ({ type_answer, form_choices }) =>
      type_answer === 'multipla_escolha' && form_choices.some(({ is_correct }) => is_correct),
  );
  if (!hasRightAnswers) return '';
  // JavaScript lists numeric keys in ascending order, so the answers are sorted by question id.
  return Object.values(answers)
    .flatMap((answer) => (Array.isArray(answer) ? answer : []))
    .map(({ form_choice_id, isSelected }) => `${form_choice_id}=${isSelected}`)
    .join(';');
}
