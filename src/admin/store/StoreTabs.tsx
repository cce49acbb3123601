/*
 * Loads a store's tabs and the item categories, then shows the tabs as navigation, with the list
 * of items inside the open one. The parent decides which tab is open: a click only reports an id
 * through `onTabChange`, and the choice comes back as `tabId`. `edited` holds what the tab form
 * works on, a stored tab or a new one with just its order. Saving or removing calls `loadAgain`.
 */
import { useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import { StoreTabForm } from './StoreTabForm';
import { StoreTabItems } from './StoreTabItems';
import { loadStoreItemCategories, loadStoreTabs, type StoreTab } from './storeRecords';

interface StoreTabsProps {
  competitionId: string;
  /** id of the open tab; the first tab if left out */
  tabId?: string;
  onTabChange: (tabId: string) => void;
}

/** The tabs of a store. Each loads its items when people open it. */
export function StoreTabs({ competitionId, tabId, onTabChange }: StoreTabsProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const { status, error, loadAgain, isRefreshing } = useScreenLoad(
    'storeTabs',
    loadStoreTabs(customerId, competitionId),
  );
  // The categories are read from the state elsewhere, such as in the item form, so the tabs don't
  // wait for them.
  useScreenLoad('storeItemCategories', loadStoreItemCategories(customerId));
  const tabs = useAppSelector((state) => selectResults(state, 'storeTabs'));
  const [edited, setEdited] = useState<Partial<StoreTab>>();
  // The early returns stay below the hooks, because React needs the same hooks in the same order
  // on each render.
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  // While refreshing, the old tabs stay on screen. A spinner here would unmount the open list and
  // lose its state.
  if (status === 'loading' && !isRefreshing) return <Spinner />;
  // A missing or unknown id gives -1, which becomes 0, the first tab. `place` counts from 0 but
  // `NavTabs` from 1, so the third tab has place 2 and is active as 3.
  const place = Math.max(
    0,
    tabs.findIndex((tab) => String(tab.avatar_store_tab_id) === tabId),
  );

  return (
    <>
      <NavTabs
        activeTab={place + 1}
        onTabChange={(next) => onTabChange(String(tabs[next - 1]?.avatar_store_tab_id ?? ''))}
      >
        {tabs.map((tab, index) => (
          <NavTab key={tab.avatar_store_tab_id} label={tab.name}>
            {index === place && (
              <StoreTabItems
                competitionId={competitionId}
                tab={tab}
                onEditTab={() => setEdited(tab)}
                onRemoved={loadAgain}
              />
            )}
          </NavTab>
        ))}
        <NavTab key="new" navType="icon" required={false}>
          <IconClickable
            icon="plus"
            label={t('vyx.admin.StoreTabForm.New')}
            testId="StoreItemList__BtnAddTab"
            onClick={() => setEdited({ order: tabs.length + 1 })}
          />
        </NavTab>
      </NavTabs>
      {edited && (
        <StoreTabForm
          competitionId={competitionId}
          tab={edited}
          onSaved={loadAgain}
          onClose={() => setEdited(undefined)}
        />
      )}
    </>
  );
}
