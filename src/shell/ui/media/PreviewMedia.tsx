import { useRef, useState } from 'react';
import { safeAddress } from '~/core/addresses/addresses';
import { isCreatePdfUrl } from '~/core/files/fileAddresses';
import { fileExtension as extensionOf, fileNameOf } from '~/core/files/fileNames';
import { IconClickable } from '../buttons/IconClickable';
import { useDialog } from '../dialogs/useDialog';
import { classNames } from '../display/classNames';
import { IframeWindow } from './IframeWindow';
import { NoPreview } from './NoPreview';
import { PdfViewer } from './PdfViewer';
import './PreviewMedia.css';
import { previewKindOf } from './previewKind';

interface PreviewMediaProps {
  /** address of the file */
  media: string;
  /** address that serves the file without telling where it is stored */
  urlApi?: string;
  /** where the address does not end in it */
  fileExtension?: string | null;
  /** name under which it is saved */
  fileName?: string;
  /** it needs no network */
  isOnDevice?: boolean;
  /** shown inside the page; without it over the page */
  relative?: boolean;
  /** closes the preview */
  onClick?: () => void;
}

/** Shows a file as its kind allows, or offers it for opening. */
export function PreviewMedia(props: PreviewMediaProps) {
  const { urlApi, fileExtension, fileName, relative = false, onClick } = props;
  const media = safeAddress(props.media) ?? '';
  const [isInPage, setIsInPage] = useState(relative);
  const preview = useRef<HTMLDivElement>(null);
  const kind = isCreatePdfUrl(media) ? 'pdf' : previewKindOf(fileExtension ?? extensionOf(media));
  const label = fileName ?? fileNameOf(media);

  // A framed file brings a window of its own.
  const isFramed = kind === 'pdf' || kind === 'page';
  const isDialog = !isFramed && !isInPage;
  useDialog(preview, { isOpen: isDialog, onEscape: onClick });
  const frame = {
    url: media,
    relative,
    label,
    isOnDevice: props.isOnDevice,
    onClose: onClick,
    onSizeChange: (size: { relative: boolean }) => setIsInPage(size.relative),
  };

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the icon and Escape close it, too
    // biome-ignore lint/a11y/noStaticElementInteractions: a click beside what has one of its own closes it
    <div
      ref={preview}
      className={classNames(
        'PreviewMedia',
        isInPage && 'PreviewMedia--relative',
        isDialog && 'PreviewMedia--dialog',
      )}
      onClick={isFramed ? undefined : onClick}
      tabIndex={-1}
      {...(isDialog && { role: 'dialog', 'aria-modal': true, 'aria-label': label })}
    >
      {isDialog && <IconClickable icon="times" customClassName="PreviewMedia__close" />}
      {kind === 'pdf' && <PdfViewer {...frame} />}
      {kind === 'page' && <IframeWindow {...frame} />}
      {kind === 'picture' && <img src={urlApi ?? media} alt="media" />}
      {kind === 'video' && (
        // biome-ignore lint/a11y/useMediaCaption: companies upload their videos without captions
        <video
          src={media}
          aria-label={label}
          controls
          controlsList="nodownload"
          playsInline
          onClick={(event) => event.stopPropagation()}
        />
      )}
      {(kind === 'document' || kind === 'sheet' || kind === 'archive') && (
        <NoPreview kind={kind} media={media} fileName={fileName} />
      )}
    </div>
  );
}
