/*
 * Shows how the sending of one message is going, as a row of counters and a table of recipients.
 * The log is loaded into the store as `notificationLog`, and both parts are derived from the rows
 * selected there, so they always describe the same state. The button loads the log again, because
 * sending continues after the dialog has closed.
 */
import { useFormContext } from 'react-hook-form';
import { isRefused } from '~/core/http/apiError';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Table } from '~/shell/ui/table/Table';
import { AnalyticsCardBadge } from '../analytics/AnalyticsCardBadge';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import type { MessageValues } from './messageValues';
import { SentStatusLabel } from './NotificationStatusLabel';
import { countersOf, loadNotificationSendLog, type NotificationLogRow } from './notifications';

/** Lists the people to whom a message was sent, and those still waiting for it. */
export function NotificationFormSent() {
  const t = useTranslate();
  const formatNumber = useFormatNumber(2);
  const { customerId } = useAppSelector(selectIdentity);
  // Read without a subscription. The editor hides this tab until the message has an id, so 0 is
  // only a fallback for the type.
  const { notificationId = 0, typeMessage } = useFormContext<MessageValues>().getValues();
  const load = loadNotificationSendLog(customerId, notificationId, typeMessage);
  // Loading under the name `notificationLog` matters: the editor lists the same name under
  // `reload`.
  const { status, error, loadAgain, isRefreshing } = useScreenLoad('notificationLog', load);
  const rows = useAppSelector((state) => selectResults(state, 'notificationLog'));
  // Computed from the loaded rows, so no separate request for the counters is needed.
  const { totalOfMessages, totalSent, totalAwaitingSending, totalFailure } = countersOf(rows);
  // The total is drawn apart from these, since it is the base of their percentages and has none
  // itself.
  const cards = [
    { label: t('vyx.admin.notificationFormSent.sent'), value: totalSent, color: '#94F0A2' },
    { label: t('vyx.admin.notificationFormSent.sending'), value: totalAwaitingSending, color: '#F0C694' },
    { label: t('vyx.admin.notificationFormSent.failure'), value: totalFailure, color: '#F09494' },
  ];
  // For 3 of 8 messages this formats 37.5 and adds the sign. With a total of 0 it returns 0%,
  // which avoids dividing by zero.
  const percentOf = (value: number) =>
    totalOfMessages ? `${formatNumber((value * 100) / totalOfMessages)}%` : '0%';
  // Administrators without the right to see the log get an empty one instead of an error.
  if (status === 'failed' && !isRefused(error)) return <LoadFailed error={error} onRetry={loadAgain} />;
  // The spinner is for a first load; during a refresh the rows already there stay visible. The
  // table is left out while there are no rows.
  return (
    <div className="FormEngine__Field NotificationFormSent">
      <div className="NotificationFormSent__cards">
        <AnalyticsCardBadge label="Total" value={totalOfMessages} color="#4285F4" />
        {cards.map((card) => (
          <AnalyticsCardBadge key={card.label} {...card} detail={percentOf(card.value)} />
        ))}
      </div>
      <Button
        look="outlined"
        size="small"
        icon="sync-alt"
        disabled={status === 'loading'}
        clickHandler={loadAgain}
      >
        {t('vyx.admin.notificationFormSent.update')}
      </Button>
      {status === 'loading' && !isRefreshing && <Spinner />}
      {rows.length > 0 && (
        <Table<NotificationLogRow>
          data={rows}
          nameField="name"
          pageCount={20}
          columns={{
            name: { label: t('vyx.admin.notificationFormSent.name') },
            email: { label: t('vyx.admin.UserList.Email') },
            status: { label: t('vyx.admin.notification.status'), component: SentStatusLabel },
            send_date: { label: t('vyx.admin.notificationFormSent.sendDate'), date: 'time' },
          }}
        />
      )}
    </div>
  );
}
