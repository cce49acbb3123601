import { matchPath, useLocation } from 'react-router';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useDialogTurn } from '~/shell/ui/dialogs/useDialogTurn';
import { ItemStoreBuy } from '../store/ItemStoreBuy';
import { renewStore } from '../store/openStore';
import { isProduct, type StoreItem } from '../store/storeItems';
import { wishFor } from '../store/storeRules';

/** What an achievement has brought, with the environment whose store has it. */
export type UnlockedItem = StoreItem & { competitionId: string };

/** Where people play, or have an avatar in hand that is not saved yet: what they have unlocked can wait. */
const BUSY_PLACES = ['/competition/:competitionId/round/*', '/competition/:competitionId/avatar/*'];

interface UnlockedItemsProps {
  items: UnlockedItem[];
  /** the first of them has been put on or left */
  onSeen: () => void;
}

/** Lets learners put on what they have unlocked, one item after the other. */
export function UnlockedItems({ items: [item], onSeen }: UnlockedItemsProps) {
  const { pathname } = useLocation();
  if (!item || BUSY_PLACES.some((place) => matchPath(place, pathname))) return null;
  // The key draws it anew on the page to which people are led meanwhile.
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
