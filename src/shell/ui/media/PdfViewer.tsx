import { appConfig } from '~/core/config';
import { isCreatePdfUrl, isOpenPdfUrl } from '~/core/files/fileAddresses';
import { IframeWindow, type IframeWindowProps } from './IframeWindow';

/**
 * Address of a page that shows the PDF; `address` itself if it already is such a page. Only the application's
 * own viewer can read files on the device.
 */
function viewerAddress(address: string, isOnDevice?: boolean): string {
  if (isOpenPdfUrl(address) || isCreatePdfUrl(address)) return address;
  if (isOnDevice) return `${window.location.origin}/components/pdfViewer/viewer.html?file=${address}`;
  return `${appConfig().s3.BASE_BUCKET_URL}/_system/openpdf/downloadpdf.html?file=${address}`;
}

export const PdfViewer = ({ url, ...frame }: IframeWindowProps) => (
  <IframeWindow url={viewerAddress(url, frame.isOnDevice)} {...frame} />
);
