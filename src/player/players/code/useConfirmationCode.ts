/*
 * Lets a learner complete an activity by a code that names the company and the activity, either
 * scanned through the native shell or entered without the camera. Both ways end in the same check,
 * which completes the activity with an answer made of company, round and activity, or shows an
 * error notice.
 */
import { nativeShell } from '~/core/device/nativeShell';
import { addNotificationError } from '~/core/notifications/notices';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { endCamera, startCamera } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import type { ActivityPlayerProps } from '../../contract';

/**
 * Splits a scanned code such as "company_activity". Codes on older posters, "company_module_activity", also
 * name the module, which is ignored.
 */
function readCode(code: string) {
  // For "12_345" the ids are ["345"]; ids[1] is missing, so ids[0] counts. For "12_7_345" they are
  // ["7", "345"], and ids[1] is the activity.
  const [customerId, ...ids] = code.split('_');
  return { customerId, activityId: ids[1] ?? ids[0] };
}

export function useConfirmationCode({ activity, round, onActivityCompleted }: ActivityPlayerProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);

  function check(code: string) {
    const read = readCode(code);
    // A missing company has to be refused first: enter would then build a code that starts with
    // "undefined", which equals String(undefined).
    if (!customerId || read.customerId !== String(customerId) || read.activityId !== activity.activityId) {
      console.warn('falha ao scanear', code);
      dispatch(addNotificationError(t('vyx.activ.qrcode.scanerror')));
      return;
    }
    onActivityCompleted(activity, `${customerId}_${round.roundId}_${activity.activityId}`);
  }

  async function scan() {
    dispatch(startCamera());
    try {
      const result = await nativeShell()?.scan({
        prompt: t('vyx.activ.qrcode.scanqrcode'),
        format: 'QR_CODE',
        hasTorchButton: true,
        resultTime: 0,
      });
      if (result && !result.cancelled) check(result.text);
    } catch (error) {
      const { message } = (error ?? {}) as { message?: string };
      dispatch(addNotificationError(message || t('vyx.activ.qrcode.scanerror')));
    } finally {
      dispatch(endCamera());
    }
  }

  return { scan, enter: () => check(`${customerId}_${activity.activityId}`) };
}
