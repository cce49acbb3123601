/*
 * Configures the list of messages and adapts the shared list screen to the two kinds. The chosen
 * filters pass through `filtersOf` into the request, and `readRow` shapes the rows that the
 * columns show. The choice of kind also decides which filters are on offer.
 */
import { useTranslate } from '~/core/translation/translate';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import type { ListFilters } from '../kit/list/useListFilters';
import { NotificationStatusLabel } from './NotificationStatusLabel';
import { loadNotifications, readRow } from './notifications';

/**
 * The shape after `readRow`, which is what the columns and the edit command work with.
 */
type Row = ReturnType<typeof readRow>;

/** Notifications have neither a type nor an active state, so those filters count for e-mails only. */
const filtersOf = ({ typeMessage, emailType, messageStatus, messageActive }: ListFilters) => ({
  message: typeMessage,
  status: messageStatus,
  ...(typeMessage !== 'notification' && { type: emailType, active: messageActive }),
});

/**
 * Anything other than `email` is shown as an app message.
 */
function MessageType({ data }: { data: Row }) {
  const t = useTranslate();
  return data.type_message2 === 'email' ? t('vyx.admin.UserList.Email') : 'App';
}

/**
 * The type column shows `type_message2`, whereas editing passes on `type_message`, as the editor
 * needs the kind along with the id.
 */
const list: RecordList<'notificationMessages', Row> = {
  label: 'vyx.admin.notificationForm.message',
  plural: 'vyx.admin.notification.messages',
  command: 'notification/all',
  testId: 'NotificationList',
  entity: 'notificationMessages',
  // Renames the screen's filters to the names the request expects, and drops those that don't suit
  // the kind.
  load: (customerId, filters) => loadNotifications(customerId, filtersOf(filters)),
  read: readRow,
  id: 'id',
  name: 'subject',
  isPaged: true,
  columns: {
    id: { label: '#' },
    subject: { label: 'vyx.admin.notification.subject' },
    type_message2: { label: 'vyx.admin.notification.type', component: MessageType },
    status: { label: 'vyx.admin.notification.status', component: NotificationStatusLabel },
    registration_date: { label: 'vyx.admin.notification.registrationDate', date: 'time' },
    last_send_date: { label: 'vyx.admin.notification.lastSendDate', date: 'time' },
  },
  add: { command: 'notification/add' },
  edit: {
    command: 'notification/edit',
    params: { notificationId: 'id', typeMessage: 'type_message' },
  },
};

/** Lists the company's messages, including the platform's automatic ones. */
export default function NotificationList() {
  const screen = useRecordList(list);
  const { typeMessage, emailType, messageStatus, messageActive } = screen.filters;
  // The filters offered must match those that `filtersOf` sends. Otherwise a notification list
  // would offer a filter without effect, or be narrowed by one nobody can see.
  return (
    <EditorDefaultList<Row>
      {...screen}
      narrowedBy={
        typeMessage === 'notification'
          ? ['typeMessage', 'messageStatus']
          : ['typeMessage', 'emailType', 'messageStatus', 'messageActive']
      }
      isNarrowed={Boolean(typeMessage || emailType || messageStatus || messageActive)}
    />
  );
}
