/*
 * Picks one of three views from the filters: the item form if an action is set, the tabs of the
 * chosen environment's store, or a request to choose an environment. Changing the environment also
 * empties `tab`, because a tab id belongs to one store. The `key` on StoreTabs makes React mount
 * it afresh for another environment, so no local state carries over.
 */
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { chooseFirst } from '../kit/list/ListButtons';
import { ListFilterBar } from '../kit/list/ListFilterBar';
import { useListFilters } from '../kit/list/useListFilters';
import { StoreItemFormSwitch } from './StoreItemFormSwitch';
import { StoreTabs } from './StoreTabs';

/** Shows the store of an environment, or one of its items if the address names one. */
export default function StoreItemList() {
  const t = useTranslate();
  const { filters, changeFilters } = useListFilters('ItemStoreManagement');
  const { competitionId, storeItemAction } = filters;
  // This return has to stay below the hooks, which React needs in the same order on each render.
  // The form gets no props, because it reads the address itself.
  if (storeItemAction) return <StoreItemFormSwitch />;

  return (
    <div className="StoreItemList" data-testid="StoreItemList">
      <div className="EditorDefaultList__header">
        <ListFilterBar
          names={['competitionId']}
          testId="StoreItemList"
          filters={filters}
          changeFilters={(change) => changeFilters({ ...change, tab: '' })}
        />
      </div>
      {competitionId ? (
        <StoreTabs
          key={competitionId}
          competitionId={competitionId}
          tabId={filters.tab}
          onTabChange={(tab) => changeFilters({ tab })}
        />
      ) : (
        <FriendlyWarningMessage title={chooseFirst(t, 'competitionId')} />
      )}
    </div>
  );
}
