import { openUrl } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { fileNameOf } from '~/core/files/fileNames';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { saveFile } from '~/core/files/saveFile';
import { isCustomDomain } from '~/core/session/instanceHost';
import type { AppThunk } from '~/core/store/store';

const isOnProductDomain = (address: string) =>
  new URL(address, window.location.href).hostname.endsWith(appConfig().productDomain);

/** Opens a page that was framed. On a company's own host ours open within the course window. */
export const openPage =
  (address: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!appConfig().courseAddressPassphrase || !isCustomDomain() || !isOnProductDomain(address))
      return openUrl(address);
    // Browsers let a window open only at the press itself.
    const opened = window.open('about:blank');
    const { showInCourseWindow } = await import('~/core/course/pageInCourseWindow');
    if (opened) dispatch(showInCourseWindow(opened, address));
  };

/** Saves a file of the file store, whatever page asks for it. */
export const downloadFile = async (address: string, name = fileNameOf(address)) =>
  saveFile(await fetchFileViaProxy(address), name);

/** Opens a file, or saves it where a company's own host may not show one of ours. */
export function openFile(address: string) {
  if (isCustomDomain() && isOnProductDomain(address)) return downloadFile(address);
  return openUrl(address);
}
