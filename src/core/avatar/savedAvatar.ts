import { save } from '../requests/saves';

type Id = string | number;

/** Values of the setting `avatar_type`: the kind of picture that represents people. */
export const AVATAR_TYPE_PHOTO = 'foto';
/** a picture composed of layers */
export const AVATAR_TYPE_LUDIC = 'ludico';
export const AVATAR_TYPE_MASCOT = 'mascote';
export const AVATAR_TYPE_NONE = 'nenhum';

/** Width and height of an avatar's saved picture, in pixels. */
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
