import { selectUserAvatarItems } from '~/core/avatar/avatarLayers';
import { addNotificationError } from '~/core/notifications/notices';
import { tellLegacyFailure } from '~/core/requests/failureMessages';
import { SentBefore } from '~/core/requests/sendOnce';
import type { AppThunk } from '~/core/store/store';
import { updateAvatarTimestamp } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';
import { changeItem } from './changeItem';
import { hearOfAchievements } from './openStore';
import { hasNewPrice } from './pay';
import { isProduct, type StoreItem } from './storeItems';
import type { ItemWish } from './storeRules';

interface WishedItem {
  item: StoreItem;
  wish: ItemWish;
  competitionId: string;
  color: string;
  userId: string | number;
}

/** "outdated": the item's price has changed, or the learner does not own the item any more. */
type WishOutcome = 'done' | 'outdated' | 'failed';

/**
 * Buys an item, puts it on or takes it off, with the avatar as the page shows it. A notice tells why the
 * outcome is not "done".
 */
export const fulfilWish =
  ({ item, wish, competitionId, color, userId }: WishedItem): AppThunk<Promise<WishOutcome>> =>
  async (dispatch, getState) => {
    const worn = selectUserAvatarItems(getState());
    const using = wish !== 'takeOff';
    const price = wish === 'buy' ? Number(item.price) : 0;
    const bought = {
      itemId: item.id,
      competitionId,
      count: Number(item.totalOfUnitsPurchasedByTheUser) || 0,
    };
    if (using && (await dispatch(hasNewPrice(bought, price)))) {
      const reason = wish === 'buy' ? 'vyx.store.pricechanged' : 'vyx.store.notyours';
      dispatch(addNotificationError(await dispatch(translateAsync(reason))));
      return 'outdated';
    }
    // Even a free product is protected against being bought twice, because each purchase adds another one.
    const isPaid = price > 0 || (wish === 'buy' && isProduct(item));
    const change = { itemId: item.id, competitionId, color, using, systemSession: 'store', userId };
    try {
      await dispatch(changeItem(worn, change, isPaid ? bought : undefined));
    } catch (failure) {
      const errorKey = wish === 'buy' ? 'vyx.store.notbought' : 'vyx.avata.notsaved';
      if (!(failure instanceof SentBefore)) await dispatch(tellLegacyFailure(failure, errorKey));
      return 'failed';
    }
    // Makes browsers load the avatar's picture again. After a failure this must not happen, because the old
    // picture would disappear offline.
    dispatch(updateAvatarTimestamp());
    if (wish === 'buy') dispatch(hearOfAchievements(competitionId));
    return 'done';
  };
