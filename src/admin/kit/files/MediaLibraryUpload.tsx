/*
 * Lets people choose one file, checks it, and offers to upload it as it is or, for some documents,
 * as a PDF. A choice goes through `choose`, which keeps the file and any fault found inside it;
 * the checks of format and size are worked out anew in each render. The buttons hand the file to
 * `useUpload`, whose progress hides them, locks the chooser and drives the step bar. The parent
 * learns of a stored file through `onFileSelect`.
 */
import { useRef, useState } from 'react';
import { exceededLimit, isAccepted, selectSizeLimits } from '~/core/files/uploadLimits';
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { FileUploaderLimits } from '~/shell/ui/inputs/FileUploaderLimits';
import { FileUploaderSimple } from '../fields/FileUploaderSimple';
import { canConvertToPdf } from './fileServices';
import './MediaLibraryUpload.css';
import { StepProgressBar } from './StepProgressBar';
import { isConvertible } from './storedName';
import { type MediaSelection, type UploadOptions, useUpload } from './useUpload';

/**
 * The order must match the step numbers of `useUpload`: 1 prepares, 2 uploads, 3 is done.
 */
const STEPS = [
  { title: 'vyx.admin.Loading', description: 'vyx.admin.LoadingArchive' },
  { title: 'vyx.admin.Processing', description: 'vyx.admin.ProcessingArchive' },
  { title: 'vyx.admin.FileIsReady', description: 'vyx.admin.FileIsReadyDescription' },
];

interface MediaLibraryUploadProps extends UploadOptions {
  onFileSelect: (file: MediaSelection) => void;
  /** called when an upload begins or ends */
  onSendingChange: (isSending: boolean) => void;
}

/** Checks a file and uploads it to the company's folder. */
export function MediaLibraryUpload({ onFileSelect, onSendingChange, ...options }: MediaLibraryUploadProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [file, setFile] = useState<File | null>(null);
  const [fault, setFault] = useState<string>();
  // Holds the latest choice outside the render, so that `choose` can compare it after a wait.
  const newest = useRef<File>(null);
  const { progress, send, sendAsPdf } = useUpload(options, onFileSelect);
  const limits = useAppSelector(selectSizeLimits);

  const limit = file && exceededLimit(file, limits);
  // No file counts as a good format, so no warning shows before a choice.
  const hasFormat = !file || isAccepted(file.name, options.extensions);
  // Progress stays set after a successful upload, so the buttons don't come back then; a failure
  // clears it and they do.
  const canSend = file && hasFormat && !limit && !fault && !progress;
  // A PDF is offered only where the caller's extensions accept one and the conversion service has
  // an address.
  const isDocument =
    canSend && isConvertible(file.name) && isAccepted('.pdf', options.extensions) && canConvertToPdf();

  async function choose(chosen: File | null) {
    newest.current = chosen;
    const found = chosen && options.findFault ? await options.findFault(chosen) : undefined;
    // If the check of a first file outlasts the choice of a second one, the first stops here, so
    // its late result can't replace the newer choice.
    if (newest.current !== chosen) return;
    setFile(chosen);
    setFault(found);
  }
  // `send` deals with its own failures, so the notice here serves `sendAsPdf`, which rejects when
  // the conversion fails. The parent is told of the end in both cases.
  const run = (sending: Promise<unknown>) => {
    onSendingChange(true);
    sending
      .catch(() => dispatch(addNotificationError(t('vyx.admin.MediaLibraryUpload.notConverted'))))
      .finally(() => onSendingChange(false));
  };

  return (
    <div className="MediaLibraryUpload">
      <FileUploaderSimple
        file={file}
        onChange={choose}
        extensions={options.extensions}
        disabled={Boolean(progress)}
        label={t('vyx.admin.MediaLibrary.Import')}
      />
      {!progress && <FileUploaderLimits {...limits} />}
      {!hasFormat && (
        <MessageAlert type="danger">
          {`${t('vyx.admin.MediaLibraryUpload.formatWarning')} ${options.extensions?.join(', ')}`}
        </MessageAlert>
      )}
      {hasFormat && limit && (
        <MessageAlert type="danger">
          {t('vyx.admin.MsgWarningUploadMaximumFileSize').replace('_', `${limit} MB`)}
        </MessageAlert>
      )}
      {hasFormat && !limit && fault && <MessageAlert type="danger">{t(fault)}</MessageAlert>}
      {isDocument && <MessageAlert>{t('vyx.admin.MediaLibraryUpload.canBePdf')}</MessageAlert>}
      {canSend && (
        <div className="MediaLibrary__modal__content__body__upload__buttons">
          <Button look="outlined" size="small" clickHandler={() => choose(null)}>
            {t('vyx.all.cancel')}
          </Button>
          {isDocument && (
            <Button look="outlined" size="small" clickHandler={() => run(sendAsPdf(file))}>
              {t('vyx.admin.MediaLibraryUpload.convertToPdf')}
            </Button>
          )}
          <Button size="small" disabled={!options.path} clickHandler={() => run(send(file))}>
            {t('vyx.all.send')}
          </Button>
        </div>
      )}
      {canSend && !options.path && <p className="text-sm">{t('vyx.admin.MediaLibraryUpload.helper')}</p>}
      {progress && (
        <StepProgressBar steps={STEPS} currentStep={progress.step} percentage={progress.percentage} />
      )}
    </div>
  );
}
