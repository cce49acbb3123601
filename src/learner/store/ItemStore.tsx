/*
 * Renders an environment's store page, with the learner's coins, partner offers and avatar above
 * the items in their tabs. Opening the page runs openStore, which empties the item list in the
 * shared state and fills it again; the shelves read that list through selectStoreTabs, not from
 * the result of the load. Pressing an item turns it into a wish, which ends in a notice or opens
 * the ItemStoreBuy dialog. When the dialog reports a change, renewStore refreshes coins and items,
 * and the open dialog receives the new version of its item.
 */
import { useState } from 'react';
import { useParams } from 'react-router';
import { addNotificationError } from '~/core/notifications/notices';
import { useLoad } from '~/core/requests/useLoad';
import { useRequest } from '~/core/requests/useRequest';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Panel } from '~/learner/layout/Panel';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { UserAvatar } from '../identity/UserAvatar';
import { EmptyState } from '../layout/EmptyState';
import { RetryMessage } from '../RetryMessage';
import './ItemStore.css';
import { ItemStoreBuy } from './ItemStoreBuy';
import { ItemStoreItem } from './ItemStoreItem';
import { openStore, renewStore } from './openStore';
import { ItemStoreBalance } from './partners/ItemStoreBalance';
import { ItemStoreBalanceLabel } from './partners/ItemStoreBalanceLabel';
import { ItemStoreConquistePontos } from './partners/ItemStoreConquistePontos';
import { getPartners } from './partners/partners';
import { type StoreItem, selectStoreTabs } from './storeItems';
import { type ItemWish, refusalOf, wishFor } from './storeRules';

export function ItemStore() {
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const store = useLoad('competitionStoreItemsUser', openStore(competitionId), competitionId);
  // While there is no answer, partners is an empty object, so both flags are undefined and neither
  // offer shows. The items don't wait for this request.
  const { data: partners = {}, loadAgain } = useRequest(getPartners(competitionId), competitionId);

  function retry() {
    store.loadAgain();
    // Partners' offers load separately from the store's items, and may have failed as well.
    loadAgain();
  }

  return (
    <div className={classNames('ItemStore', isExpanded && 'ItemStore--expandedView')}>
      <EditorShortcut place="store" facts={{ competitionId }} />
      <Panel>
        <header className="ItemStore__header">
          <div className="ItemStore__header__col1">
            <h1 className="ItemStore__header__title">{t('vyx.admin.AvatarEditor.StoreItemsTitle')}</h1>
            <ItemStoreBalanceLabel />
            <div className="ItemStore__header__partners">
              {partners.is_gift_premium_enabled && (
                <ItemStoreBalance
                  canTransferCoins={partners.can_transfer_coins}
                  minCoins={partners.min_of_coins_to_be_able_to_transfer}
                />
              )}
              {partners.is_conquiste_pontos_enabled && <ItemStoreConquistePontos />}
            </div>
          </div>
          <div className="ItemStore__header__col2 ItemStore__body__preview">
            <UserAvatar size="large" />
          </div>
        </header>
        <div className="ItemStore__body">
          {store.status === 'loading' ? <Spinner /> : <Shelves error={store.error} onRetry={retry} />}
        </div>
      </Panel>
    </div>
  );
}

/**
 * Serves two cases: a store without tabs, and a chosen tab that has no items.
 */
function EmptyShelves() {
  const t = useTranslate();
  return <EmptyState icon="custom-store-outline" text={t('vyx.store.empty')} />;
}

/**
 * Tabs take precedence over the error: as long as there is one tab, its items stay visible even if
 * error is set. Without tabs, an error leads to the message with a retry, and no error means that
 * the store is empty.
 */
function Shelves({ error, onRetry }: { error?: Error; onRetry: () => void }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { competitionId = '' } = useParams();
  const tabs = useAppSelector(selectStoreTabs);
  // Undefined until a tab is pressed. The id is kept rather than the tab itself, so that a reload
  // can replace the items while the same tab stays chosen.
  const [tabId, setTabId] = useState<string>();
  // The wish is fixed when the item is pressed. After a purchase the reloaded item may count as
  // owned, and working out the wish again would turn an open purchase dialog into one for putting
  // the item on.
  const [wanted, setWanted] = useState<{ item: StoreItem; wish: ItemWish }>();
  // Falls back to the first tab at the start, and also if the chosen one is gone after a reload.
  // It is undefined only if there are no tabs at all.
  const tab = tabs.find(({ id }) => id === tabId) ?? tabs[0];
  if (!tab) {
    if (!error) return <EmptyShelves />;
    return <RetryMessage text={t('vyx.store.notloaded')} error={error} onRetry={onRetry} />;
  }

  function choose(item: StoreItem) {
    const wish = wishFor(item);
    // Clothes can't be taken off, so a notice says that at once. For other items, a dialog opens, which
    // itself tells what is not possible.
    const refusal = wish === 'takeOff' && refusalOf({ wish, item, coins: 0 });
    // For buying and putting on, refusal is simply false, so the dialog opens. The 0 coins passed
    // above don't matter, because taking an item off costs nothing.
    if (refusal) dispatch(addNotificationError(t(refusal)));
    else setWanted({ item, wish });
  }
  // The active button is given as a position counted from 1, so the third tab, with index 2, gives
  // 3. The dialog looks up its item in the shown tab, and keeps the pressed version if the item is
  // no longer there.
  return (
    <>
      <div className="ItemStore__body__tab">
        <ButtonGroup activeButton={tabs.indexOf(tab) + 1}>
          {tabs.map(({ id, name }) => (
            <Button key={id} clickHandler={() => setTabId(id)}>
              {name}
            </Button>
          ))}
        </ButtonGroup>
      </div>
      {tab.items.length ? (
        <div className="ItemStore__body__items">
          {tab.items.map((item) => (
            <ItemStoreItem key={item.id} item={item} onClick={() => choose(item)} />
          ))}
        </div>
      ) : (
        <EmptyShelves />
      )}
      {wanted && (
        <ItemStoreBuy
          // Shows the newest version of the item, because a failed purchase reloads the store.
          item={tab.items.find(({ id }) => id === wanted.item.id) ?? wanted.item}
          wish={wanted.wish}
          competitionId={competitionId}
          onDataChange={() => dispatch(renewStore(competitionId))}
          onClose={() => setWanted(undefined)}
        />
      )}
    </>
  );
}
