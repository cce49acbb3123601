import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import './NotificationStatusLabel.css';

const LOOKS: Record<string, [key: string, look: string]> = {
  Enviado: ['vyx.admin.notification.sent', 'label-success'],
  Automático: ['vyx.admin.notification.defaultt', 'label-info'],
  Rascunho: ['vyx.admin.notification.draft', 'label-light'],
  Enviando: ['vyx.admin.notification.sending', 'label-warning'],
  Falhou: ['vyx.admin.notification.failure', 'label-info'],
};

/** Status of a message to one person. Unknown words of the service are shown unchanged. */
export const SentStatusLabel = ({ data }: { data: { status: string } }) =>
  data.status in LOOKS ? <NotificationStatusLabel data={data} /> : data.status;

/** Status of a message in the list. */
export function NotificationStatusLabel({ data }: { data: { status: string } }) {
  const t = useTranslate();
  const [key, look] = LOOKS[data.status] ?? ['vyx.admin.notification.default', 'label-info'];
  const isFailed = data.status === 'Falhou' && 'NotificationStatusLabel--failed';
  return <span className={classNames('NotificationStatusLabel', isFailed, look)}>{t(key)}</span>;
}
