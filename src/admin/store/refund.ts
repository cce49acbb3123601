import { type ItemChange, saveAvatarItem } from '~/core/avatar/avatarForms';
import type { AvatarItem } from '~/core/avatar/avatarItem';
import { avatarXmlData, fromBackToFront } from '~/core/avatar/avatarLayers';
import { PICTURE_SIZE } from '~/core/avatar/savedAvatar';
import { loadUserAvatar, readAvatar, withoutCategory } from '~/core/avatar/userAvatar';
import { webServiceRequest } from '~/core/http/httpClients';
import { sameId } from '~/core/legacy';
import { tellLegacyFailure } from '~/core/requests/failureMessages';
import { query } from '~/core/requests/queries';
import { save } from '~/core/requests/saves';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { avatarAsPng } from '~/learner/avatar/drawAvatar';
import { loadAllLayers } from '~/learner/avatar/itemPictures';
import { fetchItem } from '~/learner/store/pay';
import { loadStoreItemPurchases, PRODUCTS, type StorePurchase } from './storeRecords';

const CLOTHES = 'roupa';

type Operation = 'C' | 'N';

/**
 * Loads the buyer's avatar without changing the application's state, which may hold an avatar that the
 * administrator is editing.
 */
const fetchAvatar =
  ({ user }: StorePurchase, operation: Operation): AppThunk<Promise<AvatarItem[]>> =>
  async (_, getState) => {
    const { customerId } = selectIdentity(getState());
    const { url, params } = loadUserAvatar({
      customerId,
      userId: user.user_id,
      operation,
      gender: user.gender?.toLowerCase() ?? undefined,
    }).options();
    return readAvatar((await webServiceRequest({ url, params }, getState)).data).items;
  };

interface Undressed {
  /** data URL of a PNG */
  picture: string;
  xmlData: string;
}

/**
 * The buyer's avatar without the purchased item and the item that was put on together with it; undefined if
 * the buyer doesn't wear the item.
 */
export const avatarWithout =
  (competitionId: string, purchase: StorePurchase): AppThunk<Promise<Undressed | undefined>> =>
  async (dispatch) => {
    if (purchase.item.category.category_id === PRODUCTS) return;
    const worn = await dispatch(fetchAvatar(purchase, 'C'));
    const item = worn.find(({ idItem }) => sameId(idItem, purchase.item_id));
    if (!item) return;
    const sold = await dispatch(fetchItem({ itemId: String(purchase.item_id), competitionId }));
    const others = withoutCategory(worn, item.idCategory).filter(
      ({ idItem }) => !sameId(idItem, sold?.LOAD?.itemId),
    );
    if (item.idCategory === CLOTHES) {
      // The avatar can't go without clothes, so it gets those of a new avatar in place of the refunded ones.
      const first = await dispatch(fetchAvatar(purchase, 'N'));
      others.push(...first.filter(({ idCategory }) => idCategory === CLOTHES));
    }
    const layers = await loadAllLayers(fromBackToFront(others));
    return { picture: avatarAsPng(layers, PICTURE_SIZE, PICTURE_SIZE), xmlData: avatarXmlData(others) };
  };

/** Removes a purchased item from the buyer's current avatar. */
const undress =
  (competitionId: string, purchase: StorePurchase): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const undressed = await dispatch(avatarWithout(competitionId, purchase));
    if (!undressed) return;
    const change: ItemChange = {
      itemId: purchase.item_id,
      competitionId,
      color: '',
      using: false,
      systemSession: 'store',
      userId: purchase.user.user_id,
      xmlData: undressed.xmlData,
    };
    await dispatch(saveAvatarItem(undressed.picture, change));
  };

/**
 * Checks whether the purchase still exists. If another administrator has refunded it, the buyer may have
 * bought the item again, and must not lose the new one.
 */
const isStillThere =
  (competitionId: string, purchase: StorePurchase): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const request = loadStoreItemPurchases(customerId, competitionId, purchase.item_id).options();
    const { results = [] } = await dispatch(query<{ results?: StorePurchase[] }>(request, { silent: true }));
    const id = purchase.user_purchased_store_item_id;
    return results.some((one) => one.user_purchased_store_item_id === id);
  };

/**
 * Refunds a purchase: removes the item from the avatar, then returns the coins. A purchase that was refunded
 * before is left alone.
 */
export const refundPurchase =
  (competitionId: string, purchase: StorePurchase): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { item_id: itemId, user, user_purchased_store_item_id: userPurchasedStoreItemId } = purchase;
    try {
      if (await dispatch(isStillThere(competitionId, purchase)))
        await dispatch(undress(competitionId, purchase));
    } catch (error) {
      await dispatch(tellLegacyFailure(error, 'vyx.avata.notsaved'));
      throw error;
    }
    await dispatch(
      save(
        {
          url: `/${customerId}/users/${user.user_id}/items/store/${itemId}`,
          method: 'delete',
          params: { userPurchasedStoreItemId },
        },
        {
          isRemoval: true,
          trace: traceRemoved(
            loadStoreItemPurchases(customerId, competitionId, itemId),
            (one: StorePurchase) => one.user_purchased_store_item_id,
            [userPurchasedStoreItemId],
          ),
        },
      ),
    );
  };
