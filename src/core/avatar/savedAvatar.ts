import { save } from '../http/saves';

type Id = string | number;

/** Kinds of picture that can stand for a person, as the setting `avatar_type` names them. */
export const AVATAR_TYPE_PHOTO = 'foto';
/** composed of layers */
export const AVATAR_TYPE_LUDIC = 'ludico';
export const AVATAR_TYPE_MASCOT = 'mascote';
export const AVATAR_TYPE_NONE = 'nenhum';

/** Width and height of a composed avatar's stored picture, in pixels. */
export const PICTURE_SIZE = 214;

export const resetAvatarUserAsync = (userId: Id, customerId: Id) =>
  save({ url: `/${customerId}/users/${userId}/resetAvatar`, method: 'put' });

export const updateAvatarMascotUserAsync = (
  userId: Id,
  customerId: Id,
  gender: string,
  urlAvatarMascot: string,
) =>
  save({
    url: `/${customerId}/users/${userId}/updateAvatarMascot/`,
    method: 'put',
    params: { gender, urlAvatarMascot },
  });
