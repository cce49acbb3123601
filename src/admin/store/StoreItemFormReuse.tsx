/*
 * Offers the items of another environment's store for reuse, in steps that depend on each other.
 * Choosing an environment requests its tabs, choosing a tab requests the items on offer, and the
 * ticked rows go to `reuseItems` in one dispatch. The chosen source lives in local state, while
 * the target tab comes from the address. A successful run clears the ticks and leaves the editor;
 * a failed one stays on the page and loads the offer again.
 */
import { useMemo, useState } from 'react';
import { logFailure } from '~/core/log';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Select } from '~/shell/ui/inputs/Select';
import { Table } from '~/shell/ui/table/Table';
import type { SelectedRow } from '~/shell/ui/table/types';
import { RecordSelect } from '../kit/choices/RecordSelect';
import { useEditorAddress } from '../kit/editors/useEditorAddress';
import { useEditorHost } from '../kit/host/editorHost';
import { useOpenWork } from '../kit/host/useOpenWork';
import { useSaving } from '../kit/host/useSaving';
import { LoadFailed } from '../kit/LoadFailed';
import { textInPortuguese } from '../kit/languageTexts';
import { useScreenLoad } from '../kit/useScreenLoads';
import { findReusable, reuseItems } from './reuse';
import './StoreItemFormReuse.css';
import { StoreItemCategory } from './StoreItemCategory';
import { StoreItemThumb } from './StoreItemThumb';
import { loadStoreItemCategories, loadStoreTabs, type StoreTab, type StoreTabItem } from './storeRecords';

/** Loads the tabs of another environment's store. */
function useTabsOf(competitionId: string | undefined) {
  const { customerId } = useAppSelector(selectIdentity);
  // Until an environment is chosen there is no query to hand over. The caller reads the tabs from
  // the result of this request and not through a selector on the shared records.
  return useRequest(
    competitionId
      ? query<{ results?: StoreTab[] }>(loadStoreTabs(customerId, competitionId).options(), { silent: true })
      : undefined,
  );
}

/** Adds items of another environment's store to a tab of the store that is being edited. */
export function StoreItemFormReuse() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { goBack } = useEditorHost();
  // These two ids name the target that receives the items. `source` below has fields of the same
  // names for the store the items come from, so the two must not be mixed up.
  const { competitionId = '', tabId = '' } = useEditorAddress().address;
  const { customerId } = useAppSelector(selectIdentity);
  // StoreItemCategory loads nothing itself. Without this load the type column would have to fall
  // back to raw category ids.
  useScreenLoad('storeItemCategories', loadStoreItemCategories(customerId));
  // Picking an environment replaces the whole object and so drops the tab, which belonged to the
  // former environment. Picking a tab keeps the environment.
  const [source, setSource] = useState<{ competitionId?: string; tabId?: string }>({});
  const [selected, setSelected] = useState<SelectedRow<StoreTabItem>[]>([]);
  const { isSaving, saving, wait } = useSaving();
  // Ticked rows count as unsaved work, which is why `reuse` has to clear them before it leaves.
  useOpenWork({ hasChanges: () => selected.length > 0, saving });

  const tabs = useTabsOf(source.competitionId);
  // Items are requested once both parts of the source are known. The second argument changes with
  // the choice: environment '7' alone gives {"competitionId":"7"}, and tab '3' then gives
  // {"competitionId":"7","tabId":"3"}. A tab set back to undefined drops out of the text again.
  const items = useRequest(
    source.competitionId && source.tabId
      ? findReusable(competitionId, source.competitionId, source.tabId)
      : undefined,
    JSON.stringify(source),
  );
  // The value 0 is the entry for "nothing chosen"; the select's handler turns its text '0' back
  // into undefined. A tab without a Portuguese text is listed under its plain `name`.
  const tabOptions = useMemo(
    () => [
      { value: 0, label: t('vyx.admin.StoreItemFormReuse.SelectAnOption') },
      ...(tabs.data?.results ?? []).map(({ avatar_store_tab_id, name, languages }) => ({
        value: avatar_store_tab_id,
        label: textInPortuguese(languages) || name,
      })),
    ],
    [t, tabs.data],
  );
  // The ticks belong to the rows of the former source. If they stayed, the button would still
  // count and send items that the table no longer shows.
  function choose(next: typeof source) {
    setSource(next);
    setSelected([]);
  }
  async function reuse() {
    try {
      // The ticks are cleared after the dispatch has succeeded, so a failure leaves the selection
      // as it was.
      await dispatch(reuseItems({ competitionId, tabId }, selected));
      setSelected([]);
    } catch (error) {
      // Load the offered items again, because some may have been added before the failure.
      items.loadAgain();
      // Returning here skips `goBack`, so the page stays open for another try.
      return logFailure(error);
    }
    // Goes back only after the ticks are cleared, because `goBack` would ask about unsaved work.
    setTimeout(goBack);
  }
  // Before the first result the list counts as empty. The "nothing" message therefore also tests
  // for the status 'loaded', or it would appear during loading.
  const rows = items.data ?? [];

  return (
    <div className="StoreItemFormReuse">
      <h2 className="text-md">{t('vyx.admin.StoreItemFormReuse.ReuseItem')}</h2>
      <div className="EditorDefaultList__header">
        <RecordSelect
          of="competitionId"
          size="medium"
          label={t('vyx.admin.StoreItemFormReuse.SelectCompetition')}
          value={source.competitionId}
          onChange={(value) => choose({ competitionId: value ? String(value) : undefined })}
        />
        <Select
          id="SelectedTab"
          size="medium"
          label={t('vyx.admin.StoreItemFormReuse.SelectTab')}
          options={tabOptions}
          value={source.tabId ?? 0}
          disabled={!tabs.data}
          onChange={({ target }) =>
            choose({ ...source, tabId: target.value === '0' ? undefined : target.value })
          }
        />
      </div>
      {(tabs.status === 'loading' || items.status === 'loading') && <Spinner />}
      {tabs.status === 'failed' && <LoadFailed error={tabs.error} onRetry={tabs.loadAgain} />}
      {items.status === 'failed' && <LoadFailed error={items.error} onRetry={items.loadAgain} />}
      {source.tabId && items.status === 'loaded' && rows.length === 0 && (
        <FriendlyWarningMessage title={t('vyx.admin.StoreItemFormReuse.Nothing')} />
      )}
      {items.status === 'loaded' && rows.length > 0 && (
        <div className="StoreIremFormReuse__table">
          <Table<StoreTabItem>
            data={rows}
            keyField="item_id"
            nameField="name"
            hasCheckbox
            rowsChecked={selected}
            onSelectedChange={setSelected}
            columns={{
              thumb_url: { component: StoreItemThumb },
              name: { label: t('vyx.admin.StoreItemFormReuse.Name') },
              coins: { label: t('vyx.admin.StoreItemFormReuse.Coins') },
              quantity_in_stock: { label: t('vyx.admin.StoreItemFormReuse.Stock') },
              category_id: { label: t('vyx.admin.StoreItemFormReuse.Type'), component: StoreItemCategory },
            }}
          />
          <Button
            size="small"
            disabled={selected.length === 0 || isSaving}
            clickHandler={() => wait(reuse())}
          >
            {`${t('vyx.admin.StoreItemFormReuse.ReuseSelectedItem')} (${selected.length})`}
          </Button>
        </div>
      )}
    </div>
  );
}
