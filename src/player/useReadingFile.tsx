import { type ReactNode, useCallback, useState } from 'react';
import { openUrl } from '~/core/addresses';
import { appConfig } from '~/core/config';
import { isCreatePdfUrl, isOpenPdfUrl } from '~/core/files/fileAddresses';
import { fileExtension, isImageFile } from '~/core/files/fileNames';
import type { RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { PreviewMedia } from '~/shell/ui/media/PreviewMedia';
import type { ActivityPlayerProps } from './contract';
import { isSameActivity } from './useAnswers';

/** What a reading is worth once it has been opened. */
const READ = '100';

interface ReadingFile {
  activity: RoundActivity | undefined;
  address: string;
  isDeviceCopy: boolean;
}

const isViewable = ({ address, isDeviceCopy }: ReadingFile) =>
  isDeviceCopy || fileExtension(address) === 'pdf' || isCreatePdfUrl(address) || isOpenPdfUrl(address);

/**
 * The file of the reading activity that is shown. Confirming opens it: a file that can be shown here is read in a
 * preview and counts once that is closed, any other opens outside and counts at once.
 */
export function useReadingFile(
  current: RoundActivity | undefined,
  onActivityCompleted: ActivityPlayerProps['onActivityCompleted'],
) {
  const { customerId } = useAppSelector(selectIdentity);
  const [file, setFileState] = useState<ReadingFile>();
  const [isPreviewOpen, setIsPreviewOpen] = useState(false);

  const setFile = useCallback(
    (address: string | undefined, isDeviceCopy: boolean) =>
      setFileState(address ? { activity: current, address, isDeviceCopy } : undefined),
    [current],
  );

  const storedFile = (activityId: string) =>
    `${appConfig().application.BASE_API_URL}/${customerId}/filemanager/file?entityId=${activityId}&entityTypeId=AT`;

  /** False when the activity has no file of its own to open. */
  function open(): boolean {
    if (current?.type !== 'leitura_texto' || !file || !isSameActivity(file.activity, current)) return false;
    if (isViewable(file)) {
      setIsPreviewOpen(true);
      return true;
    }
    openUrl(isImageFile(file.address) ? storedFile(current.activityId) : file.address);
    onActivityCompleted(current, READ);
    return true;
  }

  function close() {
    setIsPreviewOpen(false);
    if (current) onActivityCompleted(current, READ);
  }

  const preview: ReactNode = isPreviewOpen && file && current && (
    <PreviewMedia media={file.address} urlApi={storedFile(current.activityId)} onClick={close} />
  );
  return { setFile, open, preview };
}
