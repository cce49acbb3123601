/*
 * Sets up the editor for activities of type `formulario`, whose questions live in the same form as
 * the common fields. The editor starts with one new question, and an author can swap the whole
 * list for that of a template. `Templates` writes the chosen template and its questions into the
 * form, and `clean` later turns the form's questions into those of the record before it is saved.
 */
import { useFormContext, useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { activityEditor } from '../../activityEditor';
import type { ActivityValues } from '../../activityValues';
import { newRowId } from '../../questions/questionRows';
import { ActivitySelectTemplate } from '../../templates/ActivitySelectTemplate';
import type { TemplateQuestion } from '../../templates/templates';
import { questionsInRecord, questionsOfForm } from './formQuestions';
import { newQuestion, questionsElement } from './questionElements';

/**
 * Copies a template's questions and gives each question and each choice a row id of its own.
 * Choosing the same template twice therefore doesn't bring back the row ids of the first time.
 */
const asNew = (questions: TemplateQuestion[]) =>
  questions.map((question) => ({
    ...question,
    form_question_id: newRowId(),
    form_choices: question.form_choices.map((choice) => ({ ...choice, form_choice_id: newRowId() })),
  }));

/** Offers templates with questions, which replace those in the form. */
function Templates() {
  const t = useTranslate();
  const { getValues, setValue } = useFormContext<ActivityValues>();
  const selected = useWatch<ActivityValues, 'template_id'>({ name: 'template_id' });
  return (
    <div className="FormEngine__Field">
      <ActivitySelectTemplate
        activityTypeTemplates="formulario"
        templateTitleModal={t('vyx.admin.ActivityFormForm.TemplateTitle')}
        selectedTemplate={selected}
        hasOwnContent={() => getValues('questions')?.some(({ question }) => question !== '') ?? false}
        onChangeTemplate={({ templateId }, questions) => {
          // The template is noted even if it comes without questions. In that case the questions
          // already in the form stay as they are.
          setValue('template_id', templateId);
          if (questions) setValue('questions', asNew(questions));
        }}
        customClass="ActivityFormForm__ActivitySelectTemplate"
      />
    </div>
  );
}

export default activityEditor({
  type: 'formulario',
  block: 'ActivityFormFormType',
  words: 'ActivityFormForm',
  form: 'editorActivityForm',
  compressesPicture: true,
  common: {
    title: { placeholder: 'vyx.admin.ActivityFormForm.PlaceholderName' },
    statement: { placeholder: 'vyx.admin.ActivityFormForm.PlaceholderStatement' },
    workload: { label: 'vyx.admin.ActivityFormForm.workload', help: 'vyx.admin.All.WorkloadHelper' },
    order: false,
    skill_id: { label: 'vyx.admin.editor.LabelSkill', help: 'vyx.admin.editor.LabelSkillHelp' },
    external_code: { help: 'vyx.admin.ActivityFormForm.ExternalCodeHelp' },
  },
  questions: questionsOfForm,
  basic: [
    {
      tab: 'basic',
      component: Templates,
      names: { template_id: 'vyx.admin.ActivitySelectTemplate.SelectTemplate' },
    },
    questionsElement,
  ],
  start: { questions: [newQuestion(0)] },
  // A missing statement is saved as an empty text, not as null or undefined.
  clean: (activity) => ({
    ...activity,
    statement: activity.statement ?? '',
    questions: questionsInRecord(activity),
  }),
});
