/*
 * Shows that an activity opens from its stored copy and offers a button that deletes the copy
 * after a confirmation. Deleting makes the owner search for the copy again and puts the file back
 * on the list of downloads.
 */
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Icon } from '~/shell/ui/display/Icon';
import './DeviceCopySign.css';
import { removeDirectory } from './deviceCopy';
import { offerMissingCopies } from './installationDownloads';

interface DeviceCopySignProps {
  roundId: string;
  /** The activity's folder on the device. */
  folder: string;
  onRemoved: () => void;
}

/** Tells that an activity opens from the device, and lets the learner remove the copy. */
export function DeviceCopySign({ roundId, folder, onRemoved }: DeviceCopySignProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();

  // The order matters: offerMissingCopies checks the folder for its completion mark, so the folder
  // must be gone first. If deleting fails, onRemoved is not called and the sign stays, along with
  // an error message.
  async function remove() {
    try {
      await removeDirectory(folder);
      onRemoved();
      await dispatch(offerMissingCopies(roundId));
    } catch (error) {
      console.error(error);
      dispatch(addNotificationError(t('vyx.ui.device.notremoved')));
    }
  }

  return (
    <div className="DeviceCopySign">
      <Icon name="arrow-alt-circle-down" />
      {t('vyx.ui.device.isused')}
      <IconClickable
        icon="trash-alt"
        label={t('vyx.ui.device.remove')}
        onClick={() => dispatch(showAlert({ message: t('vyx.ui.device.removeask'), onConfirm: remove }))}
      />
    </div>
  );
}
