/*
 * Shows a button for choosing files and a list from which each can be removed. The parent owns the
 * list: this component passes it a whole new array and shows what comes back in `files`. Its own
 * state is just the exceeded size limit, which opens a warning until that is dismissed.
 */
import { useId, useState } from 'react';
import { exceededLimit, selectSizeLimits } from '~/core/files/uploadLimits';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Alert } from '~/shell/ui/dialogs/Alert';
import { Icon } from '~/shell/ui/display/Icon';
import { FileInput } from '~/shell/ui/inputs/FileInput';
import './AttachFiles.css';

interface AttachFilesProps {
  id?: string;
  /** Classes of the area and of the input, which customers' style sheets use. */
  className: string;
  inputClass: string;
  files: File[];
  /**
   * Receives the complete new list, not what was added or removed.
   */
  onChange: (files: File[]) => void;
  /** True while the files are being sent. */
  disabled: boolean;
}

/** Lets people choose files to attach. If a file is too large, the earlier choice stays. */
export function AttachFiles({ id, className, inputClass, files, onChange, disabled }: AttachFilesProps) {
  const t = useTranslate();
  // Called even if `id` is given, because hooks must run on each render. The label needs an id to
  // open the input.
  const ownId = useId();
  const inputId = id ?? ownId;
  const limits = useAppSelector(selectSizeLimits);
  const [exceeded, setExceeded] = useState<number>();

  // A new choice replaces the earlier one instead of adding to it: after a.pdf, choosing b.pdf
  // leaves b.pdf alone.
  function choose(chosen: File[]) {
    // One file over its limit rejects the whole choice. The first limit found is reported: null,
    // 10, 5 gives 10, shown as "10 MB".
    const limit = chosen.map((file) => exceededLimit(file, limits)).find((one) => one !== null);
    if (limit) setExceeded(limit);
    else if (chosen.length) onChange(chosen);
  }

  const warning = t('vyx.admin.DirectChannel.MsgWarningUploadMaximumFileSize');
  return (
    <div className={`AttachFiles ${className}`}>
      <label className="AttachFiles__button" htmlFor={inputId}>
        <Icon name="paperclip" />
        {t('vyx.board.attach')}
        <FileInput
          multiple
          id={inputId}
          className={`inputFile ${inputClass}`}
          disabled={disabled}
          onChoose={(_, chosen) => choose(chosen)}
        />
      </label>
      {files.length > 0 && (
        <ul className="AttachFiles__chosen">
          {files.map((file) => (
            <li key={`${file.name} ${file.size} ${file.lastModified}`}>
              {file.name}
              <IconClickable
                icon="times"
                label={`${t('vyx.admin.DirectChannel.RemoveFile')}: ${file.name}`}
                disabled={disabled}
                onClick={() => onChange(files.filter((one) => one !== file))}
              />
            </li>
          ))}
        </ul>
      )}
      {exceeded !== undefined && (
        <Alert customClassName="Activity__Alert__dialog" onDismiss={() => setExceeded(undefined)}>
          {warning.replace('_', `${exceeded} MB`)}
        </Alert>
      )}
    </div>
  );
}
