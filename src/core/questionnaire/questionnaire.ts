import { defineLoad } from '../requests/defineLoad';
import { query } from '../requests/queries';
import { handleRequestError } from '../requests/saves';
import { clearEntity, selectResults } from '../store/entities';
import type { AppThunk, StoreState } from '../store/store';
import { fillPlaceholders } from '../translation/placeholders';
import { translateAsync } from '../translation/translate';

export type Id = string | number;

export interface FormQuestion {
  form_question_id: number;
  question: string;
  type_answer: 'multipla_escolha' | 'dissertativa' | 'escala';
  required: boolean;
  /** Position. Questions or choices with equal positions are sorted by id. */
  order: number;
  /** Explanation of a scale, which runs from `start_value` to `end_value`. */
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

declare module '../store/entityBodies' {
  interface EntityBodies {
    formQuestions: ListBody<FormQuestion>;
  }
}

const formAddress = (customerId: Id, activityId: Id) => `/${customerId}/activities/form/${activityId}`;
export const answersAddress = (customerId: Id, activityId: Id, attemptId: Id) =>
  `${formAddress(customerId, activityId)}/answer/${attemptId}`;
const questionsAddress = (customerId: Id, activityId: Id) =>
  `${formAddress(customerId, activityId)}/question`;

/** Rejects without sending a request if one of the `ids` is missing. */
export const withIds =
  <Result>(ids: unknown[], action: AppThunk<Promise<Result>>): AppThunk<Promise<Result>> =>
  (dispatch) =>
    ids.every(Boolean)
      ? dispatch(action)
      : handleRequestError(new Error('Paramêtros insuficientes'), dispatch);

export const loadFormQuestions = defineLoad({
  entity: 'formQuestions',
  request: (customerId: Id, activityId: Id) => ({
    url: questionsAddress(customerId, activityId),
    shouldCamelizeKeys: false,
    // No notice reports a failure, because the page shows it in place of the questions.
    disableErrorMessage: true,
  }),
});

export const clearFormQuestions = () => clearEntity('formQuestions');
export const selectFormQuestions = (state: StoreState) => selectResults(state, 'formQuestions');

/** Loads the newest questions without changing the store. */
export const loadFormQuestionsAsync =
  (customerId: Id, activityId: Id, timeout?: number): AppThunk<Promise<FormQuestion[]>> =>
  async (dispatch) => {
    const url = questionsAddress(customerId, activityId);
    const { results } = await dispatch(
      query<{ results?: FormQuestion[] }>({ url, timeout }, { silent: true }),
    );
    if (results?.length) return results;
    const text = await dispatch(translateAsync('vyx.ui.formnotloaded'));
    return handleRequestError(new Error(fillPlaceholders(text, { activityId })), dispatch);
  };
