import { type AvatarItem, toAvatarItem } from '~/core/avatar/avatarItem';
import {
  changeAvatarItemColor,
  loadUserAvatar,
  removeAvatarItem,
  setAvatarItem,
} from '~/core/avatar/userAvatar';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { isProduct, type StoreItem } from './storeItems';
import type { ItemWish } from './storeRules';

/** It goes with the person: another cut changes no colour. */
const HAIR = 'cabelo';

/** Puts an item on in the colour that the store shows it in. */
const tryOn =
  (item: AvatarItem): AppThunk =>
  (dispatch) => {
    dispatch(setAvatarItem(item));
    const { idCategory, loadItem, color } = item;
    if (idCategory === HAIR || !color) return;
    for (const category of [idCategory, loadItem?.idCategory]) {
      if (category) dispatch(changeAvatarItemColor({ category, color }));
    }
  };

interface Preview {
  item: StoreItem;
  wish: ItemWish;
  gender: string;
  /** whose avatar it is */
  userId: string | number;
  /** false once another screen has the avatar in hand */
  isAwaited: () => boolean;
}

/** Loads a person's avatar as it would look after the change. */
export const previewAvatar =
  ({ item, wish, gender, userId, isAwaited }: Preview): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    await dispatch(loadUserAvatar({ customerId, userId, gender, operation: 'C' }));
    // Real things are no part of an avatar.
    if (isProduct(item) || !isAwaited()) return;
    if (wish === 'takeOff') dispatch(removeAvatarItem(item.category));
    else dispatch(tryOn(toAvatarItem(null, item, 'store')));
  };
