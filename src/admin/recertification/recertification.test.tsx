/*
 * Drives the recertification wizard through the real screens against a sandbox service and checks
 * what ends up stored there. Each test opens the administration at an address, works through the
 * dialog by its Portuguese labels, and then reads the sandbox's records or the store's
 * notifications. Some tests also write to those records while the dialog is open, to play a second
 * administrator, or add faults that make a request fail. As all this changes the world, each test
 * starts its own and closes it afterwards.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Looks the list up at every call. It is the sandbox's own data, so writing to its records changes
 * what the service stores.
 */
const recertifications = () => world.sandbox.world.instances[0]!.recertifications;
const wizard = () => screen.findByRole('dialog', { name: 'Recertificação' });

test('a recertification whose response was lost is stored once, with later changes', async () => {
  const { faults } = world.sandbox;
  const address = '#/menu?editor=manageRecertification/all&trackId=20101&openCreateRecertificateModal=true';
  const user = openAdministration(world, 'marina', address);
  const dialog = within(await wizard());
  const press = (name: string) => user.click(dialog.getByRole('button', { name }));
  await dialog.findByRole('option', { name: 'Origem e colheita' });
  // The option disappears only once the existing recertifications are known, hence the wait.
  await waitFor(() => expect(dialog.queryByRole('option', { name: 'Loja para todos' })).toBeNull());
  // Both groups are ticked in a new recertification, so this click removes the participants and
  // leaves the mandatory users.
  await user.click(dialog.getByRole('checkbox', { name: 'Usuários com vínculo participa' }));
  await press('Próximo');

  const expiration = dialog.getByRole('textbox', { name: /^Expiração/ });
  await user.type(expiration, 'x');
  await dialog.findByText('Somente números');
  await user.clear(expiration);
  await dialog.findByText('Obrigatório');
  // Must have no effect: without an expiration the wizard stays on this step, and the typing below
  // relies on that.
  await press('Próximo');
  // 180 exceeds the 60 days of availability and both reminders, so the summary can be opened.
  await user.type(expiration, '180');
  await user.click(dialog.getByRole('switch', { name: 'Notificação trilha próxima da expiração' }));
  await user.click(dialog.getByRole('checkbox', { name: '7 dias antes' }));
  await user.click(dialog.getByRole('checkbox', { name: '30 dias antes' }));
  await press('Próximo');
  await dialog.findByText(/Origem e colheita a cada 180 dias.*lembretes 7 dias e 30 dias antes/s);

  // The service stores the record, but its answer never arrives. The wizard sees a failure while
  // the list has already grown to four.
  faults.add({ on: 'POST /api/*/recertification', lose: true });
  await press('Concluir');
  await waitFor(() => expect(recertifications()).toHaveLength(4));
  // A press during the running save would be ignored by the wizard.
  await waitFor(() => expect(world.store.getState().ui.isSubmitting).toBe(false));
  await press('Editar as informações');
  // Turns 180 into 1800, so the second save differs from the first. The lost record is still
  // recognised, because it is compared with the earlier draft and not with the current one.
  await user.type(dialog.getByRole('textbox', { name: /^Expiração/ }), '0');
  await press('Concluir');
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Recertificação' })).toBeNull());
  expect(recertifications()).toHaveLength(4);
  expect(recertifications()[3]).toMatchObject({
    track_id: 20101,
    participates_users: false,
    mandatory_users: true,
    expiration_period_certification_in_days: 1800,
    recertification_notification_next_expiration: [{ days: 7 }, { days: 30 }],
  });
});

test('a changed recertification keeps what others have changed, and its track’s name', async () => {
  const track = world.sandbox.world.instances[0]!.environments.find(
    ({ record }) => record.competition_id === 206,
  )!.tracks[0]!;
  // The wizard must still show this track by name although its status is now false.
  track.record.status = false;
  const user = openAdministration(world, 'marina', '#/menu?editor=manageRecertification/all');
  await user.click(await screen.findByRole('button', { name: /^Editar 2/ }));
  const dialog = within(await wizard());
  await dialog.findByRole('option', { name: 'Fechamento da loja' });
  // Another administrator's change, made after the wizard has loaded its copy. The save must not
  // write the older value back.
  recertifications()[1]!.send_notification_track_completed = false;
  await user.click(dialog.getByRole('button', { name: 'Próximo' }));
  // Replaces the last digit, which makes 31. This is the only field edited here, so it alone
  // overrides the newest stored record.
  await user.type(dialog.getByRole('textbox', { name: /^Recertificação disponível/ }), '{Backspace}1');
  await user.click(dialog.getByRole('button', { name: 'Próximo' }));
  await dialog.findByText(/20601 - Fechamento da loja/);
  await user.click(dialog.getByRole('button', { name: 'Concluir' }));
  await waitFor(() => expect(recertifications()[1]!.avaliable_recertification_period_in_days).toBe(31));
  expect(recertifications()[1]!.send_notification_track_completed).toBe(false);

  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Recertificação' })).toBeNull());
  await waitFor(() => expect(window.location.hash).toContain('manageRecertification/all'));
  await user.click(await screen.findByTestId('ManageRecertificationList__BtnAdd'));
  const next = within(await wizard());
  // A new wizard must not begin with the track of the one just saved.
  expect(next.getByRole<HTMLSelectElement>('combobox').value).toBe('0');
});

