/*
 * Configures the editor for messages and defines how a message is stored and sent. A loaded
 * message is turned into form values by `readMessage`; on saving, `messageFault` checks them,
 * `contentOf` builds the content and `saveMessage` posts it. Saving and sending share this one
 * path: the form value `sending` tells whether a save also sends, and whether as a test. Because a
 * repeated request could send a message twice, `traceSending` supplies a way to find out whether a
 * lost request had worked.
 */
import type { UseFormReturn } from 'react-hook-form';
import { useWatch } from 'react-hook-form';
import { addNotificationWarning } from '~/core/notifications/notices';
import {
  type NotificationContent,
  type NotificationMessage,
  postOrPutNotificationAsync,
} from '~/core/notifications/notificationMessages';
import type { SaveNotices } from '~/core/requests/saves';
import type { Trace } from '~/core/requests/sendOnce';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { emailTypes } from '~/data/emailTypes';
import { recordEditor } from '../kit/editors/recordEditor';
import { MessageAudience } from './MessageAudience';
import { MessageKindChoice } from './MessageKindChoice';
import { MessageSender } from './MessageSender';
import {
  contentOf,
  halfWritten,
  type MessageValues,
  messageFault,
  newMessage,
  readMessage,
} from './messageValues';
import { NotificationActions } from './NotificationActions';
import { NotificationFormMessage } from './NotificationFormMessage';
import { NotificationFormSent } from './NotificationFormSent';
import { fetchCounters, loadNotificationMessage, loadNotifications } from './notifications';

/**
 * Every e-mail type but `custom_email`. The checkbox `enable_sending` appears for these types
 * only.
 */
const AUTOMATIC_TYPES = Object.keys(emailTypes).filter((type) => type !== 'custom_email');

/**
 * If the response to a send request was lost, the number of sent messages tells whether the message was sent.
 */
function traceSending(customerId: string, values: MessageValues): Pick<Trace, 'before' | 'find'> | undefined {
  const { notificationId, typeMessage, sending } = values;
  // A message without an id has no counters to compare, and a save that sends nothing leaves them
  // unchanged, so neither gets a trace.
  if (!notificationId || !sending) return;
  // Only prepared here. `before` and `find` each dispatch it, so each works with the count at its
  // own moment.
  const load = fetchCounters(customerId, notificationId, typeMessage);
  // With 40 messages before and 52 after, `find` returns an empty object, meaning sent; with 40
  // again it returns undefined. An empty object is enough, since `saveMessage` already has the id
  // from the form.
  return {
    before: () => async (dispatch) => (await dispatch(load)).totalOfMessages,
    find: (before) => async (dispatch) => {
      const { totalOfMessages } = await dispatch(load);
      return totalOfMessages > Number(before) ? {} : undefined;
    },
  };
}

/**
 * Saves a message, and sends it if `sending` is set. In the response, the id of an e-mail has another name
 * than that of a notification.
 */
const saveMessage =
  (
    customerId: string,
    content: NotificationContent,
    { notificationId: id, typeMessage, sending }: MessageValues,
    notices: SaveNotices,
  ): AppThunk<Promise<Partial<MessageValues>>> =>
  async (dispatch) => {
    // The content goes under the name of its kind, as in `{ email: content }`. The cast is needed
    // because TypeScript can't tie a computed key to the message type.
    const message = { [typeMessage]: content } as unknown as NotificationMessage;
    // Only a test adds a parameter. For `all` and for a plain save this object is equally empty.
    const params = sending === 'test' ? { test: true } : {};
    const saved = await dispatch(
      postOrPutNotificationAsync<Record<string, number> | undefined>(
        customerId,
        id ?? null,
        message,
        params,
        notices,
      ),
    );
    // Checked after storing, so a half-written language causes a warning without blocking the
    // save. If the request throws, no warning appears.
    const half = halfWritten(content);
    if (half) dispatch(addNotificationWarning(await dispatch(translateAsync(half))));
    // If the response was lost, `saved` comes from `findNew`, which finds the message in the list and stores
    // its id as `notificationId`.
    const { email_id, custom_notification_filter_id, notificationId } = saved ?? {};
    // An id already in the form wins, so a later save keeps pointing at the same message. On a
    // first save with the response `{ email_id: 31 }`, the result is 31.
    return { notificationId: id ?? email_id ?? custom_notification_filter_id ?? notificationId };
  };

/** Hides the log of sent messages until the message is stored. */
function useTabs({ control }: UseFormReturn<MessageValues>) {
  // Watched rather than read once, so that the tab appears as soon as the first save puts the id
  // into the form.
  const id = useWatch({ control, name: 'notificationId' });
  return { shipments: { visible: Boolean(id) } };
}

/**
 * Edits e-mails and notifications, both those written by administrators and the platform's automatic ones.
 */
export default recordEditor({
  form: 'NotificationForm',
  block: 'NotificationForm',
  entity: 'notificationMessage',
  // Ids alone don't identify the kind, so it is passed on from the parameters, as an empty string
  // if it is absent.
  load: (customerId, id, { typeMessage = '' }) => loadNotificationMessage(customerId, id, typeMessage),
  param: 'notificationId',
  kind: 'typeMessage',
  path: 'notificationMiddleware',
  id: 'notificationId',
  findNew: {
    by: 'languages',
    idInList: 'id',
    // Searches messages of the same kind, with `active: 'all'` so that an inactive e-mail is not
    // missed.
    list: (customerId, { typeMessage }) =>
      loadNotifications(customerId, { message: typeMessage, active: 'all' }),
  },
  findChange: traceSending,
  spent: { sending: null, seen: null },
  opens: 'notification/edit',
  read: readMessage,
  start: ({ typeMessage }) => newMessage(typeMessage),
  hasOwnButtons: true,
  tabs: {
    message: { label: 'vyx.admin.notificationForm.message' },
    shipments: { label: 'vyx.admin.notificationForm.shipments' },
  },
  useTabs,
  elements: [
    { tab: 'message', component: MessageKindChoice },
    {
      tab: 'message',
      component: MessageAudience,
      names: { target_audience: 'vyx.admin.notificattionFormMessage.selectTarget' },
    },
    {
      tab: 'message',
      component: MessageSender,
      prerequisites: [{ field: 'typeMessage', value: 'email' }],
    },
    {
      tab: 'message',
      type: 'Checkbox',
      name: 'status',
      label: 'vyx.admin.notificattionFormMessage.active',
      prerequisites: [{ field: 'typeMessage', value: 'email' }],
    },
    {
      tab: 'message',
      type: 'Checkbox',
      name: 'enable_sending',
      label: 'vyx.admin.notificattionFormMessage.enableSend',
      prerequisites: [{ field: 'email_type_id', multipleValues: AUTOMATIC_TYPES }],
    },
    {
      tab: 'message',
      component: NotificationFormMessage,
      names: { languages: 'vyx.admin.notificationForm.message' },
    },
    { tab: 'shipments', component: NotificationFormSent },
    { tab: null, component: NotificationActions },
  ],
  check: messageFault,
  send: (values, { userId }) => contentOf(values, userId),
  // Takes `customerId` out of the data, since `saveMessage` receives it as an argument of its own
  // and the rest becomes the content.
  store: ({ customerId, ...content }, values, _, notices) =>
    saveMessage(customerId, content as NotificationContent, values, notices),
  reload: ['notificationLog'],
});
