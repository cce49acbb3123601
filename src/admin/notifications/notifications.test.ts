import { afterEach, beforeEach, expect, test } from 'vitest';
import type { NotificationMessage } from '~/core/notifications/notificationMessages';
import { postOrPutNotificationAsync } from '~/core/notifications/notificationMessages';
import { startWorld } from '../../../tests/world';
import {
  loadNotificationAudienceAsync,
  loadNotificationLogAsync,
  loadNotificationsAsync,
  sendNotificationAsync,
  sendNotificationTestAsync,
} from './notifications';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'marina');
});
afterEach(() => world.close());

const text = (language_id: string, title: string, message: string) => ({ language_id, title, message });
const COMPLETE = text('pt-BR', 'Oi', 'Bom dia');
const TO_SHOPS = [{ entity_type_id: 'GR', entity_id: 12 }];

const email = (
  languages: ReturnType<typeof text>[],
  target_audience = TO_SHOPS,
  email_type_id = 'custom_email',
): NotificationMessage => ({ email: { languages, target_audience, email_type_id, enable_sending: false } });

test.each([
  ['without a subject', email([text('pt-BR', '', 'Bom dia')]), 'Campo assunto não preenchido'],
  [
    'with its subject and its text in different languages',
    email([text('pt-BR', 'Oi', ''), text('en-US', '', 'Hello')]),
    'Campo mensagem não preenchido',
  ],
  ['to nobody', email([COMPLETE], []), 'Nenhum público alvo selecionado'],
  ['of no kind', {} as NotificationMessage, 'Tipo de mensagem não especificado'],
])('a message %s is not sent', async (_, message, notice) => {
  const { store, sandbox } = world;
  await expect(store.dispatch(postOrPutNotificationAsync('aurora', null, message))).rejects.toBeDefined();
  expect(store.getState().ui.notifications.map((shown) => shown.message)).toEqual([notice]);
  expect(sandbox.world.instances[0]!.messages).toEqual([]);
});

test('a draft is kept with its complete texts, tried out, and sent to its audience', async () => {
  const { store, sandbox } = world;
  const draft = email([COMPLETE, text('en-US', 'Hi', '')]);
  const saved = await store.dispatch(postOrPutNotificationAsync<{ email_id: number }>('aurora', null, draft));
  const [row] = await store.dispatch(loadNotificationsAsync('aurora', { message: 'email' }));
  expect(row).toMatchObject({ id: saved.email_id, registration_date: '-', languages: [COMPLETE] });
  const log = () => store.dispatch(loadNotificationLogAsync('aurora', saved.email_id, 'email'));
  expect(await log()).toEqual([]);

  await store.dispatch(sendNotificationTestAsync('aurora', saved.email_id, draft));
  expect(sandbox.world.mails.map(({ to }) => to)).toEqual(['marina@aurora.example']);
  await store.dispatch(sendNotificationAsync('aurora', saved.email_id, draft));
  const shops = await store.dispatch(loadNotificationAudienceAsync('aurora', 'email', { groupIds: [12] }));
  expect(shops.length).toBeGreaterThan(1);
  expect((await log()).map(({ name }) => name)).toEqual(
    expect.arrayContaining(shops.map(({ name }) => name)),
  );
  await expect(store.dispatch(sendNotificationAsync('aurora', null, draft))).rejects.toThrow(
    'id is required',
  );
});
