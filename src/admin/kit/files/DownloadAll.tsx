/*
 * Packs the given files into one zip archive in the browser and saves it. `download` blocks the
 * button and shows a spinner while `archiveOf` fetches the files, then hands the finished archive
 * to `saveFile`. A failure is logged and shown as a notice.
 */
import { useState } from 'react';
import { storedFileAddress } from '~/core/files/fileAddresses';
import type { FileManagerEntry } from '~/core/files/fileManager';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { saveFile } from '~/core/files/saveFile';
import { logFailure } from '~/core/log';
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';

interface DownloadAllProps {
  customerId: string;
  files: FileManagerEntry[];
}

async function archiveOf(files: FileManagerEntry[]) {
  // The zip library is loaded on demand, so pages that merely show the button don't need it.
  const { BlobReader, BlobWriter, ZipWriter } = await import('@zip.js/zip.js');
  const archive = new ZipWriter(new BlobWriter('application/zip'));
  for (const { path, filename } of files) {
    // Files are fetched one after another. If one fails, the error ends the loop and no partial
    // archive is saved.
    await archive.add(filename, new BlobReader(await fetchFileViaProxy(storedFileAddress(path, filename))));
  }
  // Closing writes the end of the archive and yields the finished Blob.
  return archive.close();
}

/** A button that downloads all files of a folder in one archive. */
export function DownloadAll({ customerId, files }: DownloadAllProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [isBusy, setIsBusy] = useState(false);

  async function download() {
    setIsBusy(true);
    try {
      saveFile(await archiveOf(files), `all-${customerId}-avatars.zip`);
    } catch (error) {
      logFailure(error);
      dispatch(addNotificationError(t('vyx.admin.MediaLibrary.NotDownloaded')));
    }
    // Reached after success and failure alike, since the `catch` block doesn't throw the error
    // again.
    setIsBusy(false);
  }
  return (
    <>
      {isBusy && <Spinner fullscreen />}
      <Button
        look="outlined"
        size="small"
        icon="download"
        customClass="MediaLibrary__download_all_button"
        disabled={isBusy}
        clickHandler={download}
      >
        {t('vyx.admin.MediaLibrary.DownloadAll')}
      </Button>
    </>
  );
}
