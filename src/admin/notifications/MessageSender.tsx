/*
 * Reads the sender's name and address from the company's settings in the store and shows them
 * without a way to edit them. A setting that is absent or has an empty value appears as a dash,
 * because `||` also replaces empty text.
 */
import { selectEnabledSetting } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';

/** Shows the sender of e-mails, which is set in the company's settings. */
export function MessageSender() {
  const t = useTranslate();
  const name = useAppSelector((state) => selectEnabledSetting(state, 'to_email_displayname')?.value);
  const address = useAppSelector((state) => selectEnabledSetting(state, 'to_email_address')?.value);
  return (
    <dl className="FormEngine__Field NotificationForm__sender">
      <dt>{t('vyx.admin.notificattionFormMessage.name')}</dt>
      <dd>{name || '-'}</dd>
      <dt>{t('vyx.admin.notificattionFormMessage.senderEmail')}</dt>
      <dd>{address || '-'}</dd>
    </dl>
  );
}
