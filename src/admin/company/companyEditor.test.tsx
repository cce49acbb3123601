/*
 * Tests the two company settings editors and the saving of pictures from the outside. A test opens
 * the administration as a user, works the form through its visible labels, and then compares the
 * data in the sandbox and the requests that were sent. Each test gets a world of its own, and a
 * spy on `fetch` notes every request in `asked`. Tests empty that list when only later requests
 * should count, and wait for a notice or for stored data before they rely on a save.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { changeSetting, findSetting } from '../../../sandbox/world/settings';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';
import { type CompanyPictures, savePictures } from './savePictures';

let world: Awaited<ReturnType<typeof startWorld>>;
let asked: string[];
beforeEach(async () => {
  world = await startWorld();
  asked = [];
  // Taken after the world has started and before the spy is set: the spy passes requests on to
  // this function, and would call itself without end if it looked up the global one.
  const { fetch } = globalThis;
  vi.spyOn(globalThis, 'fetch').mockImplementation((input, init) => {
    // Counts on callers passing a `Request`. For a plain string, `url` would be undefined and `new
    // URL` would throw.
    const { method, url } = input as Request;
    asked.push(`${method} ${new URL(url).pathname}`);
    return fetch(input, init);
  });
});
// Puts the real `fetch` back first, then returns the promise so that the runner waits until the
// world is closed.
afterEach(() => {
  vi.restoreAllMocks();
  return world.close();
});

/**
 * A function, not a constant, because `world` is replaced before each test.
 */
const company = () => world.sandbox.world.instances[0]!;
/**
 * A setting that doesn't exist gives [undefined, undefined] instead of an error, so a comparison
 * fails with a readable difference.
 */
const stored = (id: string) => {
  const { enabled, value } = findSetting(company().settings, id) ?? {};
  return [enabled, value];
};
/**
 * Leaves out the GET requests with which screens load their data.
 */
const changes = () => asked.filter((request) => /^(PUT|POST|DELETE)/.test(request));
const failures = () => world.store.getState().ui.notifications.filter(({ type }) => type === 'error');
const confirm = () => screen.getByTestId('Modal__BtnConfirm');
const isSaved = () => screen.findByText('Salvo com sucesso!');

test.each(['instance/edit', 'instancev2/edit'])(
  'an unchanged form sends nothing in %s, and loads no people',
  async (command) => {
    const user = openAdministration(world, 'marina', `#/menu?editor=${command}`);
    await screen.findByTestId('editorInstanceForm');
    // Forgets the requests made while the editor opened, so that only those after Confirm count.
    asked = [];
    await user.click(confirm());
    await isSaved();
    expect(changes()).toEqual([]);
    expect(asked.filter((request) => request.endsWith('/users'))).toEqual([]);
  },
);

// Changes three things that are saved by separate requests and lets one of them fail. The other
// two must still be stored, and must not be sent again.
test('a setting that could not be saved stays in the form, and the next Confirm sends only that one', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=instancev2/edit');
  const form = within(await screen.findByTestId('editorInstanceForm'));
  const sender = form.getByRole('textbox', { name: 'Nome do remetente' });
  // The field becomes editable when it gets the focus.
  await user.click(sender);
  await user.clear(sender);
  await user.type(sender, 'Escola Aurora');
  await user.click(form.getByRole('switch', { name: 'Inglês' }));
  await user.click(form.getByRole('switch', { name: 'Exibir moedas do usuário' }));

  // The fault hits one request only, so the second Confirm below succeeds without removing it.
  world.sandbox.faults.add({ on: 'PUT /api/*/infos/settings/to_email_displayname', status: 500 });
  await user.click(confirm());
  // Switching English off leaves Portuguese and Spanish.
  await waitFor(() => expect(company().languages).toEqual(['pt-BR', 'es-ES']));
  await waitFor(() => expect(stored('enable_coins_view')).toEqual([false, '']));
  await waitFor(() => expect(failures()).toHaveLength(1));
  expect(sender).toHaveProperty('value', 'Escola Aurora');

  // From here on only the retry counts: the language and the coins now equal what is stored, so
  // just the sender's name still differs.
  asked = [];
  await user.click(confirm());
  await waitFor(() => expect(stored('to_email_displayname')).toEqual([true, 'Escola Aurora']));
  expect(changes()).toEqual(['PUT /api/aurora/infos/settings/to_email_displayname']);
  expect(changes()).toEqual(['PUT /api/aurora/infos/settings/to_email_displayname']);
});

