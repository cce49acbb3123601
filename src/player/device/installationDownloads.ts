import { isOnline } from '~/core/device/platform';
import { deviceStorage } from '~/core/device/storage';
import { apiRequest } from '~/core/http/httpClients';
import { sameId } from '~/core/legacy';
import { addNotificationError } from '~/core/notifications/notices';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import { selectEntity, selectResults, setEntity } from '~/core/store/entities';
import { activityDownloaded, type InstallationDownloadEntry } from '~/core/store/shapes';
import type { AppThunk } from '~/core/store/store';
import { selectTranslate } from '~/core/translation/translate';
import { offlineActivityFolder } from '~/player/device/offlineFiles';
import { isComplete } from './deviceCopy';

type Id = string | number;

const INSTALLATION_KEY = 'installationId';

/**
 * Id of the application on this device, by which the service knows what was downloaded. It is the same for
 * everybody who uses the device.
 */
function installationId(): string {
  const known = deviceStorage.getItem(INSTALLATION_KEY);
  if (known) return known;
  const id = crypto.randomUUID();
  deviceStorage.setItem(INSTALLATION_KEY, id);
  return id;
}

const addressOf = (customerId: Id, attemptId: Id) =>
  `/${customerId}/installations/${installationId()}/attempts/${attemptId}`;

const loadInstallationDownloads = defineLoad({
  entity: 'installationDownload',
  clearFirst: true,
  request: (customerId: Id, attemptId: Id) => ({
    url: addressOf(customerId, attemptId),
    params: { attemptId },
    shouldUseOfflineData: false,
    // A failed load shows no message, because learners can play online without the list of downloads.
    disableErrorMessage: true,
  }),
});

/** Offers a file for download again if its copy has disappeared from the device. */
export const offerMissingCopies =
  (roundId: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const before = selectEntity(getState(), 'installationDownload');
    const results = await Promise.all(
      selectResults(getState(), 'installationDownload').map(async (entry) => {
        if (!entry.canDownload || entry.firstTime || entry.needUpdate) return entry;
        const folder = offlineActivityFolder({ customerId, roundId, activityId: entry.activityId });
        return { ...entry, firstTime: !(await isComplete(folder)) };
      }),
    );
    if (selectEntity(getState(), 'installationDownload') === before)
      dispatch(setEntity('installationDownload', { ...before, results }));
  };

/** Loads which files of an attempt this device may download, and which of its copies are outdated. */
export const loadDownloads =
  (attemptId: Id, roundId: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    await dispatch(loadInstallationDownloads(selectIdentity(getState()).customerId, attemptId));
    await dispatch(offerMissingCopies(roundId));
  };

export function downloadsFor(entries: InstallationDownloadEntry[], attemptId: Id) {
  const offered = entries.filter((entry) => entry.canDownload && sameId(entry.attemptId, attemptId));
  return {
    next: offered.find(({ firstTime, needUpdate }) => firstTime || needUpdate),
    isFirstTime: offered.some(({ firstTime, needUpdate }) => firstTime && !needUpdate),
    needUpdate: offered.some(({ firstTime, needUpdate }) => needUpdate && !firstTime),
  };
}

/**
 * Tells the service that a file has been downloaded. Returns false offline, so that the file stays on the
 * list of downloads.
 */
export const setActivityDownloadCompleted =
  ({ activityId, attemptId }: InstallationDownloadEntry): AppThunk<boolean> =>
  (dispatch, getState) => {
    const t = selectTranslate(getState());
    if (!isOnline()) {
      dispatch(addNotificationError(t('vyx.ui.device.offline')));
      return false;
    }
    dispatch(activityDownloaded({ activityId }));
    const data = {
      platform: '',
      platform_version: '',
      device_model: '',
      activities: [{ activity_id: String(activityId) }],
    };
    const url = addressOf(selectIdentity(getState()).customerId, attemptId);
    apiRequest({ url, method: 'put', data }, getState).catch((error: Error) =>
      dispatch(addNotificationError(`${t('vyx.ui.device.notreported')} ${error.message}`)),
    );
    return true;
  };
