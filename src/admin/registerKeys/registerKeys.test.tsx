/*
 * Drives the screens for sign-up keys through the page itself, against a sandbox that answers the
 * requests and holds the stored keys. Each test gets a fresh world, opens an address as a named
 * administrator and finds the controls by role, label or test id. The tests then compare what the
 * page shows with what the sandbox stores, or with the HTML that the form screen generates. Faults
 * added to the sandbox make chosen requests fail, which shows how the list recovers.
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
 * A function rather than a value, so that each retry of `waitFor` reads the keys as they are
 * stored at that moment.
 */
const keys = () => world.sandbox.world.instances[0]!.register_keys;
const failures = () => world.store.getState().ui.notifications.filter(({ type }) => type === 'error');

test('a sign-up key needs a group and a track, and is saved with the tracks by environment', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=RegisterKey/add');
  const confirm = () => user.click(screen.getByTestId('Modal__BtnConfirm'));
  const group = await screen.findByRole('checkbox', { name: 'Cafeterias' });
  await confirm();
  await screen.findByText('Escolha ao menos um grupo para a chave.');
  await user.click(group);
  // The tracks appear once a group is chosen. Confirming before they are there could stop at the
  // check for unknown tracks in `keyFault`, which comes before the one for a missing track.
  await screen.findByRole('spinbutton', { name: 'Primeiros cinco minutos' });
  await confirm();
  await screen.findByText('Escolha em quais trilhas as pessoas participam.');
  await user.click(await screen.findByRole('spinbutton', { name: 'Primeiros cinco minutos' }));
  await user.click(screen.getByRole('spinbutton', { name: 'Quando algo dá errado' }));
  await confirm();
  await waitFor(() => expect(keys()).toHaveLength(3));
  // Both tracks belong to environment 202, so `environmentsOf` puts them into one entry, with the
  // chosen group beside them. The new key is at index 2, after the two that the sandbox starts
  // with.
  expect(keys()[2]?.competitions).toEqual([
    { competition_id: 202, groups: [{ group_id: 12 }], tracks: [{ track_id: 20201 }, { track_id: 20202 }] },
  ]);
  await waitFor(() => expect(window.location.hash).toContain('RegisterKey/all'));
});

test('an administrator who only has the right to sign-up keys finds them in the menu', async () => {
  const user = openAdministration(world, 'lia', '#/menu?editor=otherconfigs/all');
  await user.click(await screen.findByRole('button', { name: 'Integrações' }));
  await user.click(await screen.findByRole('button', { name: /chaves de cadastro/i }));
  await screen.findByRole('row', { name: /Cafeterias/ });
});

test('the list shows the stored state after a switch or a deletion has failed', async () => {
  const { faults } = world.sandbox;
  const user = openAdministration(world, 'marina', '#/menu?editor=RegisterKey/all');
  const states = () =>
    screen.getAllByRole<HTMLInputElement>('checkbox', { name: /^Ativa/ }).map(({ checked }) => checked);
  const [first] = await screen.findAllByRole('checkbox', { name: /^Ativa/ });
  faults.add({ on: 'PATCH /api/*/registerKeys/changeStatus/*', status: 500 });
  await user.click(first!);
  // The notice has to come first. The switches also read true and false before the click, so the
  // next check alone could pass before the request has failed.
  await waitFor(() => expect(failures()).toHaveLength(1));
  await waitFor(() => expect(states()).toEqual([true, false]));

  const body = { count: 1, errors: [{ message: 'Esta chave está em uso.' }] };
  faults.add({ on: 'DELETE /api/*/registerKeys', status: 400, body });
  await user.click(await screen.findByRole('checkbox', { name: 'Selecionar todos' }));
  await user.click(screen.getByTestId('RegisterKey__BtnDelete'));
  // Both keys are selected, but one deletion is refused and the other goes through, which is why
  // one row and one stored key remain.
  await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[1]!);
  await screen.findByText('Esta chave está em uso.');
  await waitFor(() => expect(states()).toHaveLength(1));
  expect(keys()).toHaveLength(1);
});

test('the form for other sites redirects only to web pages, and stays after a reload', async () => {
  const [key] = keys();
  const user = openAdministration(
    world,
    'marina',
    `#/menu?editor=registerKeyForm&id=${key?.register_key_id}`,
  );
  const code = () =>
    screen.getByRole<HTMLTextAreaElement>('textbox', { name: 'Formulário de cadastro' }).value;
  // Parsing the code decodes the escaped attributes, so the result is the value that a browser
  // would send, not its escaped spelling.
  const hidden = (name: string) =>
    new DOMParser().parseFromString(code(), 'text/html').querySelector<HTMLInputElement>(`[name=${name}]`)
      ?.value;
  const success = await screen.findByRole('textbox', { name: 'Endereço em caso de sucesso' });
  // The quote and the bracket would end the attribute and the tag if they were not escaped, and
  // the ampersand shows that the address survives the round trip unchanged.
  await user.type(success, 'https://cafe.example/?a="><script>&b=1');
  await user.type(screen.getByRole('textbox', { name: 'Endereço em caso de falha' }), 'javascript:alert(1)');
  await user.click(screen.getByRole('checkbox', { name: 'Cadastro anônimo' }));

  expect(code()).not.toContain('<script>');
  expect(hidden('orvaneform_redirecturl')).toBe('https://cafe.example/?a="><script>&b=1');
  // An address that does not lead to a web page leaves the hidden field empty, and the screen asks
  // for a complete address instead.
  expect(hidden('orvaneform_error_redirecturl')).toBe('');
  expect(hidden('orvaneform_usertype')).toBe('anonymous_user');
  expect(hidden('orvaneform_enrollmentkey')).toBe(key?.register_key_id);
  await screen.findByText(/Use um endereço completo/);

  // No key has this id. The second button of the dialog lets the change of address go on, after
  // which there is no code left to copy.
  window.location.hash = '#/menu?editor=registerKeyForm&id=gone';
  await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[1]!);
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Copiar código' })).toBeNull());
});
