import { openUrl, readAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { fileNameOf } from '~/core/files/fileNames';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { saveFile } from '~/core/files/saveFile';
import { isCustomDomain } from '~/core/session/instanceHost';
import type { AppThunk } from '~/core/store/store';

/** Whether an address is on the platform's domain or in its file store. */
function isOurs(address: string): boolean {
  const { productDomain, s3 } = appConfig();
  const url = readAddress(address);
  return url?.hostname.endsWith(productDomain) || url?.origin === readAddress(s3.BASE_BUCKET_URL)?.origin;
}

/**
 * Opens a framed page in a new tab. If the application runs on a company's own domain, the new tab hides the
 * addresses of the platform's pages.
 */
export const openPage =
  (address: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!appConfig().courseAddressPassphrase || !isCustomDomain() || !isOurs(address))
      return openUrl(address);
    // The window opens before the import, because browsers only allow new windows directly after a click.
    const opened = window.open('about:blank');
    const { showInCourseWindow } = await import('~/core/course/pageInCourseWindow');
    if (opened) dispatch(showInCourseWindow(opened, address));
  };

/** Downloads a stored file through a proxy, which works from any domain. */
export const downloadFile = async (address: string, name = fileNameOf(address)) =>
  saveFile(await fetchFileViaProxy(address), name);

/**
 * Opens a file in a new tab. If the application runs on a company's own domain, the platform's files are
 * downloaded instead.
 */
export function openFile(address: string) {
  if (isCustomDomain() && isOurs(address)) return downloadFile(address);
  return openUrl(address);
}
