/*
 * Runs a small dialog as a sequence of states: the check on mounting ends in current, outdated or
 * failed, and accepting the offer moves on to downloading. The state also selects the message,
 * because its name is the last part of the translation key. A new state therefore needs a text of
 * its own.
 */
import { useEffect, useState } from 'react';
import { nativeShell } from '~/core/device/nativeShell';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { Spinner } from '~/shell/ui/display/Spinner';

type State = 'checking' | 'current' | 'outdated' | 'downloading' | 'failed';

/** Checks for a newer version of the mobile app's files and downloads it. */
export function AppUpdateModal({ onClose }: { onClose: () => void }) {
  const t = useTranslate();
  const [state, setState] = useState<State>('checking');
  const [percent, setPercent] = useState(0);

  useEffect(() => {
    // Comparing with true turns the undefined of a missing native shell, as in a browser, into
    // "not outdated". A rejected check ends in the failed state instead.
    const look = async () => (await nativeShell()?.updates?.check()) === true;
    look().then(
      (isOutdated) => setState(isOutdated ? 'outdated' : 'current'),
      () => setState('failed'),
    );
  }, []);

  function update() {
    setState('downloading');
    // The shell reports progress by calling setPercent, which moves the bar.
    nativeShell()
      ?.updates?.install(setPercent)
      .catch(() => setState('failed'));
  }

  return (
    <Modal title={t('vyx.ui.appupdate.title')} small onClickOutside={onClose}>
      <p>{t(`vyx.ui.appupdate.${state}`)}</p>
      {state === 'checking' && <Spinner />}
      {state === 'downloading' && <ProgressBar percent={`${percent}%`} showPercent />}
      {state === 'outdated' && (
        <div className="Delete_buttons">
          <Button look="outlined" size="small" clickHandler={onClose}>
            {t('vyx.ui.appupdate.later')}
          </Button>
          <Button size="small" clickHandler={update}>
            {t('vyx.ui.appupdate.now')}
          </Button>
        </div>
      )}
    </Modal>
  );
}