test('the question about another administrator’s change names the setting’s switch', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=instance/edit');
  const form = within(await screen.findByTestId('editorInstanceForm'));
  await user.type(form.getByRole('textbox', { name: 'Nome do remetente' }), '!');
  // Plays the other administrator: the stored value changes after the form has loaded, so the form
  // still compares with the old name.
  findSetting(company().settings, 'to_email_displayname')!.value = 'Aurora';
  await user.click(confirm());
  const question = await screen.findByRole('alertdialog');
  expect(question.textContent).toContain('Nome do remetente (“Aurora”)');
  await user.click(within(question).getByRole('button', { name: 'Manter a minha' }));
  // The old name plus the typed exclamation mark has replaced the other administrator's “Aurora”.
  await waitFor(() => expect(stored('to_email_displayname')).toEqual([true, 'Universidade Aurora!']));
});

test('an address within the platform is refused while its switch is on', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=instance/edit');
  const form = within(await screen.findByTestId('editorInstanceForm'));
  // The switch and its text field share one label, so only their roles tell them apart.
  const [isOn, address] = ['checkbox', 'textbox'].map((role) =>
    form.getByRole(role, { name: 'URL de redirecionamento após sair' }),
  );
  await user.click(isOn!);
  await user.type(address!, 'www.aurora.example');
  await user.click(confirm());
  await form.findByText('Digite o endereço completo, começando com https://');
  expect(changes()).toEqual([]);
  // The incomplete address stays in the field, but with the switch off it no longer prevents the
  // save.
  await user.click(isOn!);
  await user.click(confirm());
  await isSaved();
});

test('a setting that would block all uploads is refused', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=instance/edit');
  const form = within(await screen.findByTestId('editorInstanceForm'));
  const fill = async (name: RegExp, text: string) => {
    const field = form.getByRole('textbox', { name });
    await user.click(field);
    await user.clear(field);
    // With an empty text, clearing the field is all there is to do.
    if (text) await user.type(field, text);
  };
  // Three faulty values are entered before one Confirm, to show that all three messages appear
  // together.
  await fill(/autocadastro na tela de login/i, '');
  await fill(/^E-mail do remetente/i, 'aprender');
  await user.click(form.getByRole('checkbox', { name: /somente no período/i }));
  await fill(/somente no período/i, 'abc');
  await user.click(confirm());
  await form.findByText('Digite o endereço completo, começando com https://');
  form.getByText('Digite um e-mail válido.');
  form.getByText(/^Digite duas horas/);
  expect(changes()).toEqual([]);

  // Two of the fields are corrected, while the third is only switched off. Either way has to
  // satisfy the check: '8;18' is a valid pair of hours, 'abc' is not.
  await fill(/somente no período/i, '8;18');
  await fill(/^E-mail do remetente/i, 'aprender@aurora.example');
  await user.click(form.getByRole('checkbox', { name: /autocadastro na tela de login/i }));
  await user.click(confirm());
  await isSaved();
  expect(stored('scheduled_lock')).toEqual([true, '8;18']);
});

test('settings that are stored without what they need block no others, until somebody changes them', async () => {
  const { settings } = company();
  // These values are stored before the editor opens, so the form starts with settings that lack
  // what they need.
  changeSetting(settings, 'enable_auto_register_on_login_page', { enabled: true, value: '' });
  changeSetting(settings, 'enable_two_factor_authentication', { enabled: true, value: 'TOTP' });
  changeSetting(settings, 'enable_two_factor_authentication_admins', { enabled: false, value: '' });
  changeSetting(settings, 'max_login_tries', { enabled: false, value: '' });
  const user = openAdministration(world, 'marina', '#/menu?editor=instance/edit');
  const form = within(await screen.findByTestId('editorInstanceForm'));
  // Touches an unrelated setting, so the incomplete ones are unchanged and must not hold up the
  // save.
  await user.click(form.getByRole('checkbox', { name: 'Exibir pontos' }));
  await user.click(confirm());
  await isSaved();

  asked = [];
  const tries = form.getByRole('checkbox', { name: /tentativas/i });
  // Now the incomplete setting itself is changed: it is switched on with no number, so the field
  // is required.
  await user.click(tries);
  await user.click(confirm());
  await form.findByText('Campo obrigatório');
  // Back to the stored state, so that the next refusal can only come from the two-factor method.
  await user.click(tries);
  const method = form.getByRole<HTMLSelectElement>('combobox', { name: /dois fatores/i });
  await user.selectOptions(method, 'TOTP Google Authenticator');
  await user.click(confirm());
  // Looked for on the whole screen, as this message isn't tied to a field as the one above is.
  await screen.findByText(/^Escolha pelo menos um administrador/);
  expect(changes()).toEqual([]);
});

