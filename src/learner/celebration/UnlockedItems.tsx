import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { ItemStoreBuy } from '../store/ItemStoreBuy';
import { renewStore } from '../store/openStore';
import { isProduct, type StoreItem } from '../store/storeItems';
import { wishFor } from '../store/storeRules';

/** What an achievement has brought, with the environment whose store has it. */
export type UnlockedItem = StoreItem & { competitionId: string };

interface UnlockedItemsProps {
  items: UnlockedItem[];
  /** the first of them has been put on or left */
  onSeen: () => void;
}

/** Lets learners put on what they have unlocked, one item after the other. */
export function UnlockedItems({ items: [item], onSeen }: UnlockedItemsProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  if (!item) return null;
  return (
    <ItemStoreBuy
      key={`${item.competitionId} ${item.id}`}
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
