import { isOfShell, readAddress } from '~/core/addresses';
import { appConfig } from '~/core/config';
import { isCreatePdfUrl, isOpenPdfUrl } from '~/core/files/fileAddresses';
import { isNativeApp } from '~/core/nativeShell';
import { IframeWindow, type IframeWindowProps } from './IframeWindow';

/** A file on the device, which only the application's own pages can read. */
function isOnDevice(address: string): boolean {
  const url = readAddress(address);
  return isNativeApp() && url !== undefined && (isOfShell(url) || url.origin === window.location.origin);
}

/** Viewer pages are framed as they are, other PDFs through a viewer: the file store's or, for the device, our own. */
function viewerAddress(address: string): string {
  if (isOpenPdfUrl(address) || isCreatePdfUrl(address)) return address;
  if (isOnDevice(address))
    return `${window.location.origin}/components/pdfViewer/viewer.html?file=${address}`;
  return `${appConfig().s3.BASE_BUCKET_URL}/_system/openpdf/downloadpdf.html?file=${address}`;
}

export const PdfViewer = ({ url, ...frame }: IframeWindowProps) => (
  <IframeWindow url={viewerAddress(url)} {...frame} />
);
