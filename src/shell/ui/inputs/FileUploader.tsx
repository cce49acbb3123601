import { useEffect, useRef } from 'react';
import { fileNameOf, isImageFile } from '~/core/files/fileNames';
import type { UploadPurpose } from '~/core/files/uploadFile';
import { exceededLimit, isAccepted, selectSizeLimits } from '~/core/files/uploadLimits';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import { classNames } from '../display/classNames';
import { FieldFrame } from './FieldFrame';
import { FileInput, useFilePreview } from './FileInput';
import './FileUploader.css';
import { Icon } from '../display/Icon';
import { MessageAlert } from '../display/MessageAlert';
import { ProgressBar } from '../display/ProgressBar';
import { useSizeText } from '../display/useSizeText';
import { FileUploaderLimits } from './FileUploaderLimits';
import { type FieldProps, useField } from './useField';
import { type FileStored, useFileUpload } from './useFileUpload';

export interface FileUploaderProps extends Omit<FieldProps, 'changeHandler' | 'onChange'> {
  /** name or address of the stored file */
  value?: string;
  purpose?: UploadPurpose;
  /** unique name under which a file stays available when people leave the page and return */
  place?: string;
  /** without dots; by default every file is accepted */
  extensions?: readonly string[];
  /** compact layout without pictures */
  inline?: boolean;
  /** called before a file is sent; if it resolves with false, the file is not sent */
  isWanted?: () => Promise<boolean>;
  onUploadSuccess?: FileStored;
}

/** Message if the file's type or size is not allowed. */
export function useObjection(file: File | null, extensions: readonly string[] = []): string | undefined {
  const t = useTranslate();
  const limits = useAppSelector(selectSizeLimits);
  if (!file) return;
  if (!isAccepted(file.name, extensions)) {
    const [before, after] = ['vyx.admin.FileUploader.MessageAlert1', 'vyx.admin.FileUploader.MessageAlert2'];
    return `${t(before)} ${extensions.join(', ')}, ${t(after)}`;
  }
  const limit = exceededLimit(file, limits);
  return limit ? t('vyx.admin.MsgWarningUploadMaximumFileSize').replace('_', `${limit} MB`) : undefined;
}

/** Uploads a file as soon as it is chosen. After a failure the file stays chosen. */
export function FileUploader(props: FileUploaderProps) {
  const { value = '', purpose = {}, extensions, inline, onUploadSuccess } = props;
  const t = useTranslate();
  const field = useField(props);
  const sizeOf = useSizeText();
  const limits = useAppSelector(selectSizeLimits);
  const upload = useFileUpload(props.place, { isWanted: props.isWanted, onStored: onUploadSuccess });
  const { file = null, share, failure = '' } = upload;
  const objection = useObjection(file, extensions);
  const isSending = share !== undefined;
  const isClosed = props.disabled === true || isSending;

  const chosenPicture = useFilePreview(inline ? null : file);
  const picture = file || inline || !isImageFile(value) ? chosenPicture : value;
  const name = file ? `${file.name} (${sizeOf(file)})` : fileNameOf(value);

  // Element with the messages and buttons. The picture above may push it out of view on phones, so it is
  // scrolled into view.
  const next = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them changes or moves it
  useEffect(() => {
    if (file) next.current?.scrollIntoView?.({ block: 'nearest' });
  }, [file, picture, failure]);

  return (
    <FieldFrame
      {...props}
      field={field}
      block="FileUploader"
      captionClass="FileUploader__label"
      className={classNames(inline && 'FileUploader--inline')}
    >
      <label className="FileUploader__placeholder" htmlFor={field.control.id}>
        {picture && <img className="FileUploader__placeholder__preview" src={picture} alt="" />}
        {name && (
          <span className="FileUploader__placeholder__fileinfo">
            {!picture && <Icon name="file-alt" />}
            <span className="FileUploader__placeholder__fileinfo__filename">{name}</span>
          </span>
        )}
        <Button look="outlined" size="small" disabled={isClosed}>
          {t('vyx.all.choosefile')}
        </Button>
        <FileInput extensions={extensions} {...field.control} disabled={isClosed} onChoose={upload.choose} />
      </label>
      <div className="FileUploader__next" ref={next}>
        {(objection || failure) && <MessageAlert type="danger">{objection || failure}</MessageAlert>}
        {isSending && <ProgressBar percent={`${100 * share}%`} />}
        {file && !objection && (
          <div className="FileUploader__sendbutton">
            {failure && (
              <Button look="outlined" size="small" clickHandler={() => upload.choose(null)}>
                {t('vyx.ui.remove')}
              </Button>
            )}
            <Button size="small" disabled={isSending} clickHandler={() => upload.send(file, purpose)}>
              {t(failure ? 'vyx.activ.upload.tryagain' : 'vyx.admin.FileUploader.BtnSend')}
            </Button>
          </div>
        )}
      </div>
      <FileUploaderLimits {...limits} />
    </FieldFrame>
  );
}
