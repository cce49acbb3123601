/*
 * Reads questions of a questionnaire from text and fills them in for demo people.
 * `readFormQuestion` derives the type of a question from its lines and choices, and `fillForm`
 * later answers according to that type. Its variety comes from `dice`, a number given by the
 * caller, so the same input gives the same choices, ratings and comments.
 */
import type { FormQuestion } from '../../src/core/questionnaire/questionnaire';
import type { Activity, Alternative } from '../world/activities';
import type { Attempt } from '../world/attempts';
import { answerQuestion, formAnswersOf } from '../world/forms';

/**
 * Matches a whole line such as “Escala: 1 a 5” and captures both ends. A sentence that merely
 * mentions a scale stays part of the statement.
 */
const SCALE = /^Escala: (\d+) a (\d+)$/;

/** Reads a question of a questionnaire from Markdown. A star after the title marks a required question. */
export function readFormQuestion(
  section: string,
  choices: Pick<Alternative, 'text' | 'is_correct'>[],
  form_question_id: number,
): FormQuestion {
  // Empty lines are dropped first, so the title is the first line with text. An empty section
  // gives an empty title.
  const [title = '', ...lines] = section.split('\n').filter(Boolean);
  // Without a scale line both values stay undefined, and the presence of choices decides the type.
  // A scale line wins even if there are choices.
  const [, from, to] = lines.map((line) => line.match(SCALE)).find(Boolean) ?? [];
  const otherType = choices.length ? 'multipla_escolha' : 'dissertativa';
  // Question 1203 gets order 3 and the choices 12031, 12032 and so on. Ten choices fit; an
  // eleventh would take 12041, the first id of question 1204.
  return {
    form_question_id,
    question: title.replace(/ \*$/, ''),
    required: title.endsWith(' *'),
    order: form_question_id % 100,
    type_answer: from ? 'escala' : otherType,
    statement: from ? lines.filter((line) => !SCALE.test(line)).join(' ') : null,
    start_value: from ? Number(from) : null,
    end_value: to ? Number(to) : null,
    form_choices: choices.map(({ text, is_correct }, index) => ({
      form_choice_id: form_question_id * 10 + index + 1,
      form_question_id,
      choice: text,
      order: index + 1,
      is_correct,
      status: true,
    })),
  };
}

const COMMENTS = [
  'Gostei dos exemplos, são do nosso dia a dia.',
  'Queria mais tempo para praticar antes da prova.',
  'Foi direto ao ponto. Dá para fazer no intervalo.',
];

/**
 * Fills in a questionnaire for a demo person. Returns the answers as text, from which the service calculates
 * the score.
 */
export function fillForm(attempt: Attempt, activity: Activity, isRight: boolean, dice: number): string {
  const answers = formAnswersOf(attempt, activity);
  for (const question of activity.form_questions) {
    const { type_answer, end_value, form_choices } = question;
    const hasRight = form_choices.some(({ is_correct }) => is_correct);
    for (const [index, { form_choice_id, is_correct }] of form_choices.entries()) {
      // If the question has a right choice, a right answer selects exactly the correct ones and a
      // wrong answer exactly the others. Otherwise `dice` picks one: 7 with three choices selects
      // index 1.
      const selected = hasRight ? is_correct === isRight : index === dice % form_choices.length;
      answers.choices[form_choice_id] = { form_choice_id, selected };
    }
    if (type_answer === 'escala') {
      // Ratings are the top three values: with an end of 5 they are 5, 4 or 3. The scale should
      // therefore have at least three values.
      answerQuestion(answers, question, { scale_answer: Number(end_value) - (dice % 3) });
    }
    if (type_answer === 'dissertativa') {
      answerQuestion(answers, question, { dissertative_answer: COMMENTS[dice % COMMENTS.length] });
    }
  }
  // Gives a text like “12031=true;12032=false”. Ratings and written answers are not part of it.
  return Object.values(answers.choices)
    .map(({ form_choice_id, selected }) => `${form_choice_id}=${selected}`)
    .join(';');
}
