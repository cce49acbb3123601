import { appConfig } from '~/core/config';
import { isCreatePdfUrl, isOpenPdfUrl } from '~/core/files/fileAddresses';
import { IframeWindow, type IframeWindowProps } from './IframeWindow';

/** Viewer pages are framed as they are, other PDFs through the file store's own viewer. */
const viewerAddress = (address: string) =>
  isOpenPdfUrl(address) || isCreatePdfUrl(address)
    ? address
    : `${appConfig().s3.BASE_BUCKET_URL}/_system/openpdf/downloadpdf.html?file=${address}`;

export const PdfViewer = ({ url, ...frame }: IframeWindowProps) => (
  <IframeWindow url={viewerAddress(url)} {...frame} />
);
