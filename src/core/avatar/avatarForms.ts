import { type RequestConfig, type ServiceResponse, webServiceRequest } from '../http/httpClients';
import { isTrue } from '../legacy';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { buildAvatarXmlData } from './avatarLayers';

interface AvatarBody {
  ROOT?: { RETURN?: { sucess?: string; url?: string } };
}

/**
 * The service may store an avatar but redirect to a missing page. The body of that response still holds the
 * result.
 */
const bodyOf = (failure: { response?: ServiceResponse<AvatarBody> }) => {
  if (failure.response?.status === 302) return failure.response;
  throw failure;
};

/** Sends a form to a legacy avatar page and returns the address of the stored picture. */
const postLegacyAvatarForm =
  (page: string, form: Record<string, string | number | boolean>): AppThunk<Promise<string>> =>
  async (_, getState) => {
    const fields = Object.entries(form).map((field) => field.map(encodeURIComponent).join('='));
    const request: RequestConfig = {
      url: `/${page}?returnFormat=json`,
      method: 'post',
      headers: { 'Content-type': 'application/x-www-form-urlencoded' },
      data: fields.join('&'),
    };
    const { data } = await webServiceRequest<AvatarBody>(request, getState).catch(bodyOf);
    const { sucess, url } = data.ROOT?.RETURN ?? {};
    if (!isTrue(sucess)) throw new Error('The service did not keep the avatar.');
    // When people without an avatar picture buy a product that avatars don't wear, the response contains no
    // address.
    return url ?? '';
  };

/**
 * Sends the signed-in person's avatar to the service, with its picture as a data URL. Returns the address of
 * the stored picture.
 */
export const saveAvatar =
  (picture: string, gender: string, genderDescription: string): AppThunk<Promise<string>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    return dispatch(
      postLegacyAvatarForm('SetAvatar.aspx', {
        avatar64: picture,
        customerId,
        gender: gender || 'f',
        xmlData: buildAvatarXmlData(getState()),
        userId,
        genderDescription,
      }),
    );
  };

export interface ItemChange {
  itemId: string | number;
  competitionId: string | number;
  /** hexadecimal without "#" */
  color: string;
  /** true buys the item if necessary and puts it on; false takes it off */
  using: boolean;
  systemSession: string;
  /** id of the avatar's owner; by default the signed-in person */
  userId?: string | number;
  /** items that the avatar wears; by default those of the avatar that the page has loaded */
  xmlData?: string;
}

/** Buys an item of the avatar shop, puts it on or takes it off, and stores the avatar's new picture. */
export const saveAvatarItem =
  (picture: string, change: ItemChange): AppThunk<Promise<string>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    return dispatch(
      postLegacyAvatarForm('SetAvatarItems.aspx', {
        avatar64: picture,
        avatarHeight: 160,
        avatarWidth: 130,
        competitionId: change.competitionId,
        color: change.color,
        customerId,
        itemId: change.itemId,
        xmlData: change.xmlData ?? buildAvatarXmlData(getState()),
        userId: change.userId ?? userId,
        using: change.using,
        session: change.systemSession,
      }),
    );
  };
