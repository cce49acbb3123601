import { loadLabels } from '~/core/instance/loads';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { patchUserLanguage, selectUser } from '~/core/user/user';

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    languages: ListBody<{ languageId: string; description: string }>;
  }
}

/** The languages in which the company offers the platform. */
export const loadLanguages = defineLoad({
  entity: 'languages',
  request: (customerId: string) => ({ url: `/${customerId}/languages`, isPersistent: true }),
});

export const selectLanguages = (state: StoreState) => selectResults(state, 'languages');

/** Keeps the person's choice; once that has worked, every text comes in the new language. */
export const changeLanguage =
  (languageId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const before = selectUser(getState()).languageId;
    await dispatch(patchUserLanguage(customerId, userId, languageId));
    const now = selectUser(getState()).languageId;
    if (now && now !== before) await dispatch(loadLabels(customerId, userId, now));
  };