test('in the classic editor, only switching off the profile disables the settings of its parts', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=instance/edit');
  const form = within(await screen.findByTestId('editorInstanceForm'));
  const points = form.getByRole('checkbox', { name: 'Exibir pontos' });
  // Off and on again: the setting of a part must stay usable as long as the profile itself is on.
  await user.click(points);
  await user.click(points);
  expect(points).toHaveProperty('checked', true);
  await user.click(form.getByRole('checkbox', { name: 'Exibir tela "Meu Perfil"' }));
  expect(points).toHaveProperty('disabled', true);
  // This choice is stored outside the settings, so the same Confirm must also save a value of
  // another kind.
  await user.click(form.getByRole('checkbox', { name: 'Habilitar cache do ranking' }));
  await user.click(confirm());
  await waitFor(() => expect(company().token_information.ranking_view_type_id).toBe('cache'));
  // Nobody unticked the points. They are stored as off because the profile they belong to was
  // switched off.
  await waitFor(() =>
    expect([stored('enable_points_view'), stored('enable_my_profile_view')]).toEqual([
      [false, ''],
      [false, ''],
    ]),
  );
  // The tabs on a track's page don't depend on people's profile page, so they stay on.
  expect(stored('enable_tab_track_view')).toEqual([true, '']);
});

test('terms of use can be switched on only once they are written, and their button saves first', async () => {
  // Removed before the editor opens, so that the form finds no written terms.
  company().acceptance_term = null;
  const user = openAdministration(world, 'marina', '#/menu?editor=instancev2/edit&activeTab=3');
  const form = within(await screen.findByTestId('editorInstanceForm'));
  await user.click(form.getByRole('switch', { name: 'Habilitar termos de aceite' }));
  // A valid change beside the refused one: the check must hold back the whole save, not just the
  // terms.
  await user.click(form.getByRole('switch', { name: 'Exigir troca de senha' }));
  await user.click(confirm());
  await screen.findByText('Cadastre um termo de aceite antes de habilitar esta opção.');
  expect(changes()).toEqual([]);

  const manage = form.getByRole('button', { name: 'Gerenciar termos de aceite' });
  world.sandbox.faults.add({ on: 'PUT /api/*/infos/settings/force_password_change', status: 500 });
  await user.click(manage);
  // One notice is from the refused Confirm, the other from the failed request. The button has
  // switched the unwritten terms off before saving, so the check no longer stands in the way, but
  // the failed save keeps the editor open.
  await waitFor(() => expect(failures()).toHaveLength(2));
  expect(window.location.hash).toContain('instancev2/edit');
  // The button switched the terms off, which also disabled it, so they must be on again before it
  // can be clicked.
  await user.click(form.getByRole('switch', { name: 'Habilitar termos de aceite' }));
  await user.click(manage);
  await waitFor(() => expect(window.location.hash).toContain('EditAcceptanceTerm'));
  expect(stored('force_password_change')).toEqual([true, '']);
});

test('Enter in the field for a web site asks whether to take over its look, and saves no settings', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=instancev2/edit&activeTab=2');
  const form = within(await screen.findByTestId('editorInstanceForm'));
  await user.type(form.getByRole('textbox', { name: /com a Zenu/ }), 'semlogo.example{Enter}');
  const question = await screen.findByRole('alertdialog');
  // Enter must neither submit the settings form nor fetch the look before the question is
  // answered.
  expect(changes()).toEqual([]);
  await user.click(within(question).getByRole('button', { name: 'Confirmar' }));
  await isSaved();
  // No logo is found for this site, so the colours are the only thing saved and no request for
  // pictures follows.
  expect(changes()).toEqual(['POST /sls/branding/theme/competition', 'PUT /api/aurora/infos/instanceColors']);
});

test('two pictures that are saved at once are both stored', async () => {
  world.signIn('aurora', 'marina');
  const { logo } = company();
  const save = (pictures: CompanyPictures) => world.store.dispatch(savePictures('aurora', pictures));
  // Both saves start before either has finished. If each wrote back the whole logo record as it
  // was at the start, the later one would undo the earlier.
  await Promise.all([save({ profileLogo: 'a.png' }), save({ faviconInstance: 'b.png' })]);
  // The untouched `name` shows that a save leaves the other pictures alone.
  expect(logo).toMatchObject({ name: 'logo.svg', profile_logo: 'a.png', favicon_instance: 'b.png' });
});
