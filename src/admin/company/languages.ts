/*
 * Supplies the part of a company editor that switches the company's languages on and off. The load
 * puts the company's list in the store, the read turns that list into one boolean per form field,
 * and the save turns the form's values back into a list for the service. Reading and saving both
 * walk `LANGUAGES`, so a field and its language stay paired, and the order of that table decides
 * the codes that are sent.
 */
import type { FieldValues } from 'react-hook-form';
import { defineLoad } from '~/core/requests/defineLoad';
import { reloadData } from '~/core/requests/reload';
import { save } from '~/core/requests/saves';
import { selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { EN_US, ES_ES, PT_BR } from '~/core/translation/languages';
import type { CompanyPart } from './companyEditor';

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    languages__inEditor: ListBody<{ languageId: string }>;
  }
}

/** Loads the company's languages for their editor. */
export const loadEditedLanguages = defineLoad({
  entity: 'languages__inEditor',
  request: (customerId: string) => ({ url: `/${customerId}/languages`, shouldUseOfflineData: false }),
});

/** The service numbers the languages in this order. Portuguese has no field, since it is always on. */
const LANGUAGES = [
  { languageId: PT_BR, field: undefined },
  { languageId: EN_US, field: 'language_en_us' },
  { languageId: ES_ES, field: 'language_es_es' },
];

export const readLanguages = (state: StoreState): FieldValues =>
  Object.fromEntries(
    LANGUAGES.flatMap(({ languageId, field }) => {
      const isOffered = selectResults(state, 'languages__inEditor').some(
        (one) => one.languageId === languageId,
      );
      // An entry without a field adds nothing, so Portuguese never appears among the form's
      // values.
      return field ? [[field, isOffered]] : [];
    }),
  );

/** Saves the languages, then updates the menu in which people choose theirs. */
export const saveLanguages =
  (customerId: string, values: FieldValues): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // A language that is off stays in the array as `false`, and codes come from the position in
    // the table. With only Spanish switched on, this gives code 1 for Portuguese, `false`, and
    // code 3 for Spanish.
    const data = LANGUAGES.map(
      ({ languageId, field }, place) =>
        (!field || values[field] === true) && { languageCode: place + 1, languageId },
    );
    await dispatch(save({ url: `/${customerId}/changeLanguages`, method: 'post', data }, { silent: true }));
    // Comes after the awaited save, so a save that rejects starts no reload.
    dispatch(reloadData('languages'));
  };

export const languagePart: CompanyPart = {
  entity: 'languages__inEditor',
  load: (customerId) => loadEditedLanguages(customerId),
  read: readLanguages,
  save: (values, { customerId }) => saveLanguages(customerId, values),
};
