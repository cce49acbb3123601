import { openUrl } from '~/core/addresses';
import { appConfig } from '~/core/config';
import { fileNameOf } from '~/core/files/fileNames';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { saveFile } from '~/core/files/saveFile';
import { isCustomDomain } from '~/core/session/instanceHost';

const isOnProductDomain = (address: string) =>
  new URL(address, window.location.href).hostname.endsWith(appConfig().productDomain);

/** Saves a file of the file store, whatever page asks for it. */
export const downloadFile = async (address: string, name = fileNameOf(address)) =>
  saveFile(await fetchFileViaProxy(address), name);

/** Opens a file, or saves it where a company's own host may not show one of ours. */
export function openFile(address: string) {
  if (isCustomDomain() && isOnProductDomain(address)) return downloadFile(address);
  return openUrl(address);
}
