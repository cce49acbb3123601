import { type ReactNode, useState } from 'react';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { postFileManager } from '~/core/files/fileManager';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { logFailure } from '~/core/log';
import { tellFailure } from '~/core/requests/failureMessages';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { type LibraryFileRecord, MediaLibraryFile } from '~/shell/ui/media/MediaLibraryFile';
import { WorkDialog } from '../host/WorkDialog';
import './MediaLibrary.css';
import { MediaLibraryFiles } from './MediaLibraryFiles';
import { MediaLibraryUpload } from './MediaLibraryUpload';
import { storedName } from './storedName';
import type { MediaSelection, UploadOptions } from './useUpload';

/** A picture that the platform offers to every company. */
interface SharedFile {
  path: string;
  filename: string;
  label?: string;
}

export interface MediaLibraryOptions extends UploadOptions {
  title?: string;
  /** lets people browse the company's folders, and replace files there */
  allowFolderNav?: boolean;
  /** offers the files that the folder already contains */
  showMediaLibrary?: boolean;
  /**
   * for archives, such as a game, that the service unpacks after the upload: people then choose one of the
   * unpacked files, whose path becomes the value
   */
  selectFileAfterUpload?: boolean;
  sharedLibraryFiles?: SharedFile[];
  /** ready-made files, offered in a tab of their own */
  templateLibraryFiles?: SharedFile[];
  /**
   * name for the copy that is made when people choose a file from `sharedLibraryFiles` or
   * `templateLibraryFiles`
   */
  forcedSharedLibraryFileName?: string;
  /**
   * true keeps the original name when a shared file is copied into the company's folder, so that everything
   * that uses this file shares one copy
   */
  keepsSharedName?: boolean;
}

interface MediaLibraryProps extends MediaLibraryOptions {
  /** name of the current file */
  value?: string;
  /**
   * a web search for files, shown in a tab of its own; suits only fields that accept the address of any file
   */
  zenu?: ReactNode;
  onFileSelect: (file: MediaSelection) => void;
  onClickOutside: () => void;
}

/**
 * A dialog to upload a file, or to choose one from the company's folder or from the platform's shared files.
 */
export function MediaLibrary(props: MediaLibraryProps) {
  const { value, zenu, onFileSelect, onClickOutside, allowFolderNav, sharedLibraryFiles = [] } = props;
  const { selectFileAfterUpload } = props;
  const { templateLibraryFiles = [], forcedSharedLibraryFileName, extensions } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [folder, setFolder] = useState(allowFolderNav ? '' : props.path);
  const [isCopying, setIsCopying] = useState(false);
  const [isSending, setIsSending] = useState(false);
  /** the newest upload; its number changes even if a file replaces one of the same name */
  const [uploaded, setUploaded] = useState({ filename: '', number: 0 });

  const hasFolders = allowFolderNav || selectFileAfterUpload;
  const hasFiles = props.showMediaLibrary || hasFolders;
  const filesTab = zenu ? 3 : 2;

  /** After an upload into a browsable folder, the library stays open and shows the new file. */
  function takeUpload(file: MediaSelection) {
    if (!selectFileAfterUpload) onFileSelect(file);
    if (hasFolders) setUploaded(({ number }) => ({ filename: file.filename, number: number + 1 }));
  }

  function choose({ filename = '', url }: LibraryFileRecord) {
    const below = selectFileAfterUpload ? `${folder}/`.slice(props.path.length + 1) : '';
    onFileSelect({ filename: below + filename, path: folder, url });
  }

  /**
   * Copies a shared file into the company's folder, so that the file stays available there if the platform
   * removes the original.
   */
  async function copy({ filename = '', url }: LibraryFileRecord) {
    setIsCopying(true);
    try {
      const file = await fetchFileViaProxy(url).catch((error: unknown) => {
        dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
        throw error;
      });
      const fixed = forcedSharedLibraryFileName ?? (props.keepsSharedName ? filename : undefined);
      const name = storedName(filename, { fixed });
      const accepted = extensions?.join(',');
      await dispatch(
        postFileManager({ customerId, path: folder, file, filename: name, extensions: accepted }),
      );
      onFileSelect({
        filename: name,
        path: folder,
        url: storedFileAddress(`${customerId}/${folder}`, name),
      });
    } catch (error) {
      // The failed request has already shown an error notice.
      logFailure(error);
    }
    setIsCopying(false);
  }
  const shared = (files: SharedFile[]) => (
    <div className="MediaLibrary__modal__content__body__files">
      {files.map((file) => (
        <MediaLibraryFile key={`${file.path}/${file.filename}`} {...file} onClick={copy} />
      ))}
    </div>
  );

  return (
    <WorkDialog
      title={props.title ?? t('vyx.admin.MediaLibrary.InsertMedia')}
      medium
      customClass="MediaLibrary"
      // A fixed height keeps the search field in place while results arrive.
      fixedHeight={Boolean(zenu)}
      hasChanges={isSending}
      onClose={onClickOutside}
    >
      {isCopying && <Spinner fullscreen />}
      {allowFolderNav && <MessageAlert>{`${t('vyx.admin.MediaLibrary.Folder')}: /${folder}`}</MessageAlert>}
      <NavTabs key={uploaded.number} activeTab={allowFolderNav || uploaded.number ? filesTab : 1}>
        <NavTab label={t('vyx.admin.MediaLibrary.Import')}>
          <MediaLibraryUpload
            {...props}
            path={selectFileAfterUpload ? props.path : folder}
            keepsName={allowFolderNav}
            onFileSelect={takeUpload}
            onSendingChange={setIsSending}
          />
        </NavTab>
        {zenu && <NavTab label={t('vyx.admin.MediaLibraryZenu.AskZenu')}>{zenu}</NavTab>}
        {(hasFiles || sharedLibraryFiles.length > 0) && (
          <NavTab label={t('vyx.admin.MediaLibrary.Files')}>
            {sharedLibraryFiles.length > 0 && shared(sharedLibraryFiles)}
            {selectFileAfterUpload && (
              <MessageAlert type="warning">{t('vyx.admin.MediaLibrary.Select')}</MessageAlert>
            )}
            {hasFiles && (
              <MediaLibraryFiles
                folder={folder}
                root={selectFileAfterUpload ? props.path : ''}
                onFolderChange={setFolder}
                allowFolderNav={hasFolders}
                without={selectFileAfterUpload ? extensions : undefined}
                onSelect={choose}
                selected={uploaded.filename || value}
              />
            )}
          </NavTab>
        )}
        {templateLibraryFiles.length > 0 && (
          <NavTab label={t('vyx.admin.MediaLibrary.Templates')}>{shared(templateLibraryFiles)}</NavTab>
        )}
      </NavTabs>
    </WorkDialog>
  );
}
