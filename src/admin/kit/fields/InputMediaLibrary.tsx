import { useRef, useState } from 'react';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { fileNameOf, isImageFile } from '~/core/files/fileNames';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { isCustomDomain } from '~/core/session/instanceHost';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { FieldFrame } from '~/shell/ui/inputs/FieldFrame';
import { type FieldProps, useField } from '~/shell/ui/inputs/useField';
import { MediaLibraryFile } from '~/shell/ui/media/MediaLibraryFile';
import { PreviewMedia } from '~/shell/ui/media/PreviewMedia';
import './InputMediaLibrary.css';
import { MediaLibrary, type MediaLibraryOptions } from '../files/MediaLibrary';
import type { MediaSelection } from '../files/useUpload';

export interface InputMediaLibraryProps
  extends Omit<FieldProps, 'changeHandler' | 'onChange'>,
    MediaLibraryOptions {
  /** name of the stored file, or its address if `showFullUrl` is set */
  value?: string | null;
  onChange?: (value: string | null) => void;
  showFullUrl?: boolean;
  /** shows the file, with buttons that open it, copy its address or remove it */
  showPreview?: boolean;
  previewWidth?: number;
  previewHeight?: number;
  roundedPreview?: boolean;
  /** name of the field in the analytics event for opening the library */
  logAction?: string;
  /** hides the name of the stored file */
  hideInput?: boolean;
  /** prevents removing the file; people can only replace it */
  hideClear?: boolean;
  /** name of a default picture in the same folder, shown while no file is chosen */
  initialFile?: string;
  placeholder?: string;
}

/** A field for a file in the company's folder. */
export function InputMediaLibrary(props: InputMediaLibraryProps) {
  const { value, onChange, showFullUrl, showPreview = true, disabled, path } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [open, setOpen] = useState<'library' | 'preview'>();
  const [changedAt, setChangedAt] = useState(Date.now);
  const field = useField({ ...props, value: value ?? '', onChange: undefined, changeHandler: undefined });
  const folder = `${customerId}/${path}`;
  const shown = value || props.initialFile;
  const address = value && (/^https?:/.test(value) ? value : storedFileAddress(folder, value));
  // A picture's address gets a timestamp, which keeps the browser from showing an older picture of the same
  // name.
  const isStored = value && isImageFile(value) && !value.includes('?');
  const preview = isStored ? `${address}?timestamp=${changedAt}` : address;
  const isLibraryOpen = useRef(false);
  function show(next?: typeof open) {
    isLibraryOpen.current = next === 'library';
    setOpen(next);
  }
  const close = () => show();

  function select(file: MediaSelection) {
    // People have closed the library before the file was uploaded.
    if (!isLibraryOpen.current) return;
    onChange?.(showFullUrl ? file.url : file.filename);
    setChangedAt(Date.now());
    close();
  }
  function openLibrary() {
    if (props.logAction) dispatch(trackAnalyticsEvent('Recursos', `${props.logAction} - Importar`));
    show('library');
  }
  async function copyAddress() {
    await navigator.clipboard.writeText(address ?? '');
    dispatch(addNotificationSuccess(t('vyx.admin.InputMediaLibrary.Copied')));
  }
  const small = { look: 'outlined', size: 'small' } as const;

  return (
    <FieldFrame {...props} field={field} block="InputMediaLibrary">
      <div className="InputMediaLibrary__input">
        {showPreview && shown && isImageFile(shown) && (
          <MediaLibraryFile
            path={folder}
            filename={shown}
            width={props.previewWidth}
            height={props.previewHeight}
            roundedPreview={props.roundedPreview}
            timestamp={changedAt}
          />
        )}
        <div className="InputMediaLibrary__input__col2">
          {isCustomDomain() || props.hideInput ? (
            <span className="text-xs">{value && !props.hideInput && fileNameOf(value)}</span>
          ) : (
            <input
              type="text"
              className="FieldFrame__box"
              readOnly
              value={value ?? ''}
              placeholder={props.placeholder}
              {...field.control}
              onChange={undefined}
            />
          )}
          <div className="InputMediaLibrary__buttons">
            <Button {...small} icon="folder-open" disabled={disabled} clickHandler={openLibrary}>
              {t('vyx.admin.InputMediaLibrary.Import')}
            </Button>
            {showPreview && value && (
              <>
                <Button {...small} icon="search" clickHandler={() => show('preview')}>
                  {t('vyx.admin.InputMediaLibrary.View')}
                </Button>
                {!props.hideClear && (
                  <Button {...small} icon="times" disabled={disabled} clickHandler={() => onChange?.(null)}>
                    {t('vyx.admin.InputMediaLibrary.Clear')}
                  </Button>
                )}
                <Button {...small} icon="copy" clickHandler={copyAddress}>
                  {t('vyx.admin.InputMediaLibrary.Copy')}
                </Button>
              </>
            )}
          </div>
        </div>
      </div>
      {open === 'library' && (
        <MediaLibrary {...props} value={value ?? undefined} onFileSelect={select} onClickOutside={close} />
      )}
      {open === 'preview' && preview && <PreviewMedia media={preview} onClick={close} />}
    </FieldFrame>
  );
}