test('a track expires only after it is available again and after the reminders, also where it was stored otherwise', async () => {
  // Stored values that the wizard itself would not let through: the track expires after 30 days,
  // but 60 are needed before the expiry.
  Object.assign(recertifications()[1]!, {
    expiration_period_certification_in_days: 30,
    avaliable_recertification_period_in_days: 60,
    recertification_notification_next_expiration: null,
  });
  const user = openAdministration(
    world,
    'marina',
    '#/menu?editor=manageRecertification/edit&recertificationId=2',
  );
  const dialog = within(await wizard());
  const next = () => user.click(dialog.getByRole('button', { name: 'Próximo' }));
  const replace = async (name: RegExp, days: string) => {
    // Fields accept text once they have the focus.
    await user.click(dialog.getByRole('textbox', { name }));
    await user.clear(dialog.getByRole('textbox', { name }));
    await user.type(dialog.getByRole('textbox', { name }), days);
  };
  await next();
  await dialog.findByText(/^Informe mais de 60 dias/);
  // Now 30 days are compared with 10, so the message goes away.
  await replace(/^Recertificação disponível/, '10');
  expect(dialog.queryByText(/^Informe mais de/)).toBeNull();
  // The reminder raises the limit from 10 to 30 days. An expiration of 30 is not more than that,
  // so the next press stays on this step.
  await user.click(dialog.getByRole('checkbox', { name: '30 dias antes' }));
  await next();
  await dialog.findByText(/^Informe mais de 30 dias/);
  // One day above the limit is enough.
  await replace(/^Expiração/, '31');
  await next();
  await user.click(await dialog.findByRole('button', { name: 'Concluir' }));
  await waitFor(() =>
    expect(recertifications()[1]).toMatchObject({
      expiration_period_certification_in_days: 31,
      recertification_notification_next_expiration: [{ days: 30 }],
    }),
  );
});

test('two administrators who create a recertification for the same track don’t replace each other’s', async () => {
  const address = '#/menu?editor=manageRecertification/all&trackId=20101&openCreateRecertificateModal=true';
  const user = openAdministration(world, 'marina', address);
  const dialog = within(await wizard());
  await dialog.findByRole('option', { name: 'Origem e colheita' });
  // Arrives after the wizard has offered the track, so the conflict only shows when saving. Its
  // contents differ from the wizard's defaults.
  const theirs = { ...recertifications()[0]!, recertification_id: 99, track_id: 20101 };
  recertifications().push(theirs);
  // The defaults pass both steps, as 365 days exceed 60.
  await user.click(dialog.getByRole('button', { name: 'Próximo' }));
  await user.click(dialog.getByRole('button', { name: 'Próximo' }));
  const failures = () => world.store.getState().ui.notifications.map(({ message }) => message);
  await user.click(dialog.getByRole('button', { name: 'Concluir' }));
  await waitFor(() => expect(failures()).toEqual(['Esta trilha já tem uma recertificação.']));
  const body = { count: 1, errors: [{ message: 'Ainda tem.' }] };
  // The second save finds record 99 for this track, but its contents match no earlier draft, so it
  // must create again instead of updating that record. Meeting this fault on the POST shows that
  // it did.
  world.sandbox.faults.add({ on: 'POST /api/*/recertification', status: 400, body });
  await user.click(dialog.getByRole('button', { name: 'Concluir' }));
  await waitFor(() => expect(failures()).toContain('Ainda tem.'));
});

test('a search for tracks doesn’t offer those that have a recertification', async () => {
  // The search leaves the list on the screen incomplete, so the wizard has to load all
  // recertifications itself to know which tracks are taken.
  const user = openAdministration(world, 'marina', '#/menu?editor=manageRecertification/all&search=nada');
  await user.click(await screen.findByRole('button', { name: /^Recertificação/ }));
  const dialog = within(await wizard());
  await dialog.findByRole('option', { name: 'Origem e colheita' });
  await waitFor(() => expect(dialog.queryByRole('option', { name: 'Loja para todos' })).toBeNull());
});
