/*
 * Shows the items of the open store tab in the admin list kit, with columns, adding, editing and
 * deleting wired up through `useRecordList`, and puts the buttons for the tab itself into that
 * list. Opening a row's sales figure puts the row into `sold`, which brings up `StoreItemSales`; a
 * refund there makes the list load again. Removing items or the tab ends in `onRemoved`, through
 * which the parent can fetch its tabs anew.
 */
import { useMemo, useState } from 'react';
import { logFailure } from '~/core/log';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import type { TableColumns } from '~/shell/ui/table/types';
import { DELETE_BUTTON } from '../kit/list/actions';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { useRecordList } from '../kit/list/recordList';
import { removeStoreItems } from './removeStoreItems';
import { StoreItemCategory } from './StoreItemCategory';
import { StoreItemSales } from './StoreItemSales';
import { StoreItemSold } from './StoreItemSold';
import { StoreItemThumb } from './StoreItemThumb';
import { loadStoreTabItems, type StoreTab, type StoreTabItem } from './storeRecords';
import { deleteStoreTab } from './storeTabSaves';

interface StoreTabItemsProps {
  competitionId: string;
  tab: StoreTab;
  onEditTab: () => void;
  /** called after items or the tab were removed */
  onRemoved: () => void;
}

/**
 * The list works on the records just as they were loaded, so `removeStoreItems` finds `item_id`
 * and `total_of_purchases` under their own names.
 */
const asIs = (item: StoreTabItem) => item;

/**
 * Takes the opener as an argument, so that the columns can be described outside the component and
 * built once.
 */
const columnsOf = (openSales: (item: StoreTabItem) => void): TableColumns<StoreTabItem> => ({
  thumb_url: { component: StoreItemThumb },
  name: { label: 'vyx.admin.StoreItemList.Name' },
  coins: { label: 'vyx.admin.StoreItemList.Coins' },
  category_id: { label: 'vyx.admin.StoreItemList.Type', component: StoreItemCategory },
  total_of_purchases: {
    label: 'vyx.admin.StoreItemList.Sales',
    component: StoreItemSold,
    onOpen: openSales,
  },
});

/** Lists the items in a tab of the store, with buttons for changing and removing the tab. */
export function StoreTabItems({ competitionId, tab, onEditTab, onRemoved }: StoreTabItemsProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const isSubmitting = useAppSelector(({ ui }) => ui.isSubmitting);
  // The row whose sales are open; undefined while none are.
  const [sold, setSold] = useState<StoreTabItem>();
  // React keeps `setSold` the same for the component's whole life, so the empty dependency list
  // can't go stale, and the columns remain one object between renders.
  const columns = useMemo(() => columnsOf(setSold), []);
  const { avatar_store_tab_id: tabId, name, can_be_deleted } = tab;

  const list = useRecordList({
    entity: 'storeTabItems',
    command: 'ItemStoreManagement',
    load: (customerId) => loadStoreTabItems(customerId, competitionId, tabId),
    reload: ['competitionStoreItemsUser'],
    read: asIs,
    label: 'vyx.admin.StoreItemList.Item',
    plural: 'vyx.admin.StoreItemList.Items',
    testId: 'StoreItemList',
    id: 'item_id',
    name: 'name',
    columns,
    add: { command: 'ItemStoreManagement', params: { storeItemAction: 'new', tabId } },
    edit: {
      command: 'ItemStoreManagement',
      params: { storeItemAction: 'edit' as never, tabId, storeItemId: 'item_id' },
    },
    actions: [
      {
        ...DELETE_BUTTON,
        question: 'vyx.admin.StoreItemList.DeleteSelectedItems',
        // Reload the tabs afterwards, because this tab may be empty now, and only empty tabs can be removed.
        run: (items, _, traceOf) => (dispatch) =>
          dispatch(removeStoreItems(competitionId, tabId, items, traceOf)).finally(onRemoved),
      },
    ],
  });

  function removeTab() {
    // `catch` comes before `then`, so a failed deletion is logged and `onRemoved` still runs. The
    // parent loads its tabs again either way and shows what the service really holds.
    const remove = () => void dispatch(deleteStoreTab(competitionId, tab)).catch(logFailure).then(onRemoved);
    dispatch(
      showAlert({
        message: `${t('vyx.admin.StoreItemList.DoYouReallyWantToRemoveTheTab')} ${name}?`,
        onConfirm: remove,
      }),
    );
  }
  // The remove button follows `can_be_deleted` of the loaded tab, so it can appear only once the
  // parent has loaded the tabs again after the last item went.
  return (
    <>
      <EditorDefaultList<StoreTabItem>
        {...list}
        buttons={
          <>
            <Button size="small" look="outlined" icon="pen" disabled={isSubmitting} clickHandler={onEditTab}>
              {t('vyx.admin.StoreItemList.EditTab')}
            </Button>
            {can_be_deleted && (
              <Button size="small" look="danger" disabled={isSubmitting} clickHandler={removeTab}>
                {t('vyx.admin.StoreItemList.RemoveTab')}
              </Button>
            )}
          </>
        }
      />
      {sold && (
        <StoreItemSales
          competitionId={competitionId}
          item={sold}
          onRefunded={list.loadAgain}
          onClose={() => setSold(undefined)}
        />
      )}
    </>
  );
}
