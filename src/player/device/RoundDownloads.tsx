/*
 * Loads the list of files that this device may download for an attempt and decides from it what to
 * show. New files appear as a menu entry that opens the dialog, while outdated copies open it
 * without a click. The dialog works on the same list in the store, so completed downloads change
 * what is shown here.
 */
import { useEffect, useState } from 'react';
import { isOnline } from '~/core/device/platform';
import { clearEntity, selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Dropdown } from '~/shell/ui/dialogs/Dropdown';
import { Icon } from '~/shell/ui/display/Icon';
import { ActivityDownload } from './ActivityDownload';
import { downloadsFor, loadDownloads } from './installationDownloads';

interface RoundDownloadsProps {
  attemptId: string;
  roundId: string;
}

/**
 * Lets learners download a module's files from a menu. If files on the device are outdated, a dialog offers
 * the new ones at once.
 */
export function RoundDownloads({ attemptId, roundId }: RoundDownloadsProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const entries = useAppSelector((state) => selectResults(state, 'installationDownload'));
  const { isFirstTime, needUpdate } = downloadsFor(entries, attemptId);
  // Counts only while there are new files, so the dialog needs both the click and something to
  // download.
  const [isAsked, setIsAsked] = useState(false);
  /**
   * True once the learner has closed the dialog with an update. A slow or failed update must not keep anybody
   * from the module.
   */
  const [isPutOff, setIsPutOff] = useState(false);

  // Without a connection, loading waits for the browser's online event, once. The cleanup removes
  // that listener, so a module that was left does not load later, and clears the list before
  // another attempt's is loaded.
  useEffect(() => {
    const load = () => dispatch(loadDownloads(attemptId, roundId));
    if (isOnline()) load();
    else window.addEventListener('online', load, { once: true });
    return () => {
      window.removeEventListener('online', load);
      dispatch(clearEntity('installationDownload'));
    };
  }, [dispatch, attemptId, roundId]);

  // Also called when a download fails. With an update on offer, isPutOff becomes true and the
  // dialog stays closed while this component is mounted. Dismissing a first download leaves it
  // false, so an update found later can still open the dialog.
  function dismiss() {
    setIsAsked(false);
    setIsPutOff(needUpdate);
  }

  return (
    <>
      {isFirstTime && (
        <Dropdown
          className="ActivityHeaderMenu text-noselect"
          menuClass="ActivityHeaderMenu__menu"
          button={
            <span className="ActivityHeaderMenu__button pointer">
              <Icon name="ellipsis-v" />
            </span>
          }
          label={t('vyx.ui.device.menu')}
          align="end"
          menuItems={[
            {
              label: (
                <span className="ActivityHeaderMenuItem pointer text-noselect">
                  {t('vyx.ui.device.download')}
                </span>
              ),
              // Opens the dialog only; the transfer starts when the learner confirms there.
              onClick: () => setIsAsked(true),
            },
          ]}
        />
      )}
      {((isAsked && isFirstTime) || (needUpdate && !isPutOff)) && (
        <ActivityDownload
          attemptId={attemptId}
          roundId={roundId}
          needUpdate={needUpdate}
          onDownloadDismiss={dismiss}
        />
      )}
    </>
  );
}
