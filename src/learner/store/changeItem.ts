import { type ItemChange, saveAvatarItem } from '~/core/avatar/avatarForms';
import type { AvatarItem } from '~/core/avatar/avatarItem';
import { avatarXmlData } from '~/core/avatar/avatarLayers';
import { PICTURE_SIZE } from '~/core/avatar/savedAvatar';
import type { AppThunk } from '~/core/store/store';
import { avatarAsPng } from '../avatar/drawAvatar';
import { loadAllLayers } from '../avatar/itemPictures';
import { type Bought, pay } from './pay';

/**
 * Buys an item, puts it on or takes it off. `worn` is the whole avatar afterwards. If `bought` is given,
 * trying again never pays twice.
 */
export const changeItem =
  (worn: AvatarItem[], change: ItemChange, bought?: Bought): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const picture = avatarAsPng(await loadAllLayers(worn), PICTURE_SIZE, PICTURE_SIZE);
    const request = saveAvatarItem(picture, { ...change, xmlData: avatarXmlData(worn) });
    if (bought) await dispatch(pay(bought, request));
    else await dispatch(request);
  };
