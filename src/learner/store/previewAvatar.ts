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

/** Hair keeps the person's colour, whichever haircut is tried on. */
const HAIR = 'cabelo';

/** Puts an item on the avatar in the colour that the store shows. */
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
  /** Id of the person whose avatar is shown. */
  userId: string | number;
  /**
   * Returns false once the learner has closed the preview. The loaded avatar must not be changed after that,
   * because other screens show it, too.
   */
  isAwaited: () => boolean;
}

/** Loads a person's avatar, and changes it to look as it would with the item put on or taken off. */
export const previewAvatar =
  ({ item, wish, gender, userId, isAwaited }: Preview): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    await dispatch(loadUserAvatar({ customerId, userId, gender, operation: 'C' }));
    // Products are not part of an avatar.
    if (isProduct(item) || !isAwaited()) return;
    if (wish === 'takeOff') dispatch(removeAvatarItem(item.category));
    else dispatch(tryOn(toAvatarItem(null, item, 'store')));
  };
