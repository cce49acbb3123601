import { appConfig } from '../config';
import { fileExtension } from './fileNames';

/** Whether the legacy application creates this PDF on request. */
export const isCreatePdfUrl = (address: string) =>
  address.includes(`${appConfig().application.BASE_APP_URL}/createPdf/`);

/** Whether the address is the file store's PDF viewer. */
export const isOpenPdfUrl = (address: string) =>
  address.includes(`${appConfig().s3.BASE_BUCKET_URL}/_system/openpdf/openpdf.html`);

export const isPdfAddress = (address: string) =>
  fileExtension(address) === 'pdf' || isCreatePdfUrl(address) || isOpenPdfUrl(address);

/** Some stored addresses contain a second address, which is the valid one. */
export function lastHttpUrl(address: string): string {
  const last = address.lastIndexOf('http');
  return last > address.indexOf('http') ? address.slice(last) : address;
}

const VIDEO_PAGE =
  /(?:\/watch\/?\?(?:.*?&)?v=|\/shorts\/|\byoutube\.com\/(?:(?:live|shorts)\/|.*?\bv=)|\/\/youtu\.be\/)([\w-]+)/i;

/** The id of a video on the public video site; null for other addresses. */
export const youtubeVideoId = (address: string | null | undefined): string | null =>
  VIDEO_PAGE.exec(address ?? '')?.[1] ?? null;

/** Adds the time of the last change to a picture's address, so that browsers load the new one. */
export function renewedAddress(address: string, replacedAt: number | null): string {
  if (!replacedAt || address.startsWith('data:')) return address;
  return `${address}${address.includes('?') ? '&' : '?'}t=${replacedAt}`;
}

/**
 * An address for a stored file that hides where it is stored. The type is "AT" for activities, "MC" for
 * materials.
 */
export const hiddenFileAddress = (
  customerId: string | number,
  entityId: string | number,
  entityTypeId: string,
) =>
  `${appConfig().application.BASE_API_URL}/${customerId}/filemanager/file?entityId=${entityId}&entityTypeId=${entityTypeId}`;

/** The address of a file in the file store. Escapes "#", which would cut off the name. */
export const storedFileAddress = (folder: string | undefined, fileName: string) =>
  [appConfig().s3.BASE_BUCKET_URL, folder, fileName].filter(Boolean).join('/').replaceAll('#', '%23');
