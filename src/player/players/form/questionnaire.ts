import { HTTP_DELETE } from '~/core/http/httpClients';
import { query } from '~/core/http/queries';
import { handleRequestError, save, saveRecord } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { clearEntity, selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { translateAsync } from '~/core/translation/translate';

export type Id = string | number;

export interface FormQuestion {
  form_question_id: number;
  question: string;
  type_answer: 'multipla_escolha' | 'dissertativa' | 'escala';
  required: boolean;
  /** questions of the same place stand in the order of their ids; so do choices */
  order: number;
  /** explains a scale, whose values run from the first to the last */
  statement?: string | null;
  start_value?: number | null;
  end_value?: number | null;
  form_choices: FormChoice[];
}

export interface FormChoice {
  form_choice_id: number;
  form_question_id: number;
  choice: string;
  order: number;
  is_correct: boolean;
  status: boolean;
}

/** What creates a question or, with its id, changes it. Choices have requests of their own. */
export interface FormQuestionWrite extends Omit<FormQuestion, 'form_question_id' | 'form_choices'> {
  form_question_id?: number;
  status: 1;
}

/** A questionnaire's settings as an activity; its editor adds the fields that it edits. */
export interface FormActivityRecord {
  activity_id: number;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    formQuestions: ListBody<FormQuestion>;
    activityTypeForm: ResultBody<FormActivityRecord>;
  }
}

const recordsAddress = (customerId: Id) => `/${customerId}/activities/form`;
export const formAddress = (customerId: Id, activityId: Id) => `${recordsAddress(customerId)}/${activityId}`;
const questionsAddress = (customerId: Id, activityId: Id) =>
  `${formAddress(customerId, activityId)}/question`;

/** Sends nothing, and tells so, while one of the ids of a request's address is missing. */
export const withIds =
  <Result>(ids: unknown[], action: AppThunk<Promise<Result>>): AppThunk<Promise<Result>> =>
  (dispatch) =>
    ids.every(Boolean)
      ? dispatch(action)
      : handleRequestError(new Error('Paramêtros insuficientes'), dispatch);

export const loadActivityTypeForm = defineLoad({
  entity: 'activityTypeForm',
  request: (customerId: Id, activityId: Id) => ({
    url: formAddress(customerId, activityId),
    shouldCamelizeKeys: false,
  }),
});

export const clearActivityTypeForm = () => clearEntity('activityTypeForm');

/** Creates the activity, or updates the one that the record names. */
export const postOrPutActivityTypeFormAsync = (record: Partial<FormActivityRecord> & { customerId: Id }) =>
  saveRecord<FormActivityRecord>(recordsAddress(record.customerId), record.activity_id, record);

export const loadFormQuestions = defineLoad({
  entity: 'formQuestions',
  request: (customerId: Id, activityId: Id) => ({
    url: questionsAddress(customerId, activityId),
    shouldCamelizeKeys: false,
    // The player tells of a failure where the questions would be.
    disableErrorMessage: true,
  }),
});

export const clearFormQuestions = () => clearEntity('formQuestions');
export const selectFormQuestions = (state: StoreState) => selectResults(state, 'formQuestions');

/** The questions as they are now, beside the store. */
export const loadFormQuestionsAsync =
  (customerId: Id, activityId: Id): AppThunk<Promise<FormQuestion[]>> =>
  async (dispatch) => {
    const url = questionsAddress(customerId, activityId);
    const { results } = await dispatch(query<{ results?: FormQuestion[] }>({ url }));
    if (results) return results;
    const text = await dispatch(translateAsync('vyx.ui.formnotloaded'));
    return handleRequestError(new Error(fillPlaceholders(text, { activityId })), dispatch);
  };

export const postOrPutFormQuestion = (customerId: Id, activityId: Id, question: FormQuestionWrite) =>
  withIds(
    [customerId, activityId],
    saveRecord<FormQuestion>(questionsAddress(customerId, activityId), question.form_question_id, question),
  );

export const deleteFormQuestion = (customerId: Id, activityId: Id, questionId: Id) =>
  withIds(
    [customerId, activityId, questionId],
    save({ url: `${questionsAddress(customerId, activityId)}/${questionId}`, method: HTTP_DELETE }),
  );
