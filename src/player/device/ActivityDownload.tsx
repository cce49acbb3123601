/*
 * Asks whether to copy a module's files to the device, then shows the progress of the transfer.
 * After the learner confirms, start takes the next offered entry from the store, has download copy
 * it and reports it as completed, until nothing is offered. The store's list is thus the queue,
 * and the component keeps only the title and percentage on show. Cancelling goes through the
 * parent: it unmounts this component, and the cleanup aborts the transfer.
 */
import { useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { addNotificationError } from '~/core/notifications/notices';
import { selectCurrentActivities } from '~/core/round/currentRound';
import { findActivity } from '~/core/round/selectors';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { InstallationDownloadEntry } from '~/core/store/shapes';
import type { AppStore } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { offlineActivityFileName, offlineActivityFolder } from '~/player/device/offlineFiles';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import './ActivityDownload.css';
import { downloadsFor, setActivityDownloadCompleted } from './installationDownloads';

interface ActivityDownloadProps {
  attemptId: string;
  roundId: string;
  /** The device has outdated copies. */
  needUpdate: boolean;
  /**
   * Must make the parent unmount this component, as the cancel button does nothing else to stop a
   * running download.
   */
  onDownloadDismiss: () => void;
}

/** Downloads a module's files one after the other, once the learner agrees. */
export function ActivityDownload(props: ActivityDownloadProps) {
  const { attemptId, roundId, needUpdate, onDownloadDismiss } = props;
  const t = useTranslate();
  const { dispatch, getState } = useStore() as AppStore;
  // Undefined while the question is on show; once set, the dialog changes to the progress bar.
  const [running, setRunning] = useState<{ title: string; percent: number }>();

  // Aborts the download when the learner cancels it or leaves the module.
  const leaving = useRef(new AbortController());
  // React's strict mode runs an effect, its cleanup and the effect again in development. A fresh
  // controller per run keeps that first cleanup from leaving an already aborted signal for later
  // downloads.
  useEffect(() => {
    const controller = new AbortController();
    leaving.current = controller;
    return () => controller.abort();
  }, []);

  // Reads the store at call time instead of subscribing, so the running loop sees the list as the
  // last completion left it.
  const findNext = () => downloadsFor(selectResults(getState(), 'installationDownload'), attemptId).next;

  async function download({ activityId, arquivo }: InstallationDownloadEntry) {
    const { title = '' } = findActivity(selectCurrentActivities(getState()), String(activityId));
    setRunning({ title, percent: 0 });
    const { downloadFile } = await import('./downloadFile');
    // Folder and file name must be built as in useDeviceCopy, or the copy is stored but not found.
    // For module 12 and activity 34, an mp3 becomes 12_34.mp3.
    await downloadFile({
      folder: offlineActivityFolder({ ...selectIdentity(getState()), roundId, activityId }),
      fileName: offlineActivityFileName({ roundId, activityId, url: arquivo }),
      address: arquivo,
      signal: leaving.current.signal,
      // A transfer that is a quarter done reports 12.5 and shows 13; half of the writing done
      // shows 75.
      onProgress: (percent) => setRunning({ title, percent: Math.round(percent) }),
    });
  }

  async function start() {
    const { signal } = leaving.current;
    try {
      for (let next = findNext(); next; next = findNext()) {
        await download(next);
        // Completing an entry has to take it off the offer, or findNext would return it again.
        // Offline the call gives false, and the loop stops with the entry still on the list.
        if (!dispatch(setActivityDownloadCompleted(next))) break;
      }
      setRunning(undefined);
    } catch (error) {
      // The component is already gone after an abort, so there is nobody to inform and nothing to
      // dismiss.
      if (signal.aborted) return;
      console.error(error);
      const { code } = error as { code?: string | number };
      // Compares with undefined, so that a code of 0 is still shown.
      const detail = code === undefined ? undefined : `${t('vyx.ui.device.code')} ${code}`;
      dispatch(addNotificationError(t('vyx.ui.device.failed'), detail));
      // Closes the dialog after a failure too, so that a failed update does not block the module.
      onDownloadDismiss();
    }
  }

  const cancel = (
    <Button size="small" look="outlined" clickHandler={onDownloadDismiss}>
      {t('vyx.all.cancel')}
    </Button>
  );

  return (
    <div className="ActivityDownload">
      <Modal
        small
        title={<span className="ActivityDownload__h1 color-dark">{t('vyx.ui.device.title')}</span>}
      >
        {running ? (
          <>
            <div className="ActivityDownload__body__content" aria-live="polite">
              <p>
                {t('vyx.ui.device.downloading')} <strong>{running.title}</strong>
              </p>
              <ProgressBar percent={`${running.percent}%`} showPercent />
            </div>
            <div className="ActivityDownload__body__button">{cancel}</div>
          </>
        ) : (
          <>
            <div className="ActivityDownload__body__content">
              {needUpdate ? (
                <>
                  <p>{t('vyx.ui.device.update')}</p>
                  <p className="text-semibold">{t('vyx.ui.device.updatenow')}</p>
                </>
              ) : (
                <>
                  <p>{t('vyx.ui.device.available')}</p>
                  <p>{t('vyx.ui.device.why')}</p>
                  <p className="text-semibold">{t('vyx.ui.device.start')}</p>
                </>
              )}
            </div>
            <div className="ActivityDownload__body__button">
              {!needUpdate && cancel}
              <Button size="small" clickHandler={start}>
                {t('vyx.all.confirm')}
              </Button>
            </div>
          </>
        )}
      </Modal>
    </div>
  );
}
