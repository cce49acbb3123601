/*
 * Loads a company's categories of activities into the store and saves changes to a single one.
 * Each successful save is followed by a new load, so lists that read the store show the stored
 * state.
 */
import { defineLoad } from '~/core/requests/defineLoad';
import { traceAdded } from '~/core/requests/findAdded';
import { saveRecord } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { LANGUAGE_IDS } from '~/core/translation/languages';
import { MAX_TAKE } from '~/data/listConstants';

/** A category of activities, made by the company. */
export interface QuestionGroup {
  question_group_id: number;
  name: string;
  status?: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    questionGroups: ListBody<QuestionGroup>;
  }
}

export const loadQuestionGroups = defineLoad({
  entity: 'questionGroups',
  // Keys stay in snake case, as QuestionGroup declares them. There is no paging: one request asks
  // for up to MAX_TAKE categories.
  request: (customerId: string) => ({
    url: `/${customerId}/questionGroups`,
    params: { languageId: 'pt-BR', skip: 0, take: MAX_TAKE },
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

/** Adds, renames or deletes a category of activities. The name is the same in all languages. */
export const saveQuestionGroup =
  (text: string, id?: number | string, status = true): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const languages = Object.values(LANGUAGE_IDS).map((language_id) => ({ language_id, text }));
    const addition = { list: loadQuestionGroups(customerId).options(), id: 'question_group_id' };
    // Only an addition lacks an id, so only then are the list and its id field needed to trace the
    // new record.
    const trace = id ? undefined : traceAdded(addition, languages);
    await dispatch(
      saveRecord(`/${customerId}/questionGroups`, id, { label: { languages }, status }, { trace }),
    );
    // A rejected save leaves the function before this line, and the loaded list stays as it was.
    await dispatch(loadQuestionGroups(customerId));
  };
