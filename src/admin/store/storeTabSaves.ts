/*
 * Creates, renames, moves and deletes the tabs of one environment's store. Both thunks read the
 * customer from the signed-in identity and build their addresses with `tabsPath`. They also refer
 * to the list of `loadStoreTabs`, in which a tab is recognised by its name while it is new and by
 * its id afterwards.
 */
import { traceAdded } from '~/core/requests/findAdded';
import { save } from '~/core/requests/saves';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { changeStored } from '../kit/changeStored';
import { withPortuguese } from '../kit/languageTexts';
import { loadStoreTabs, type StoreTab, tabsPath } from './storeRecords';

interface TabChange {
  /** left out for a new tab */
  id?: number;
  name: string;
  order: number;
}

/** Changes the Portuguese name and the place of a tab. Names in other languages stay. */
function renamed(tab: Partial<StoreTab>, { name, order }: TabChange) {
  // For a new tab `tab` is empty, so `withPortuguese` then gets undefined instead of a list.
  const languages = withPortuguese(tab.languages, name);
  // The spread comes first, so that the new name and order win over the stored ones.
  return { ...tab, name, order, languages, label: { languages } };
}

export const saveStoreTab =
  (competitionId: string, change: TabChange): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const url = tabsPath(customerId, competitionId);
    if (!change.id) {
      const trace = traceAdded(
        {
          list: loadStoreTabs(customerId, competitionId).options(),
          id: 'avatar_store_tab_id',
          // The client knows no id for a tab that it is adding, so the name identifies it. The
          // comparison is exact, including case and spaces.
          isIt: ({ name }) => name === change.name,
        },
        { competitionId, ...change },
      );
      return dispatch(save({ url, method: 'post', data: renamed({}, change) }, { trace }));
    }
    return dispatch(
      changeStored<{ results?: StoreTab[] }, StoreTab>({
        load: loadStoreTabs(customerId, competitionId),
        find: ({ results }) => results?.find((tab) => tab.avatar_store_tab_id === change.id),
        // Starts from the stored tab, so fields that people don't edit here, such as
        // `can_be_deleted`, go back to the service unchanged.
        change: (tab) => renamed(tab, change),
        save: (data) => save({ url: `${url}/${change.id}`, method: 'put', data }),
      }),
    );
  };

export const deleteStoreTab =
  (
    competitionId: string,
    { avatar_store_tab_id: id }: Pick<StoreTab, 'avatar_store_tab_id'>,
  ): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const tabs = loadStoreTabs(customerId, competitionId);
    const trace = traceRemoved(tabs, (tab: StoreTab) => tab.avatar_store_tab_id, [id]);
    const url = `${tabsPath(customerId, competitionId)}/${id}`;
    return dispatch(save({ url, method: 'delete' }, { isRemoval: true, trace }));
  };
