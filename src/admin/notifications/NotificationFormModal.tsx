/*
 * Asks how to send a message and then sends it through the form's own save. Setting the form value
 * `sending` before calling `confirm` is what turns a save into a sending, and the value must be
 * cleared afterwards. Sending to everyone first compares the number of messages already sent with
 * the number known to the dialog; a test skips that check. After a success the dialog shows the
 * result instead of the choices.
 */
import { useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { addNotificationWarning } from '~/core/notifications/notices';
import { tellFailure } from '~/core/requests/failureMessages';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { useFormActions } from '../kit/form/formActions';
import { LoadFailed } from '../kit/LoadFailed';
import { type MessageValues, whatIsSent } from './messageValues';
import { fetchCounters, findRecipients } from './notifications';

/**
 * Leaves out null, which in the form means that a save sends nothing.
 */
type Sending = NonNullable<MessageValues['sending']>;

interface NotificationFormModalProps {
  /** number of messages sent before, tests included */
  sentBefore: number;
  /**
   * Called after each successful sending, tests included.
   */
  onMessagesSent: () => void;
  onClickOutside: () => void;
}

/** Sends the open message to its whole audience, or as a test to the administrator. */
export function NotificationFormModal(props: NotificationFormModalProps) {
  const { onMessagesSent, onClickOutside } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const { confirm } = useFormActions();
  const { getValues, setValue } = useFormContext<MessageValues>();
  // Read on each render without a subscription. The state changes at the end of `send` cause a
  // render, so an audience replaced in the form during the save is then looked up anew.
  const { target_audience, typeMessage } = getValues();
  const { data, status, error, loadAgain } = useRequest(
    findRecipients(customerId, typeMessage, target_audience),
  );
  // Also 0 while loading and after a failure, which keeps the button for everyone disabled. A test
  // remains possible after a failure.
  const count = data?.results?.length ?? 0;
  // A copy of the property, because the check below replaces it with the newer count.
  const [sentBefore, setSentBefore] = useState(props.sentBefore);
  const [isSending, setIsSending] = useState(false);
  // Undefined until a sending succeeds; after that it selects the text of the result.
  const [sent, setSent] = useState<Sending>();
  const isBusy = isSending || status === 'loading';

  /**
   * Checks that nobody has sent the message since the dialog was opened, neither another administrator nor an
   * earlier try whose response was lost.
   */
  async function isStillOurs() {
    const { notificationId = 0 } = getValues();
    const { totalOfMessages } = await dispatch(fetchCounters(customerId, notificationId, typeMessage));
    // If the dialog opened at 0 and the service now reports 1, the first click ends with a
    // warning. The second click compares 1 with 1 and sends.
    if (totalOfMessages === sentBefore) return true;
    // Without taking over the new count, every further click would be stopped again. It also
    // updates the number in the dialog's warning.
    setSentBefore(totalOfMessages);
    dispatch(addNotificationWarning(t('vyx.admin.notificationModal.sentMeanwhile')));
    return false;
  }

  async function sendToAll() {
    // Set before the check, so that the buttons are disabled while the count is being fetched.
    setIsSending(true);
    try {
      if (await isStillOurs()) await send('all');
    } catch (failure) {
      // If the count can't be fetched, the failure is shown and nothing is sent.
      await dispatch(tellFailure(failure, 'vyx.ui.loadfailed'));
    } finally {
      // `send` resets this itself; here it matters when the check stopped the sending or threw.
      setIsSending(false);
    }
  }

  async function send(sending: Sending) {
    setIsSending(true);
    // Must come before `confirm`, because the save reads `sending` from the form values.
    setValue('sending', sending);
    // Records what the administrator had in view when sending. The clone keeps this record
    // unchanged if the form values are altered during the save.
    setValue('seen', structuredClone(whatIsSent(getValues())));
    // If another save is running, `confirm` only waits for that one. `sending` becomes null when a save has
    // sent the message.
    const isSent = (await confirm()) && getValues('sending') === null;
    // Clears `sending`, so that the next save of the text sends nothing.
    setValue('sending', null);
    setValue('seen', null);
    setIsSending(false);
    // The choices stay on screen, so the administrator can try again.
    if (!isSent) return;
    setSent(sending);
    onMessagesSent();
  }
  // Once `sent` is set, the sending buttons are gone, so another sending requires opening the
  // dialog again.
  return (
    <Modal
      small
      title={t('vyx.admin.notificationModal.title')}
      customClass="NotificationFormModal"
      onClickOutside={onClickOutside}
    >
      {sent ? (
        <div className="NotificationFormModal__text" role="status">
          <h2 className="text-md">
            {t(
              sent === 'test'
                ? 'vyx.admin.notificationModal.testSent'
                : 'vyx.admin.notificationModal.sendingStarted',
            )}
          </h2>
          {sent === 'test' ? (
            <p>{t('vyx.admin.notificationModal.reciveTest')}</p>
          ) : (
            <HtmlContent html={t('vyx.admin.notificationModal.progress')} />
          )}
        </div>
      ) : (
        <div className="NotificationFormModal__text">
          <p>{t('vyx.admin.notificationModal.notificationMessage')}</p>
          {status === 'failed' ? (
            <LoadFailed error={error} onRetry={loadAgain} />
          ) : (
            <p>
              {t('vyx.admin.notificationModal.sentTo')}{' '}
              <b>
                {status === 'loaded' && count} {t('vyx.admin.notificationModal.people')}
              </b>
            </p>
          )}
          {sentBefore > 0 && (
            <MessageAlert type="warning">
              {fillPlaceholders(t('vyx.admin.notificationModal.sentBefore'), { count: sentBefore })}
            </MessageAlert>
          )}
          <p>{t('vyx.admin.notificationModal.test')}</p>
          {isBusy && <Spinner />}
        </div>
      )}
      <div className="NotificationForm__actions">
        {sent ? (
          <Button look="strong" size="small" clickHandler={onClickOutside}>
            {t('vyx.admin.notificationModal.back')}
          </Button>
        ) : (
          <>
            <Button look="outlined" size="small" disabled={isBusy} clickHandler={onClickOutside}>
              {t('vyx.admin.notificationModal.sendLater')}
            </Button>
            <Button look="outlined" size="small" disabled={isBusy} clickHandler={() => void send('test')}>
              {t('vyx.admin.notificationModal.sendTest')}
            </Button>
            <Button
              look="strong"
              size="small"
              disabled={isBusy || count === 0}
              clickHandler={() => void sendToAll()}
            >
              {t('vyx.admin.notificationModal.sendToAll')}
            </Button>
          </>
        )}
      </div>
    </Modal>
  );
}
