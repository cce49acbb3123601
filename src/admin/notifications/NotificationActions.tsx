import { useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { addNotificationError } from '~/core/notifications/notices';
import { tellFailure } from '~/core/requests/failureMessages';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { useFormActions } from '../kit/form/formActions';
import { isCustom, type MessageValues, messageFault } from './messageValues';
import { NotificationFormModal } from './NotificationFormModal';
import { fetchCounters } from './notifications';

/** Buttons that save a message without sending it, and that open the dialog for sending. */
export function NotificationActions() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const { confirm, saveFirst } = useFormActions();
  const { getValues } = useFormContext<MessageValues>();
  const id = useWatch<MessageValues, 'notificationId'>({ name: 'notificationId' });
  const isOwn = Boolean(id) && isCustom(getValues());
  const [isLooking, setIsLooking] = useState(false);
  const [hasSent, setHasSent] = useState(false);
  /** number of messages sent before the dialog was opened; undefined while it is closed */
  const [sentBefore, setSentBefore] = useState<number>();

  /**
   * Opens the dialog for sending, unless the message is still being sent, perhaps by another administrator.
   */
  async function look({ notificationId = 0, typeMessage }: MessageValues) {
    setIsLooking(true);
    try {
      const counters = await dispatch(fetchCounters(customerId, notificationId, typeMessage));
      const { totalOfMessages, totalAwaitingSending } = counters;
      // Right after a message was sent, the service's log may still be empty; `hasSent` remembers that the
      // message is on its way.
      const isOnItsWay = totalOfMessages ? totalAwaitingSending > 0 : hasSent;
      if (isOnItsWay) dispatch(addNotificationError(t('vyx.admin.notificationForm.messageQueue')));
      else setSentBefore(totalOfMessages);
    } catch (error) {
      await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
    } finally {
      setIsLooking(false);
    }
  }
  function openDialog() {
    const faultOf = (values: MessageValues) => messageFault({ ...values, sending: 'all' });
    const fault = faultOf(getValues());
    if (fault) return void dispatch(addNotificationError(t(fault)));
    saveFirst((saved) => {
      const values = saved as MessageValues;
      // If another administrator has made the message incomplete, the dialog stays closed. The save has
      // already shown a notice about that.
      if (!faultOf(values)) void look(values);
      return true;
    });
  }
  return (
    <div className="FormEngine__Field NotificationForm__actions">
      <Button look={isOwn ? 'outlined' : 'strong'} clickHandler={() => void confirm()}>
        {t(isOwn ? 'vyx.admin.notificationForm.saveDraft' : 'vyx.admin.notificationForm.save')}
      </Button>
      {isOwn && (
        <Button look="strong" icon="paper-plane" disabled={isLooking} clickHandler={openDialog}>
          {t('vyx.admin.notificationForm.send')}
        </Button>
      )}
      {sentBefore !== undefined && (
        <NotificationFormModal
          sentBefore={sentBefore}
          onMessagesSent={() => setHasSent(true)}
          onClickOutside={() => setSentBefore(undefined)}
        />
      )}
    </div>
  );
}
