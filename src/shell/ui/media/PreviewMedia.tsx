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
  /** address that serves the file without revealing where it is stored */
  urlApi?: string;
  /** needed if the address doesn't end with the extension */
  fileExtension?: string | null;
  /** file name for downloads */
  fileName?: string;
  /** the file is stored on the device */
  isOnDevice?: boolean;
  /** shows the file within the page instead of over it */
  relative?: boolean;
  /** closes the preview */
  onClick?: () => void;
}

/** Shows a file in a viewer for its type, or offers to open or download it. */
export function PreviewMedia(props: PreviewMediaProps) {
  const { urlApi, fileExtension, fileName, relative = false, onClick } = props;
  const media = safeAddress(props.media) ?? '';
  const [isInPage, setIsInPage] = useState(relative);
  const preview = useRef<HTMLDivElement>(null);
  const kind = isCreatePdfUrl(media) ? 'pdf' : previewKindOf(fileExtension ?? extensionOf(media));
  const label = fileName ?? fileNameOf(media);

  // `PdfViewer` and `IframeWindow` are dialogs themselves.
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
