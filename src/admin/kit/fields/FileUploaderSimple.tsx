/*
 * Shows a chosen file's name and preview inside the usual field frame. The component keeps no file
 * itself: `FileInput` hands the choice to `onChange`, and the caller passes it back as `file`,
 * from which name, preview and changed style follow.
 */
import { fileExtension } from '~/core/files/fileNames';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { FieldFrame } from '~/shell/ui/inputs/FieldFrame';
import { FileInput, useFilePreview } from '~/shell/ui/inputs/FileInput';
import { type FieldProps, useField } from '~/shell/ui/inputs/useField';
import './FileUploaderSimple.css';

/**
 * Both handlers are left out of the field's props because this `onChange` receives a file, not
 * text.
 */
interface FileUploaderSimpleProps extends Omit<FieldProps, 'changeHandler' | 'onChange'> {
  file: File | null;
  onChange: (file: File | null) => void;
  extensions?: readonly string[];
  /** address of the picture shown while no file is chosen */
  url?: string;
}

/** A field for a file from people's device, chosen in a dialog or dropped. */
export function FileUploaderSimple({ file, onChange, extensions, url, ...props }: FileUploaderSimpleProps) {
  const t = useTranslate();
  // The field's value is just the file's name, or empty text without a file.
  const field = useField({ ...props, value: file?.name ?? '' });
  // A chosen file without a preview must not fall back to `url`, or the old picture would seem to
  // be still in use; its icon and extension appear instead.
  const preview = useFilePreview(file) ?? (file ? undefined : url);
  return (
    <FieldFrame {...props} field={field} block="FileUploaderSimple">
      <div className={classNames('FileUploaderSimpleContainer', file && 'Flex--changed')}>
        <label className="flex_inputFileLabel" htmlFor={field.control.id}>
          <Icon name="folder-open" />
          <span className="flex_inputSelectFileDescription">
            {t('vyx.admin.FileUploaderSimple.SelectTheFile')}
          </span>
          <span className="flex_inputFileName">{file?.name}</span>
          <FileInput extensions={extensions} {...field.control} onChoose={onChange} />
        </label>
        <div
          className={classNames(
            'FileUploaderSimple__preview',
            file && 'FileUploaderSimple__preview--changed',
          )}
          style={{ backgroundImage: preview && `url(${JSON.stringify(preview)})` }}
        >
          {!preview && <Icon name="file-alt" size="2x" />}
          {!preview && file && <span className="text-xs">{fileExtension(file.name)}</span>}
        </div>
      </div>
    </FieldFrame>
  );
}
