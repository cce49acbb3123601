import { isAndroid } from '~/core/device/platform';
import { fileExtension } from '~/core/files/fileNames';

type Id = string | number;

const DONWLOAD_FOLDER = 'downloads';

/** The mobile app's folder for files that belong to the application. */
export const appDataDirectory = () => (isAndroid() ? 'Data' : 'Documents');

interface OfflineActivity {
  customerId: Id;
  roundId: Id;
  activityId: Id;
}

export const offlineActivityFolder = ({ customerId, roundId, activityId }: OfflineActivity) =>
  [DONWLOAD_FOLDER, customerId, roundId, activityId].join('/');

interface OfflineFile {
  roundId: Id;
  activityId: Id;
  /** by default, the extension in the file's address */
  extension?: string;
  url?: string;
}

export const offlineActivityFileName = ({ roundId, activityId, extension, url = '' }: OfflineFile) =>
  `${roundId}_${activityId}.${extension || fileExtension(url)}`;
