/*
 * Form field that holds a theme's archive as a `File` in the surrounding form's `file` value. A
 * chosen file first passes the size check in `choose`; only then does it reach the form, and from
 * there the button's text and the hidden description. A refused file changes nothing but
 * `isTooLarge`, which opens the alert until people dismiss it. The download button depends on the
 * form's `theme_id` instead, and so is missing for a new theme.
 */
import { useId, useState } from 'react';
import { useController, useWatch } from 'react-hook-form';
import { openUrl } from '~/core/addresses/addresses';
import { selectSizeLimits } from '~/core/files/uploadLimits';
import { useAppSelector } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Alert } from '~/shell/ui/dialogs/Alert';
import { classNames } from '~/shell/ui/display/classNames';
import { useSizeText } from '~/shell/ui/display/useSizeText';
import { FieldFrame } from '~/shell/ui/inputs/FieldFrame';
import { FileInput } from '~/shell/ui/inputs/FileInput';
import { FileUploaderLimits } from '~/shell/ui/inputs/FileUploaderLimits';
import { useField } from '~/shell/ui/inputs/useField';
import { requiredValidator } from '../kit/form/requiredValidator';
import './InputMediaLibraryTheme.css';
import { type ThemeValues, themePackageAddress } from './themes';

/**
 * Bytes per megabyte, used to bring a file's size to the unit of the upload limit.
 */
const MEGABYTE = 1024 * 1024;

/** Chooses the archive of a theme, and downloads the stored one. */
export function InputMediaLibraryTheme() {
  const t = useTranslate();
  const [isTooLarge, setIsTooLarge] = useState(false);
  const chosenId = useId();
  const sizeOf = useSizeText();
  const { file: limit } = useAppSelector(selectSizeLimits);
  // No `control` is passed here or to `useController`, so both need a `FormProvider` above this
  // component.
  const themeId = useWatch<ThemeValues, 'theme_id'>({ name: 'theme_id' });
  const { field, fieldState } = useController<ThemeValues, 'file'>({
    name: 'file',
    rules: { validate: requiredValidator },
  });
  // Anything but a `File`, such as null or undefined, counts as no choice, and the button then
  // shows the import text.
  const file = field.value instanceof File ? field.value : undefined;
  const error = fieldState.error?.message;
  const frame = {
    name: 'file',
    label: t('vyx.admin.ThemeForm.Archive'),
    required: true,
    meta: { touched: true, error: error && t(error) },
  };
  const control = useField({ ...frame, value: file?.name ?? '' });

  // Runs for each choice in the file input. Null leaves the field as it is, so an earlier choice
  // stays.
  function choose(chosen: File | null) {
    if (!chosen) return;
    // Rounds to two decimals before comparing, which matters close to the limit: 1,044,000 bytes
    // are 0.9956 MB, become 1, and are refused under a limit of 1.
    const size = Math.round((chosen.size / MEGABYTE) * 100) / 100;
    // A null limit accepts any size. Otherwise the size must be below the limit, as a file of
    // exactly that size is refused. Returning here keeps the alert for refused files only.
    if (limit === null || size < limit) return field.onChange(chosen);
    setIsTooLarge(true);
  }

  return (
    <FieldFrame {...frame} field={control} block="InputMediaLibraryTheme" customClass="FormEngine__Field">
      <div className="ThemeFormInputFile__InputMediaLibrary__input InputMediaLibrary__input">
        <div className="InputMediaLibraryTheme__choice">
          <Button look="outlined" size="small" icon="folder-open">
            {file ? `${shorten(file.name, 13)} (${sizeOf(file)})` : t('vyx.admin.InputMediaLibrary.Import')}
          </Button>
          <FileInput
            extensions={['zip', 'rar']}
            {...control.control}
            aria-describedby={classNames(file && chosenId, control.control['aria-describedby'])}
            onChoose={choose}
          />
          <span id={chosenId} className="visually-hidden">
            {file?.name}
          </span>
        </div>
        {themeId && (
          <Button
            look="outlined"
            size="small"
            icon="download"
            clickHandler={() => openUrl(themePackageAddress(themeId))}
          >
            {t('vyx.admin.InputMediaLibrary.export')}
          </Button>
        )}
      </div>
      <div className="InputMediaLibraryTheme__FileSizeInfo">
        <FileUploaderLimits image={null} file={limit} />
      </div>
      {isTooLarge && (
        <Alert customClassName="Activity__Alert__dialog" onDismiss={() => setIsTooLarge(false)}>
          {t('vyx.admin.MsgWarningUploadMaximumFileSize').replace('_', `${limit} MB`)}
        </Alert>
      )}
    </FieldFrame>
  );
}
