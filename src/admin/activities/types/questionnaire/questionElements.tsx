/*
 * Describes the list of questions in the questionnaire editor as data: the fields of a question,
 * the type for which some of them appear, and the values that new questions and options begin
 * with. A change of type fills in start values only where the question has none, so earlier
 * entries survive a change back and forth. Options and scales are edited in the same question, and
 * the example of the scale follows the form's current values.
 */
import { range } from 'es-toolkit';
import { useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { FormScale } from '~/player/players/form/FormScale';
import type { ActivityElement, QuestionValues } from '../../activityValues';
import { newRowId } from '../../questions/questionRows';

type ChoiceValues = QuestionValues['form_choices'][number];

/**
 * The id from `newRowId` marks the option as not stored yet; `isNewRow` recognises it when the
 * questions are sent.
 */
const newChoice = (order: number): ChoiceValues => ({
  form_choice_id: newRowId(),
  order,
  choice: '',
  is_correct: false,
});

/**
 * Begins without options or a scale. `BEGINNINGS` adds them when the type changes.
 */
export const newQuestion = (order: number): QuestionValues => ({
  form_question_id: newRowId(),
  order,
  question: '',
  required: false,
  type_answer: 'dissertativa',
  form_choices: [],
});

/** The order behind all others of a list, which begins with 0. */
const lastOrder = (before: { order: number }[]) =>
  Math.max(-1, ...before.map(({ order }) => Number(order))) + 1;

/** Start values after a change of the question's type, unless the question has such values already. */
const BEGINNINGS: Partial<
  Record<QuestionValues['type_answer'], (question: QuestionValues) => Partial<QuestionValues>>
> = {
  // Two empty options with the orders 0 and 1 are added only to an empty list. A question that has
  // even one option keeps its list as it is.
  multipla_escolha: ({ form_choices }) =>
    form_choices.length > 0 ? {} : { form_choices: [newChoice(0), newChoice(1)] },
  // The end value decides whether a scale exists already. Without one, the scale runs from 1 to 2.
  escala: ({ end_value }) => (end_value ? {} : { start_value: 1, end_value: 2, statement: '' }),
};

/** Shows the scale as learners will see it. */
function ScaleExample({ within = '' }) {
  const t = useTranslate();
  // Watching the two values redraws the example as soon as the level changes. Here `within` has no
  // dot at its end, so the path adds one.
  const [from, to] = useWatch({ name: [`${within}.start_value`, `${within}.end_value`] });
  return (
    <div className="FormEngine__Field">
      <p className="text-sm">{t('vyx.admin.ResponsesEvaluationReaction.Example')}</p>
      <FormScale from={Number(from)} to={Number(to)} />
    </div>
  );
}

/**
 * The same condition decides in formQuestions.ts whether options are sent. If the two differed,
 * people could fill in options that are never stored.
 */
const OF_CHOICES = { field: 'type_answer', value: 'multipla_escolha' } as const;
const OF_SCALES = { field: 'type_answer', value: 'escala' } as const;

/** The questions of a questionnaire. */
export const questionsElement: ActivityElement = {
  tab: 'basic',
  name: 'questions',
  customClass: 'ResponsesEvaluationReaction',
  titled: 'question',
  min: 1,
  // Counts on from the highest order rather than from the length of the list. If the middle one of
  // 0, 1 and 2 is removed, the next question gets 3, whereas the length would give a second 2.
  start: (before) => newQuestion(lastOrder(before)),
  addLabel: 'vyx.admin.ActivityFormForm.AddQuestion',
  removeClass: 'DeleteQuestion__Button',
  fieldArray: [
    {
      type: 'InputText',
      name: 'question',
      label: 'vyx.admin.ResponsesEvaluationReaction.question',
      placeholder: 'vyx.admin.ResponsesEvaluationReaction.QuestionPlaceHolder',
      required: 'vyx.admin.ActivityFormForm.QuestionIsRequired',
    },
    {
      type: 'Select',
      name: 'type_answer',
      label: 'vyx.admin.ResponsesEvaluationReaction.questionType',
      options: [
        { value: 'dissertativa', label: 'vyx.admin.ResponsesEvaluationReaction.dissertation' },
        { value: 'multipla_escolha', label: 'vyx.admin.ResponsesEvaluationReaction.alternative' },
        { value: 'escala', label: 'vyx.admin.ResponsesEvaluationReaction.scale' },
      ],
      // Here `within` ends with a dot, as in `questions.0.`. Without its last character it is the
      // path of the whole question, and with a name behind it the path of one field. Only the
      // fields in the start values are set, and a type without an entry, such as `dissertativa`,
      // changes nothing.
      onChange(type, form, { within }) {
        const question = form.getValues(within.slice(0, -1) as never) as QuestionValues;
        const own = BEGINNINGS[type as QuestionValues['type_answer']]?.(question) ?? {};
        for (const [name, value] of Object.entries(own))
          form.setValue((within + name) as never, value as never);
      },
      gridSize: 50,
    },
    {
      type: 'InputNumber',
      name: 'order',
      label: 'vyx.admin.ResponsesEvaluationReaction.order',
      min: 0,
      // Zero is valid, because it is the first order that a list gives.
      check: ({ order }) => (order < 0 ? 'vyx.admin.ActivityFormForm.OrderIsPostivie' : undefined),
      required: true,
      gridSize: 20,
    },
    { type: 'Checkbox', name: 'required', label: 'vyx.admin.ResponsesEvaluationReaction.requiredAnswer' },
    {
      name: 'form_choices',
      prerequisites: [OF_CHOICES],
      label: 'vyx.admin.ActivityForm.Alternatives',
      min: 1,
      // Options are numbered within their own question, so one that has the orders 0 and 1 gets 2
      // next.
      start: (before) => newChoice(lastOrder(before)),
      addLabel: 'vyx.admin.ActivityFormForm.AddAlternative',
      removeClass: 'DeleteAlternative__Button',
      fieldArray: [
        {
          type: 'InputNumber',
          name: 'order',
          label: 'vyx.admin.ResponsesEvaluationReaction.order',
          gridSize: '80px',
        },
        {
          type: 'InputText',
          name: 'choice',
          label: 'vyx.admin.ResponsesEvaluationReaction.alternative',
          placeholder: 'vyx.admin.ResponsesEvaluationReaction.AlternativePlaceHolder',
          required: 'vyx.admin.ActivityFormForm.AlternativeIsRequired',
          gridSize: 80,
        },
        { type: 'Checkbox', name: 'is_correct', label: 'vyx.admin.ResponsesEvaluationReaction.rightAnswer' },
      ],
    },
    { heading: 'vyx.admin.ResponsesEvaluationReaction.scale', isPart: true, prerequisites: [OF_SCALES] },
    {
      type: 'InputText',
      name: 'statement',
      prerequisites: [OF_SCALES],
      label: 'vyx.admin.ResponsesEvaluationReaction.statement',
      placeholder: 'vyx.admin.ResponsesEvaluationReaction.StatementDescription',
    },
    {
      type: 'Select',
      name: 'end_value',
      prerequisites: [OF_SCALES],
      label: 'vyx.admin.ResponsesEvaluationReaction.Level',
      options: range(2, 11).map((value) => ({ value, label: String(value) })),
      required: true,
      gridSize: 30,
    },
    { component: ScaleExample, prerequisites: [OF_SCALES] },
  ],
};
