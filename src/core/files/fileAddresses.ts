import { appConfig } from '../config';
import { fileExtension } from './fileNames';

/** A PDF that the legacy application makes on request. */
export const isCreatePdfUrl = (address: string) =>
  address.includes(`${appConfig().application.BASE_APP_URL}/createPdf/`);

/** The viewer page for PDFs in the file store. */
export const isOpenPdfUrl = (address: string) =>
  address.includes(`${appConfig().s3.BASE_BUCKET_URL}/_system/openpdf/openpdf.html`);

/** Whether an address is shown by a viewer for PDFs. */
export const isPdfAddress = (address: string) =>
  fileExtension(address) === 'pdf' || isCreatePdfUrl(address) || isOpenPdfUrl(address);

/** Some stored addresses hold a whole second one, which is the one that counts. */
export function lastHttpUrl(address: string): string {
  const last = address.lastIndexOf('http');
  return last > address.indexOf('http') ? address.slice(last) : address;
}

const VIDEO_PAGE = /(?:\/watch\/?\?(?:.*&)?v=|\/shorts\/|\byoutube\.com\/live\/|\/\/youtu\.be\/)([\w-]+)/i;

/** The video that an address of the public video site names. */
export const youtubeVideoId = (address: string | null | undefined): string | null =>
  VIDEO_PAGE.exec(address ?? '')?.[1] ?? null;

/** The address of a picture that was replaced at this time, so that browsers fetch it again. */
export function renewedAddress(address: string, replacedAt: number | null): string {
  if (!replacedAt || address.startsWith('data:')) return address;
  return `${address}${address.includes('?') ? '&' : '?'}t=${replacedAt}`;
}

/** Serves a stored file without telling where it is stored; activities are of the type "AT", materials "MC". */
export const hiddenFileAddress = (
  customerId: string | number,
  entityId: string | number,
  entityTypeId: string,
) =>
  `${appConfig().application.BASE_API_URL}/${customerId}/filemanager/file?entityId=${entityId}&entityTypeId=${entityTypeId}`;

/** The address of a file in the file store. A "#" in a name would cut it. */
export const storedFileAddress = (folder: string | undefined, fileName: string) =>
  [appConfig().s3.BASE_BUCKET_URL, folder, fileName].filter(Boolean).join('/').replaceAll('#', '%23');
