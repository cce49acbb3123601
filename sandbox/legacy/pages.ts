/*
 * Handles uploaded profile photos, device registration for push notifications and a cache request
 * that needs no work. A photo and a drawn avatar share the person's `thumb`, so saving a photo
 * also discards the avatar's items.
 */
import type { Call, Family } from '../kit/family';
import { typeOf } from '../kit/fileStore';
import { refuse } from '../kit/refusal';
import { accountOf, findPerson, ownRecord } from '../world/people';

const PHOTO_TYPES = ['jpeg', 'jpg', 'png', 'gif'];

/** Saves a photo, sent as a data URL, as the person's picture. */
function savePhoto(call: Call) {
  const { instance, files, clock } = call;
  const { userId = '', image = '', filetype = 'jpeg', fileName } = call.body<Record<string, string>>();
  const person = ownRecord(call, userId);
  const [, content] = image.match(/^data:image\/[\w.+-]+;base64,(.+)$/s) ?? [];
  // `filetype` becomes the file's extension, from which `typeOf` gets the content type, so only
  // the listed values are accepted.
  if (!content || !PHOTO_TYPES.includes(filetype)) throw refuse(400, 'Envie uma imagem.');
  const path = `${instance.customer_id}/avatares/${person.user_id}-${clock.now().getTime()}.${filetype}`;
  files.save(path, Buffer.from(content, 'base64'), typeOf(path));
  // People who remove their picture send an empty picture with the name `sem_avatar`.
  person.thumb = fileName === 'sem_avatar' ? '' : `{origin}/files/${path}`;
  // Otherwise the account would still describe an avatar that the picture no longer shows.
  accountOf(instance, person).avatar = undefined;
  return new Response('<root><return sucess="true" /></root>', { headers: { 'content-type': 'text/xml' } });
}

export const pages: Family = {
  visitors: {
    'GET /ws/setClearCache.aspx': () => new Response('ok'),

    /** Devices register for push notifications without a session. */
    'GET /app/pushNotification/SetUserMobileSettings.aspx': ({ instance, query }) => {
      const { devices } = accountOf(instance, findPerson(instance, query.get('userId') ?? ''));
      const token = query.get('registrationId') ?? '';
      // A device may register repeatedly; a known token is kept once, with the system it first
      // came with. A request without a token changes nothing and still gets `ok`.
      if (token && !devices.some((device) => device.token === token)) {
        devices.push({ system: query.get('mobileSo') ?? '', token });
      }
      return new Response('ok');
    },
  },
  people: { 'POST /ws/fileUpload/UserPhotoUploader.ashx': savePhoto },
};
