import { openUrl, openWhenKnown } from '~/core/addresses';
import { appConfig } from '~/core/config';
import { fileNameOf } from '~/core/files/fileNames';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { saveFile } from '~/core/files/saveFile';
import { isCustomDomain } from '~/core/session/instanceHost';

const isOnProductDomain = (address: string) =>
  new URL(address, window.location.href).hostname.endsWith(appConfig().productDomain);

const COURSE_WINDOW = '/_system/components/courseWindow/CourseWindow.html';

/** Opens a page that was framed. On a company's own host ours open within the course window. */
export async function openPage(address: string) {
  const { courseAddressPassphrase, s3 } = appConfig();
  if (!courseAddressPassphrase || !isCustomDomain() || !isOnProductDomain(address)) return openUrl(address);
  await openWhenKnown(async () => {
    const { textCipher } = await import('~/core/textCipher');
    const courseUrl = encodeURIComponent(textCipher.encrypt(address));
    return `${s3.BASE_BUCKET_URL}${COURSE_WINDOW}?courseUrl=${courseUrl}`;
  });
}

/** Saves a file of the file store, whatever page asks for it. */
export const downloadFile = async (address: string, name = fileNameOf(address)) =>
  saveFile(await fetchFileViaProxy(address), name);

/** Opens a file, or saves it where a company's own host may not show one of ours. */
export function openFile(address: string) {
  if (isCustomDomain() && isOnProductDomain(address)) return downloadFile(address);
  return openUrl(address);
}
