/*
 * Plays an administrator working with messages in the user interface, against a sandbox world
 * started before each test and closed after it. A test usually changes the stored data or the
 * prepared responses first, then clicks through the screens, and finally compares what is stored
 * or shown. Changes made halfway through a test stand for another administrator working at the
 * same time. Buttons and fields are found by their Portuguese labels, so a changed translation can
 * break a test.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Returns the object held by the sandbox, not a copy. Tests write to it to change what the service
 * knows, and read it again after a save.
 */
const stored = (id: number) =>
  world.sandbox.world.instances[0]!.messages.find(({ message_id }) => message_id === id)!;
/**
 * Opens the editor directly by its address, with both the id and the kind, because the editor
 * needs the kind to load a message.
 */
const open = (id: number, kind: string) =>
  openAdministration(
    world,
    'marina',
    `#/menu?editor=notification/edit&notificationId=${id}&typeMessage=${kind}`,
  );

test('the texts of an automatic notification are saved without an audience, each in its own language', async () => {
  const message = stored(13);
  // Puts a French text first and turns the others round, so that a text can't be found by assuming
  // a fixed order. The save must keep this order and change the English title alone.
  message.content.languages = [
    { language_id: 'fr-FR', title: 'Module ouvert', message: '[MODULO] est ouvert.' },
    ...message.content.languages.toReversed(),
  ];
  const user = open(13, 'notification');
  await user.click(await screen.findByRole('button', { name: 'Inglês' }));
  const title = screen.getByRole('textbox', { name: 'Título' });
  expect(title).toHaveProperty('value', 'Module open');
  await user.click(title);
  await user.type(title, '!');
  await user.click(screen.getByRole('button', { name: 'Salvar' }));
  await waitFor(() =>
    expect(message.content.languages.map((text) => text.title)).toEqual([
      'Module ouvert',
      'Módulo abierto',
      'Module open!',
      'Módulo aberto',
    ]),
  );
  // Saving texts must not switch off an automatic notification.
  expect(message.content.enable_sending).toBe(true);
});

test('a notification without texts and event opens from the list, and a save changes it instead of storing a second one', async () => {
  const { messages } = world.sandbox.world.instances[0]!;
  // `bare` is the content without texts and event; it serves as the response when the editor loads
  // message 105.
  const { languages, event_id, ...bare } = stored(105).content;
  const { faults } = world.sandbox;
  const row = { id: 105, type_message: 'notification', status: 'Rascunho', subject: 'Sem texto' };
  // A fault can also replace a successful response: here the list consists of this single row.
  faults.add({ on: 'GET /api/*/notificationMiddleware', status: 200, body: [row] });
  faults.add({ on: 'GET /api/*/notificationMiddleware/105', status: 200, body: bare, times: 2 });
  const user = openAdministration(world, 'marina', '#/menu?editor=notification/all');
  await user.click(await screen.findByText('Sem texto'));
  for (const name of ['Título', 'Texto']) {
    await user.click(await screen.findByRole('textbox', { name }));
    await user.type(screen.getByRole('textbox', { name }), 'Café às quatro');
  }
  // Counted before the save, because an equal number afterwards proves that message 105 was
  // changed and no second one added.
  const before = messages.length;
  await user.click(screen.getByRole('button', { name: 'Salvar rascunho' }));
  await waitFor(() =>
    expect(stored(105).content.languages).toEqual([
      { language_id: 'pt-BR', title: 'Café às quatro', message: 'Café às quatro' },
    ]),
  );
  expect(messages).toHaveLength(before);
});

test('sending a message that another administrator has just sent asks first', async () => {
  const user = open(105, 'notification');
  await user.click(await screen.findByRole('button', { name: 'Enviar' }));
  const sendToAll = await screen.findByRole('button', { name: 'Enviar a todos' });
  // The button stays disabled until the recipients are loaded, and a click before that would do
  // nothing.
  await waitFor(() => expect(sendToAll.getAttribute('aria-disabled')).not.toBe('true'));
  const { recipients } = stored(105);
  // Added while the dialog is open: the dialog still counts 0 messages, the service now has 1.
  recipients.push({ user_id: 101, sent_at: '2026-01-01T12:00:00Z' });
  await user.click(sendToAll);
  await screen.findByText(/acaba de sair/);
  // Still only the recipient added above, so the first click has sent nothing.
  expect(recipients).toHaveLength(1);
  await screen.findByText(/já saiu 1 vez/);
  await user.click(sendToAll);
  await screen.findByText('O envio começou');
  // The second click sends, since the dialog has taken over the new count. More than 2 means that
  // at least two recipients joined the one added above.
  expect(recipients.length).toBeGreaterThan(2);
});

test('another administrator’s changes are shown before a message is sent', async () => {
  const user = open(105, 'notification');
  await user.click(await screen.findByRole('button', { name: 'Enviar' }));
  const sendToAll = await screen.findByRole('button', { name: 'Enviar a todos' });
  await waitFor(() => expect(sendToAll.getAttribute('aria-disabled')).not.toBe('true'));
  const { content, recipients } = stored(105);
  // Nothing has been sent, so the count of messages is unchanged and that check passes. It is the
  // save that has to notice the changed audience.
  content.target_audience = [{ entity_type_id: 'US', entity_id: 101 }];
  await user.click(sendToAll);
  await screen.findByText(/Outra pessoa acaba de mudar/);
  // The first click must stop before sending; the dialog then shows the size of the new audience,
  // and the second click sends to it.
  expect(recipients).toHaveLength(0);
  await screen.findByText('1 pessoa(s)');
  await user.click(sendToAll);
  await screen.findByText('O envio começou');
  // Only the person in the changed audience gets the message, not those of the audience first
  // shown.
  expect(recipients.map(({ user_id }) => user_id)).toEqual([101]);
});

test('a draft with an incomplete language can be saved, but not sent', async () => {
  const message = stored(105);
  const user = open(105, 'notification');
  await user.click(await screen.findByRole('button', { name: 'Inglês' }));
  await user.click(screen.getByRole('textbox', { name: 'Título' }));
  await user.type(screen.getByRole('textbox', { name: 'Título' }), 'Coffee week');
  await user.click(screen.getByRole('button', { name: 'Salvar rascunho' }));
  await screen.findByText(/Em inglês falta/);
  // The incomplete English text is stored all the same; the warning does not hold back a draft.
  expect(message.content.languages.map(({ title }) => title)).toEqual([
    'Semana do café coado',
    'Coffee week',
  ]);
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  // The first notice came from saving the draft, the second comes from the attempt to send.
  await waitFor(() => expect(screen.getAllByText(/Em inglês falta/)).toHaveLength(2));
  // The sending dialog must not have opened.
  expect(screen.queryByRole('button', { name: 'Enviar a todos' })).toBeNull();
});

test('filters that only exist for e-mails don’t apply to the list of notifications', async () => {
  const user = openAdministration(
    world,
    'marina',
    '#/menu?editor=notification/all&emailType=welcome_mail&messageActive=inactive',
  );
  // With no kind chosen, the e-mail filters from the address apply, and no message passes them.
  await screen.findByTestId('NotificationList__EmptyList');
  await user.selectOptions(screen.getByRole('combobox', { name: 'Tipo' }), 'App');
  await screen.findByText('Troca de turno');
  // Once notifications are chosen, the filter by event is no longer offered, and its value from
  // the address no longer hides rows.
  expect(screen.queryByRole('combobox', { name: 'Evento' })).toBeNull();
});
