import { openUrl } from '~/core/addresses';
import { appConfig } from '~/core/config';
import { isCreatePdfUrl, isOpenPdfUrl } from '~/core/files/fileAddresses';
import { fileExtension } from '~/core/files/fileNames';
import { Button } from '../Button';
import { IframeWindow } from './IframeWindow';
import './PreviewMedia.css';
import { previewKindOf } from './previewKind';

/** Viewer pages are framed as they are, other PDFs through the file store's own viewer. */
const pdfViewerAddress = (address: string) =>
  isOpenPdfUrl(address) || isCreatePdfUrl(address)
    ? address
    : `${appConfig().s3.BASE_BUCKET_URL}/_system/openpdf/downloadpdf.html?file=${address}`;

interface PreviewMediaProps {
  /** address of the file */
  media: string;
  /** address that serves the file without telling where it is stored */
  urlApi?: string;
  /** shown inside the page; without it over the page */
  relative?: boolean;
  /** closes the preview */
  onClick?: () => void;
}

/** Shows a file as its kind allows, or offers it for opening. */
export function PreviewMedia({ media, urlApi, relative = false, onClick }: PreviewMediaProps) {
  const kind = isCreatePdfUrl(media) ? 'pdf' : previewKindOf(fileExtension(media));
  const isFramed = kind === 'pdf' || kind === 'page';

  return (
    <div className={`PreviewMedia${relative ? ' PreviewMedia--relative' : ''}`}>
      {isFramed && (
        <IframeWindow
          url={kind === 'pdf' ? pdfViewerAddress(media) : media}
          relative={relative}
          onClose={onClick}
        />
      )}
      {kind === 'picture' && <img src={urlApi ?? media} alt="media" />}
      {kind === 'video' && (
        // biome-ignore lint/a11y/useMediaCaption: companies upload their videos without captions
        <video src={media} controls controlsList="nodownload" playsInline />
      )}
      {(kind === 'document' || kind === 'sheet' || kind === 'archive') && (
        <div className="PreviewMedia__nopreview text-semibold">
          <p>Não é possível pré-visualizar este arquivo.</p>
          <p>Clique no link abaixo para tentar visualizar pelo navegador ou fazer o download:</p>
          <Button type="4" clickHandler={() => openUrl(media)}>
            Clique aqui
          </Button>
        </div>
      )}
    </div>
  );
}
