import { type ChangeEvent, useEffect, useState } from 'react';
import { fileExtension, isImageFile } from '~/core/files/fileNames';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/classNames';
import { FieldFrame } from '~/shell/ui/FieldFrame';
import { Icon } from '~/shell/ui/Icon';
import { type FieldProps, useField } from '~/shell/ui/useField';
import './FileUploaderSimple.css';

interface FileUploaderSimpleProps extends Omit<FieldProps, 'changeHandler' | 'onChange'> {
  /** the chosen file; null for none */
  file: File | null;
  onChange: (file: File | null) => void;
  extensions?: readonly string[];
  /** address of the picture that is there before anybody chooses */
  url?: string;
}

/** The address of a chosen picture, for as long as it is shown. */
function usePreview(file: File | null) {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    if (!file || !isImageFile(file.name)) return setAddress(undefined);
    const made = URL.createObjectURL(file);
    setAddress(made);
    return () => URL.revokeObjectURL(made);
  }, [file]);
  return address;
}

/** Lets people choose a file of their device, by a dialog or by dropping it. */
export function FileUploaderSimple({ file, onChange, extensions, url, ...props }: FileUploaderSimpleProps) {
  const t = useTranslate();
  const field = useField({ ...props, value: file?.name ?? '' });
  const preview = usePreview(file) ?? (file ? undefined : url);
  const choose = ({ target }: ChangeEvent<HTMLInputElement>) => {
    onChange(target.files?.[0] ?? null);
    // The same file can be chosen again after a failure.
    target.value = '';
  };
  return (
    <FieldFrame {...props} field={field} block="FileUploaderSimple">
      <div className={classNames('FileUploaderSimpleContainer', file && 'Flex--changed')}>
        <label className="flex_inputFileLabel">
          <Icon name="folder-open" />
          <span className="flex_inputSelectFileDescription">
            {t('vyx.admin.FileUploaderSimple.SelectTheFile')}
          </span>
          <span className="flex_inputFileName">{file?.name}</span>
          <input
            type="file"
            className="inputFile"
            accept={extensions?.map((extension) => `.${extension}`).join(',')}
            {...field.control}
            onChange={choose}
          />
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
