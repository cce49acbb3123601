/*
 * Lists the files in one folder of the company and, if allowed, the folders in it. The parent owns
 * the open folder: a click on a folder calls `onFolderChange`, and the new `folder` prop then
 * leads to another load. Files and folders are read from the store, while the load supplies the
 * status. During loading or after a failure, a spinner or an error message with a retry takes the
 * place of the list.
 */
import { useEffect, useRef } from 'react';
import { loadFileManager, selectFileManagerFiles, selectFileManagerFolders } from '~/core/files/fileManager';
import { fileExtension, isImageFile } from '~/core/files/fileNames';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { type LibraryFileRecord, MediaLibraryFile } from '~/shell/ui/media/MediaLibraryFile';
import { LoadFailed } from '../LoadFailed';
import { useScreenLoad } from '../useScreenLoads';
import { DownloadAll } from './DownloadAll';
import { folderAround, folderBelow } from './folders';
import { MediaLibraryFolder } from './MediaLibraryFolder';

interface MediaLibraryFilesProps {
  /** path of the open folder within the company's folder */
  folder: string;
  /**
   * Asks the parent to open another folder; the list doesn't switch by itself.
   */
  onFolderChange: (folder: string) => void;
  /** topmost folder that people can open */
  root?: string;
  /** also shows folders */
  allowFolderNav?: boolean;
  /**
   * extensions of files that people can't choose, such as "zip" for an archive whose unpacked files are
   * listed here as well
   */
  without?: readonly string[];
  onSelect: (file: LibraryFileRecord) => void;
  /** name of the current file */
  selected?: string;
}

/** Shows the files in a folder of the company. */
export function MediaLibraryFiles(props: MediaLibraryFilesProps) {
  const {
    folder,
    onFolderChange,
    root = '',
    allowFolderNav = false,
    without = [],
    onSelect,
    selected,
  } = props;
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  // `loadAgain` serves both the retry after a failure and the update button below the list.
  const { status, error, loadAgain } = useScreenLoad(
    'fileManager',
    loadFileManager(customerId, folder || undefined),
  );
  // With `without` set to ["zip"], "game.zip" is left out and "index.html" stays. Files left out
  // here don't go into the archive of `DownloadAll` either.
  const files = useAppSelector(selectFileManagerFiles).filter(
    ({ filename }) => !without.includes(fileExtension(filename)),
  );
  const folders = useAppSelector(selectFileManagerFolders);
  const list = useRef<HTMLDivElement>(null);
  // Depends on `status` as well, because the list isn't on the page during loading and
  // `list.current` has nothing to search until then. "nearest" leaves the scroll position alone if
  // the file is already in view.
  useEffect(() => {
    if (status !== 'loaded' || !selected) return;
    // The new file may be at the end of a long list.
    list.current?.querySelector('.MediaLibraryFile__selected')?.scrollIntoView?.({ block: 'nearest' });
  }, [status, selected]);
  // These early returns have to stay below all hooks, since React needs the same hooks in the same
  // order on each render.
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;

  // The "../" entry is missing at `root`, which keeps people from going above it. With the root
  // "games/a" it appears in "games/a/img" but not in "games/a" itself. The button for downloading
  // everything appears only in the folder "avatares", and only if files are listed.
  return (
    <>
      <div
        ref={list}
        className={classNames(
          'MediaLibrary__modal__content__body__files',
          allowFolderNav && 'MediaLibrary__modal__content__body__files--list',
        )}
      >
        {allowFolderNav && folder !== root && (
          <MediaLibraryFolder name="../" isHorizontal onClick={() => onFolderChange(folderAround(folder))} />
        )}
        {allowFolderNav &&
          folders.map(({ path, folderName }) => (
            <MediaLibraryFolder
              key={path}
              name={folderName}
              isHorizontal
              onClick={() => onFolderChange(folderBelow(customerId, path))}
            />
          ))}
        {files.map((file) => (
          <MediaLibraryFile
            key={file.filename}
            {...file}
            label={allowFolderNav || !isImageFile(file.filename) ? file.filename : undefined}
            horizontal={allowFolderNav}
            selected={file.filename === selected}
            onClick={onSelect}
            onFileDownload={allowFolderNav}
          />
        ))}
        {!files.length && !folders.length && <p>{t('vyx.admin.MediaLibrary.Empty')}</p>}
      </div>
      <Button look="plain" size="small" icon="sync-alt" clickHandler={loadAgain}>
        {t('vyx.admin.MediaLibrary.Update')}
      </Button>
      {folder === 'avatares' && files.length > 0 && <DownloadAll customerId={customerId} files={files} />}
    </>
  );
}
