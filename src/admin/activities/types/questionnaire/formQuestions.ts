/*
 * Converts a questionnaire's questions between the stored records, the form's values and two
 * shapes for saving. `questionsOfForm` loads and reads them and turns them into rows with separate
 * fields and choices, while `questionsInRecord` makes the copy that goes with the activity. Both
 * outgoing shapes leave out options or a scale that the question's type doesn't use, although the
 * form still holds them.
 */
import { pick, sortBy } from 'es-toolkit';
import type { FormQuestion } from '~/core/questionnaire/questionnaire';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { ActivityValues, QuestionValues } from '../../activityValues';
import { isNewRow, type QuestionRow, type RowId } from '../../questions/questionRows';
import type { QuestionsBeside } from '../../questions/questionsBeside';

const loadQuestions = defineLoad({
  entity: 'formQuestions',
  // The keys must keep their underscores, because `read` picks fields by names such as
  // `form_question_id`.
  request: (customerId: string, activityId: string) => ({
    url: `/${customerId}/activities/form/${activityId}/question`,
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

/**
 * Options with the same order are sorted by id, so their places don't change between loads. A
 * question without options gets an empty list, which the code below can map without a check.
 */
const read = ({ form_choices, ...question }: FormQuestion): QuestionValues => ({
  ...pick(question, [
    'form_question_id',
    'order',
    'question',
    'required',
    'type_answer',
    'statement',
    'start_value',
    'end_value',
  ]),
  form_choices: sortBy(form_choices ?? [], ['order', 'form_choice_id']).map((choice) =>
    pick(choice, ['form_choice_id', 'order', 'choice', 'is_correct']),
  ),
});

/**
 * Sends only the fields that the question's type uses. The form keeps the others, in case people change the
 * type back.
 */
function rowOf(question: QuestionValues, index: number): QuestionRow {
  const { form_question_id: id, type_answer, statement, start_value, end_value, form_choices } = question;
  // Form fields may hold numbers as text, so '5' becomes 5. A missing value gives NaN for other
  // types, but the scale is spread only into a question of type `escala`.
  const scale = { statement, start_value: Number(start_value), end_value: Number(end_value) };
  return {
    id,
    fields: {
      ...pick(question, ['question', 'required']),
      order: Number(question.order),
      status: 1,
      type_answer,
      ...(type_answer === 'escala' && scale),
    },
    choices:
      type_answer === 'multipla_escolha'
        ? form_choices.map(({ form_choice_id, order, ...choice }) => ({
            id: form_choice_id,
            fields: { ...choice, order: Number(order), status: true },
            more: { index },
          }))
        : [],
  };
}

export const questionsOfForm: QuestionsBeside = {
  kind: 'form',
  part: {
    entity: 'formQuestions',
    // Without an activity id there are no stored questions to load.
    load: (customerId, { activityId }) => (activityId ? loadQuestions(customerId, activityId) : undefined),
  },
  // Adds the stored questions to the activity, in the order in which learners see them.
  read: (activity, state) => ({
    ...activity,
    questions: sortBy(selectResults(state, 'formQuestions'), ['order', 'form_question_id']).map(read),
  }),
  rowsOf: ({ questions = [] }) => questions.map(rowOf),
};

/**
 * The id of a new row is only known to the form, so it is replaced by undefined. A stored id
 * passes unchanged.
 */
const storedId = (id: RowId) => (isNewRow(id) ? undefined : id);

/**
 * A copy of the questions that is sent with the activity. Its fields have other names, and it contains only
 * the options that each question's type needs.
 */
export const questionsInRecord = ({ questions = [] }: ActivityValues) =>
  questions.map((question) => ({
    formQuestionId: storedId(question.form_question_id),
    order: question.order,
    question: question.question,
    requiredQuestion: question.required,
    typeQuestion: question.type_answer,
    responsesAlternatives:
      question.type_answer === 'multipla_escolha'
        ? question.form_choices.map((choice) => ({
            formChoiceId: storedId(choice.form_choice_id),
            order: choice.order,
            question: choice.choice,
            isCorrectQuestion: choice.is_correct,
          }))
        : [],
    responsesScales:
      question.type_answer === 'escala'
        ? [{ from: question.start_value, to: question.end_value, question: question.statement }]
        : [],
  }));
