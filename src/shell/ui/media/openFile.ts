import { openUrl } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { fileNameOf } from '~/core/files/fileNames';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { saveFile } from '~/core/files/saveFile';
import { isCustomDomain } from '~/core/session/instanceHost';
import type { AppThunk } from '~/core/store/store';

const isOnProductDomain = (address: string) =>
  new URL(address, window.location.href).hostname.endsWith(appConfig().productDomain);

/**
 * Opens a framed page in a new tab. On a company's own domain, the platform's pages open inside the course
 * window.
 */
export const openPage =
  (address: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!appConfig().courseAddressPassphrase || !isCustomDomain() || !isOnProductDomain(address))
      return openUrl(address);
    // Opened before the import, because browsers only allow new windows directly after a click.
    const opened = window.open('about:blank');
    const { showInCourseWindow } = await import('~/core/course/pageInCourseWindow');
    if (opened) dispatch(showInCourseWindow(opened, address));
  };

/** Downloads a stored file through a proxy, which works from any domain. */
export const downloadFile = async (address: string, name = fileNameOf(address)) =>
  saveFile(await fetchFileViaProxy(address), name);

/** Opens a file in a new tab. On a company's own domain, the platform's files are downloaded instead. */
export function openFile(address: string) {
  if (isCustomDomain() && isOnProductDomain(address)) return downloadFile(address);
  return openUrl(address);
}
