import { matchPath, useLocation } from 'react-router';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useDialogTurn } from '~/shell/ui/dialogs/useDialogTurn';
import { ItemStoreBuy } from '../store/ItemStoreBuy';
import { renewStore } from '../store/openStore';
import { isProduct, type StoreItem } from '../store/storeItems';
import { wishFor } from '../store/storeRules';

/** An item that an achievement has unlocked, with the environment whose store contains it. */
export type UnlockedItem = StoreItem & { competitionId: string };

/** Pages on which no item is offered, because the learner is in a module or may be editing the avatar. */
const BUSY_PLACES = ['/competition/:competitionId/round/*', '/competition/:competitionId/avatar/*'];

interface UnlockedItemsProps {
  items: UnlockedItem[];
  /** Called when the learner has put on or declined the first item. */
  onSeen: () => void;
}

/** Offers unlocked items, one after the other, to put on. */
export function UnlockedItems({ items: [item], onSeen }: UnlockedItemsProps) {
  const { pathname } = useLocation();
  if (!item || BUSY_PLACES.some((place) => matchPath(place, pathname))) return null;
  // Leaving a page closes the dialog. The key opens it again on the next page, because the learner has not
  // decided yet.
  return <Unlocked key={`${pathname} ${item.competitionId} ${item.id}`} item={item} onSeen={onSeen} />;
}

function Unlocked({ item, onSeen }: { item: UnlockedItem; onSeen: () => void }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  if (!useDialogTurn()) return null;
  return (
    <ItemStoreBuy
      item={item}
      wish={wishFor({ ...item, using: 'false' })}
      competitionId={item.competitionId}
      title={t('vyx.admin.AchievementListenerUpdateAvatar.itemUnlocked')}
      description={isProduct(item) ? undefined : t('vyx.store.equipitem')}
      skipBuyItemWhenConfirm={isProduct(item)}
      onDataChange={() => dispatch(renewStore(item.competitionId))}
      onClose={onSeen}
    />
  );
}
