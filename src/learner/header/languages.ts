import { defineLoad } from '~/core/requests/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { renewUser } from '~/core/user/renewUser';
import { patchUserLanguage, selectUser } from '~/core/user/user';

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    languages: ListBody<{ languageId: string; description: string }>;
  }
}

export const loadLanguages = defineLoad({
  entity: 'languages',
  request: (customerId: string) => ({ url: `/${customerId}/languages`, isPersistent: true }),
});

export const selectLanguages = (state: StoreState) => selectResults(state, 'languages');

/** Whether the company offers any language other than the person's own. Some people have no language yet. */
export function selectHasOtherLanguage(state: StoreState): boolean {
  const own = selectUser(state).languageId;
  const languages = selectLanguages(state);
  return own ? languages.some(({ languageId }) => languageId !== own) : languages.length > 1;
}

/** Saves the person's language. Afterwards, all texts load in the new language. */
export const changeLanguage =
  (languageId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    return dispatch(renewUser(patchUserLanguage(customerId, userId, languageId)));
  };
