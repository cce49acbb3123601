/*
 * Runs the notification thunks against a sandbox world and checks the notices in the store as well
 * as what the sandbox has stored and mailed. The first test covers refusals that leave nothing
 * stored; the second follows one e-mail from draft through a test send to the real send. Its steps
 * build on each other: later saves reuse the id of the first one, and the sandbox clock must
 * advance between sends.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { NotificationMessage } from '~/core/notifications/notificationMessages';
import { postOrPutNotificationAsync } from '~/core/notifications/notificationMessages';
import { startWorld } from '../../../tests/world';
import { fetchCounters, findRecipients } from './notifications';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'marina');
});
afterEach(() => world.close());

const text = (language_id: string, title: string, message: string) => ({ language_id, title, message });
const COMPLETE = text('pt-BR', 'Oi, [NOME]', '<p>Bom dia, [NOME]</p>');
const HALF = text('en-US', 'Hi', '');
const TO_SHOPS = [{ entity_type_id: 'GR', entity_id: 12 }];

const email = (
  languages: ReturnType<typeof text>[],
  target_audience = TO_SHOPS,
  enable_sending = false,
): NotificationMessage => ({
  email: { languages, target_audience, email_type_id: 'custom_email', enable_sending },
});
/**
 * A function, because beforeEach replaces the world and the list must be looked up in the current
 * one.
 */
const stored = () => world.sandbox.world.instances[0]!.messages;

// No case sets enable_sending, so these faults already refuse a plain save. In the second case, a
// subject in pt-BR and a body in en-US do not add up to one complete text.
test.each([
  ['without a subject', email([text('pt-BR', '', 'Bom dia')]), 'Campo assunto não preenchido'],
  [
    'with its subject and its text in different languages',
    email([text('pt-BR', 'Oi', ''), text('en-US', '', 'Hello')]),
    'Campo mensagem não preenchido',
  ],
  ['without an audience', email([COMPLETE], []), 'Nenhum público-alvo selecionado'],
  ['of no kind', {} as NotificationMessage, 'Tipo de mensagem não especificado'],
])('a message %s is not sent', async (_, message, notice) => {
  const { store } = world;
  const before = stored().length;
  await expect(store.dispatch(postOrPutNotificationAsync('aurora', null, message))).rejects.toBeDefined();
  expect(store.getState().ui.notifications.map((shown) => shown.message)).toEqual([notice]);
  expect(stored()).toHaveLength(before);
});

test('a draft keeps an incomplete text, and a message goes out in portions with each person’s data', async () => {
  const { store, sandbox } = world;
  const save = (id: number | null, isSent = false, params = {}) =>
    store.dispatch(
      postOrPutNotificationAsync<{ email_id: number }>(
        'aurora',
        id,
        email([COMPLETE, HALF], TO_SHOPS, isSent),
        params,
      ),
    );
  const { email_id } = await save(null);
  const counters = () => store.dispatch(fetchCounters('aurora', email_id, 'email'));
  expect(stored().at(-1)?.content.languages).toEqual([COMPLETE, HALF]);
  expect(await counters()).toMatchObject({ totalOfMessages: 0 });

  // With the test flag the mail goes to the signed-in marina alone, although the audience still
  // names the shops.
  await save(email_id, true, { test: true });
  expect(sandbox.world.mails.map(({ to }) => to)).toEqual(['marina@aurora.example']);
  // Sending drops the half-written en-US text that the draft had kept.
  expect(stored().at(-1)?.content.languages).toEqual([COMPLETE]);
  // While the test message is being sent, the service refuses to send the message again.
  await expect(save(email_id, true)).rejects.toBeDefined();
  sandbox.clock.advance(2000);
  const ana = sandbox.world.instances[0]!.people.find(({ login }) => login === 'ana')!;
  // Markup in the name shows the difference between subject and body: the plain subject keeps it,
  // the HTML body gets it escaped.
  ana.name = 'Ana <b>';
  await save(email_id, true);
  const { results: shops = [] } = await store.dispatch(findRecipients('aurora', 'email', TO_SHOPS));
  expect(sandbox.world.mails.find(({ to }) => to === ana.email)).toMatchObject({
    subject: 'Oi, Ana <b>',
    text: '<p>Bom dia, Ana &lt;b&gt;</p>',
  });
  sandbox.clock.advance(1000);
  // The total counts the recipients plus the earlier test message. That test and five others no
  // longer wait: with 8 recipients, 9 messages in total and 3 waiting.
  expect(await counters()).toMatchObject({
    totalOfMessages: shops.length + 1,
    totalAwaitingSending: shops.length - 5,
  });
});
