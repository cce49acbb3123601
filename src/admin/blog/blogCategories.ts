import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { traceAdded } from '~/core/requests/findAdded';
import { reloadData } from '~/core/requests/reload';
import { save, saveRecord } from '~/core/requests/saves';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk, StoreState } from '~/core/store/store';
import { comparableText } from '~/core/texts/texts';
import { LANGUAGE_IDS, type LanguageId, PT_BR } from '~/core/translation/languages';
import { selectTextLanguage } from '~/core/translation/translate';
import { changeStored } from '../kit/changeStored';
import type { LanguageText } from '../kit/languageTexts';

type Id = string | number;

interface BlogCategory {
  id: number;
  languages: LanguageText[] | null;
  order?: number;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    blogPostCategories__inEditor: ListBody<BlogCategory>;
  }
}

/**
 * Loads all categories for the post's editor. The blog's page keeps its own list in `blogPostCategories`,
 * since both can be open at once.
 */
export const loadBlogPostCategories = defineLoad({
  entity: 'blogPostCategories__inEditor',
  request: (customerId: Id) => ({ url: `/${customerId}/blog/categories`, shouldCamelizeKeys: false }),
});

const textIn = (languages: LanguageText[] | null, language: LanguageId) =>
  languages?.find(({ language_id }) => language_id === language)?.text;

/** Categories by their name in the administrator's language, or by their id if they have none. */
export const selectCategoryOptions = createSelector(
  [(state: StoreState) => selectResults(state, 'blogPostCategories__inEditor'), selectTextLanguage],
  (categories, language) =>
    categories.map(({ id, languages }) => ({ value: id, label: textIn(languages, language) || String(id) })),
);

/**
 * Finds the category "Boas práticas". Learners see its posts in the channel for best practices, which looks
 * for exactly this Portuguese name.
 */
export const selectBestPracticesId = (state: StoreState) =>
  selectResults(state, 'blogPostCategories__inEditor').find(
    ({ languages }) => comparableText(textIn(languages, PT_BR) ?? '').replace(/\s/g, '') === 'boaspraticas',
  )?.id;

/**
 * Renames a category in one language. Other languages that still have the former name get the new one, too.
 */
export function renameIn(
  languages: LanguageText[] | null,
  language: LanguageId,
  text: string,
): LanguageText[] {
  const former = textIn(languages, language);
  const others = (languages ?? []).filter(({ language_id }) => language_id !== language);
  return [
    ...others.map((other) => (former && other.text === former ? { ...other, text } : other)),
    { language_id: language, text },
  ];
}

/** Saves a category, then reloads the lists of categories in the post's editor and on the blog's page. */
const saveCategory =
  <Data>(request: (url: string, customerId: string) => AppThunk<Promise<Data>>): AppThunk<Promise<Data>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const response = await dispatch(request(`/${customerId}/blog/categories`, customerId));
    dispatch(reloadData('blogPostCategories'));
    await dispatch(loadBlogPostCategories(customerId));
    return response;
  };

export const addBlogCategory = (text: string) =>
  saveCategory((url) => {
    const label = { languages: Object.values(LANGUAGE_IDS).map((language_id) => ({ language_id, text })) };
    const trace = traceAdded({ list: { url }, id: 'id' }, label);
    return saveRecord<{ id?: number }>(url, undefined, { label, status: true }, { trace });
  });

export const renameBlogCategory = (id: Id, text: string) =>
  saveCategory(
    (url, customerId): AppThunk<Promise<unknown>> =>
      (dispatch, getState) => {
        const language = selectTextLanguage(getState());
        const change = changeStored({
          load: loadBlogPostCategories(customerId),
          find: ({ results = [] }: ListBody<BlogCategory>) =>
            results.find((one) => String(one.id) === String(id)),
          change: ({ languages }) => ({ languages: renameIn(languages, language, text) }),
          save: ({ languages, order }) => saveRecord(url, id, { label: { languages }, status: true, order }),
        });
        return dispatch(change);
      },
  );

export const deleteBlogCategory = (id: Id) =>
  saveCategory((url, customerId) => {
    const trace = traceRemoved(loadBlogPostCategories(customerId), (one: BlogCategory) => one.id, [id]);
    return save({ url: `${url}/${id}`, method: 'delete' }, { isRemoval: true, trace });
  });
