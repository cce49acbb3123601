import { type RequestConfig, type ServiceResponse, webServiceRequest } from '../http/httpClients';
import { isTrue } from '../legacy';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { buildAvatarXmlData } from './avatarLayers';

interface AvatarAnswer {
  ROOT?: { RETURN?: { sucess?: string; url?: string } };
}

/** The page may answer with a redirection that leads nowhere; what it says still counts. */
const answerOf = (failure: { response?: ServiceResponse<AvatarAnswer> }) => {
  if (failure.response?.status === 302) return failure.response;
  throw failure;
};

/** Sends a form to one of the pages that keep avatars; resolves with the address of the stored picture. */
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
    const { data } = await webServiceRequest<AvatarAnswer>(request, getState).catch(answerOf);
    const { sucess, url } = data.ROOT?.RETURN ?? {};
    if (!isTrue(sucess)) throw new Error('The service did not keep the avatar.');
    // People without a picture can buy a product all the same.
    return url ?? '';
  };

/** Saves a person's avatar as it is in the store, with its picture as a data address. */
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
  /** puts the item on, which buys it first unless it is theirs; false takes it off */
  using: boolean;
  systemSession: string;
  /** whose avatar it is; the session's person without it */
  userId?: string | number;
  /** the avatar's items, for a request that may go out when the store has another one */
  xmlData?: string;
}

/** Buys, puts on or takes off an item of the store, with the picture that comes of it. */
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
