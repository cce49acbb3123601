/*
 * Drives the administration's connection screens as a user would and checks what the sandbox's
 * company record holds afterwards. A test opens a screen by its editor command, acts through the
 * Portuguese labels and waits until the record has changed. Some tests first prepare the record or
 * make chosen requests fail, and some write to the record while a form is open, which plays the
 * part of a second administrator. All of them share the world that is started before each test, so
 * data that the first load should see must be stored before the screen is opened.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createClient } from '../../../sandbox/testClient';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Looks the company up again at each call, so that assertions inside waitFor see the current
 * record. An unknown id gives undefined despite the exclamation mark, and fails at the first
 * property read.
 */
const company = (id = 'aurora') =>
  world.sandbox.world.instances.find(({ customer_id }) => customer_id === id)!;
const open = (command: string, customerId = 'aurora', login = 'marina') =>
  openAdministration(world, login, `#/menu?editor=${command}`, customerId);
const toggle = (name: RegExp) => screen.findByRole<HTMLInputElement>('switch', { name });
/**
 * The selector skips labelled elements that are not inputs, such as a button with a matching
 * label.
 */
const field = (name: RegExp) => screen.findByLabelText<HTMLInputElement>(name, { selector: 'input' });
/** The field becomes editable when it gets the focus. */
async function retype(user: ReturnType<typeof open>, input: HTMLInputElement, text: string) {
  await user.click(input);
  await user.clear(input);
  // With an empty text the field just stays cleared, which the chat test relies on. Otherwise the
  // whole text arrives in one paste, not key by key.
  if (text) await user.paste(text);
}
const confirm = () => screen.getByTestId('Modal__BtnConfirm');
test('the sign-in page offers a provider, and new accounts get the chosen groups and tracks', async () => {
  const user = open('integrate/google/all');
  await user.click(await toggle(/autenticação com conta da Google/));
  await user.click(await toggle(/Cadastrar usuários/));
  await user.click(confirm());
  // Registering new people without any group or track is refused, so nothing has been stored up to
  // here.
  await screen.findByText(/^Você deve selecionar ao menos um perfil/);
  await user.click(await screen.findByRole('checkbox', { name: 'Cafeterias' }));
  const track = await screen.findByRole('spinbutton', { name: 'Primeiros cinco minutos' });
  await user.click(track);
  expect(track.getAttribute('aria-valuetext')).toBe('Jogador');
  // Each click chooses the next role. Here, "Jogador" is the only one, so the second click clears the choice.
  await user.click(track);
  expect(track.getAttribute('aria-valuetext')).toBe('Não participa');
  // A third click chooses the role again; otherwise the track would be missing from the saved key.
  await user.click(track);
  await user.click(confirm());
  await waitFor(() => expect(company().platforms.map(({ platform_id }) => platform_id)).toContain('google'));
  // The key nests choices by competition: the one ticked group, 12, and the one chosen track,
  // 20201, both end up under competition 202.
  expect(company().connections?.signIns?.google?.register_key).toEqual({
    competitions: [{ competition_id: 202, groups: [{ group_id: 12 }], tracks: [{ track_id: 20201 }] }],
  });
});

test('the groups and tracks of new accounts stay as stored while nobody changes them', async () => {
  const environment = (competition_id: number, tracks: number[]) => ({
    competition_id,
    // Group 999 does not exist any more.
    groups: [{ group_id: 12 }, { group_id: 999 }],
    tracks: tracks.map((track_id) => ({ track_id })),
  });
  const register_key = { competitions: [environment(202, [20201])] };
  // The provider must already be offered, because the form hides the tracks while the sign-in is
  // off, and the click on the switch further down is meant to turn it off.
  company().platforms.push({ integration_type_id: 'autenticacao', platform_id: 'google' });
  company().connections = { signIns: { google: { provision_user: true, register_key } } };
  const user = open('integrate/google/all');
  const track = (name: string) => screen.findByRole('spinbutton', { name });
  expect((await track('Primeiros cinco minutos')).getAttribute('aria-valuetext')).toBe('Jogador');
  // The save is expected to store equal content, so toEqual could not tell whether it has
  // happened. The test keeps the old object and waits until another one has taken its place.
  const before = company().connections?.signIns?.google;
  await user.click(confirm());
  await waitFor(() => expect(company().connections?.signIns?.google).not.toBe(before));
  // Group 999 must survive too, although the screen has no checkbox for it.
  expect(company().connections?.signIns?.google?.register_key).toEqual(register_key);

  await user.click(await track('Quando algo dá errado'));
  // With the sign-in switched off, the form hides the tracks for new accounts, but must still save them.
  await user.click(await toggle(/autenticação com conta da Google/));
  await user.click(confirm());
  const tracks = () => company().connections?.signIns?.google?.register_key?.competitions?.[0]?.tracks;
  // Track 20201 was stored before and 20202 was just added, so a save that dropped hidden fields
  // would fail here.
  await waitFor(() => expect(tracks()).toEqual([{ track_id: 20201 }, { track_id: 20202 }]));
});

test('groups and tracks of new accounts are saved together, so that two administrators’ choices don’t mix', async () => {
  // Replaces the whole Google connection directly in the record, without a request from the app,
  // and returns the stored object for later comparison by identity.
  const give = (competition_id: number, group_id: number, track_id: number) => {
    const register_key = {
      competitions: [{ competition_id, groups: [{ group_id }], tracks: [{ track_id }] }],
    };
    company().connections = { signIns: { google: { provision_user: true, register_key } } };
    return company().connections?.signIns?.google;
  };
  company().platforms.push({ integration_type_id: 'autenticacao', platform_id: 'google' });
  give(202, 12, 20201);
  const user = open('integrate/google/all');
  await user.click(await screen.findByRole('spinbutton', { name: 'Quando algo dá errado' }));
  // Stored after the form has loaded 202/12/20201 and the user has added a track, so Confirm meets
  // a record that differs from the loaded one and has to ask.
  const theirs = give(201, 11, 20101);
  await user.click(confirm());
  await user.click(await screen.findByRole('button', { name: 'Usar a da outra pessoa' }));
  await waitFor(() => expect(company().connections?.signIns?.google).not.toBe(theirs));
  // Taking the other person's version must give exactly 201/11/20101; a merge by field could pair
  // their groups with this user's tracks.
  expect(company().connections?.signIns?.google?.register_key).toEqual(theirs?.register_key);
  const ticked = await screen.findAllByRole<HTMLInputElement>('checkbox', { checked: true });
  expect(ticked.map(({ ariaLabel, labels }) => ariaLabel ?? labels?.[0]?.textContent)).toEqual([
    'Torrefação',
  ]);
});

test('a directory’s connection that can’t be loaded isn’t replaced, and an untouched one keeps its address', async () => {
  // Only the first load fails. The company has a stored domain, so orNoTenant returns a record
  // marked isUnread instead of an empty one, and the screen offers nothing but switching off.
  world.sandbox.faults.add({ on: 'GET /sls/getTenantConfig/*', status: 500, times: 1 });
  const user = open('integrate/ad/all', 'veloz', 'camila');
  await screen.findByText(/só é possível desativar/);
  await user.click(confirm());
  await retype(user, await field(/^Domínio/), 'entregas.local');
  await user.click(confirm());
  await waitFor(() => expect(company('veloz').connections?.directory?.domain).toBe('entregas.local'));
  // Only the domain was edited, so the address, password and certificate option must be the ones
  // stored before.
  expect(company('veloz').connections?.tenant?.ldapDetails).toMatchObject({
    url: '10.0.0.8',
    password: 'Diretorio#1',
    tslOptions: { rejectUnauthorized: true },
  });

  // People can switch the sign-in off even while the connection data of their company's directory can't be
  // loaded.
  world.sandbox.faults.add({ on: 'GET /sls/getTenantConfig/*', status: 500, times: 9 });
  await user.click(await toggle(/AD \(LDAP\)/));
  await user.click(confirm());
  const signIns = () => company('veloz').platforms.map(({ platform_id }) => platform_id);
  await waitFor(() => expect(signIns()).not.toContain('active_directory'));
  expect(company('veloz').connections?.tenant?.ldapDetails.url).toBe('10.0.0.8');
});

test('a new directory’s connection is saved only once both services have stored it', async () => {
  const user = open('integrate/ad/all');
  await user.click(await toggle(/AD \(LDAP\)/));
  for (const name of [/^URL LDAP/, /^Base DN/, /^Domínio/, /^Usuário/, /^Senha/])
    await user.type(await field(name), 'aurora');
  // This fault has to be used up by a single request, because the second Confirm below must
  // succeed with the same data.
  world.sandbox.faults.add({ on: 'POST /sls/addTenant', status: 500 });
  await user.click(confirm());
  const notices = () => world.store.getState().ui.notifications.map(({ type }) => type);
  await waitFor(() => expect(notices()).toEqual(['error']));
  // Saving the connection data has failed, so the sign-in page must not offer the company's directory yet.
  const signIns = () => company().platforms.map(({ platform_id }) => platform_id);
  expect(signIns()).not.toContain('active_directory');
  await user.click(confirm());
  await waitFor(() => expect(company().connections?.tenant?.ldapDetails.password).toBe('aurora'));
  const password = await field(/^Senha/);
  // The service never returns the password, so the field is emptied once it has been stored.
  await waitFor(() => expect(password.value).toBe(''));

  // Switching off works the other way round from switching on: the sign-in page must stop offering
  // the directory even if the tenant's update fails. The tenant exists by now, so the request is a
  // PATCH.
  world.sandbox.faults.add({ on: 'PATCH /sls/updateTenant/*', status: 500 });
  await user.click(await toggle(/AD \(LDAP\)/));
  await user.click(confirm());
  await waitFor(() => expect(signIns()).not.toContain('active_directory'));
});

test('Confirm checks every new token with the course provider', async () => {
  const user = open('integrate/alura/all');
  const progress = await field(/progresso/);
  await user.click(screen.getByRole('button', { name: 'validar conexão' }));
  await waitFor(() => expect(progress.getAttribute('aria-invalid')).toBe('true'));
  // The tokens are unchanged, but one is known to have expired.
  await user.click(confirm());
  await screen.findByText('Por favor valide todos os tokens');
  await retype(user, progress, 'novo-2026 ');
  // Pasting drops the hyphen and the trailing space, so the later checks compare with the
  // shortened text.
  expect(progress.value).toBe('novo2026');
  // The earlier test result belongs to the old text. testOf compares the texts and finds no test
  // for the new one, so mayOffer gives false until the tokens are tested again.
  await user.click(confirm());
  await screen.findByText('Por favor valide todos os tokens');
  expect(company().connections?.courseProvider).toBeUndefined();

  await user.click(screen.getByRole('button', { name: 'validar conexão' }));
  // One icon for each of the six entries in TOKENS; waiting for all of them ensures that the
  // results are in before Confirm.
  await waitFor(() => expect(document.querySelectorAll('.icon-validate--valid')).toHaveLength(6));
  await user.click(confirm());
  await waitFor(() => expect(company().connections?.courseProvider?.token_api_progress).toBe('novo2026'));
});

test('tokens can be saved untested where the back end has no test of them', async () => {
  const user = open('integrate/alura/all');
  await retype(user, await field(/progresso/), 'novo2026');
  // testTokens treats a 404 as a missing test, not a failure. It records each token's text with
  // isValid undefined, which mayOffer accepts because a test was tried and none came back false.
  world.sandbox.faults.add({ on: 'POST /api/*/integrations/alura/settings/test', status: 404 });
  await user.click(screen.getByRole('button', { name: 'validar conexão' }));
  await screen.findByText(/você pode salvá-los sem o teste/);
  await user.click(confirm());
  await waitFor(() => expect(company().connections?.courseProvider?.token_api_progress).toBe('novo2026'));
});

test('an API client gets tokens until it is switched off, and no other one takes its id', async () => {
  const user = open('integrate/orvane/add');
  const register = async (name: string) => {
    const dialog = within(await screen.findByRole('dialog', { name: 'Nova integração' }));
    await user.type(dialog.getByLabelText(/^Nome/), name);
    await user.type(dialog.getByLabelText(/^Client ID/), 'folha-1');
    await user.click(dialog.getByRole('button', { name: 'Confirmar' }));
  };
  // The service registers the client, but its response is lost.
  world.sandbox.faults.add({ on: 'POST /api/*/integrations/integrate', lose: true });
  await register('Folha');
  await waitFor(() => expect(company().connections?.apiClients).toHaveLength(1));
  const first = within(await screen.findByRole('dialog', { name: 'Nova integração' }));
  const again = first.getByRole('button', { name: 'Confirmar' });
  // The button is disabled while the first request is pending, so a click before this would not
  // send the retry.
  await waitFor(() => expect(again.getAttribute('aria-disabled')).not.toBe('true'));
  await user.click(again);
  // The retry must find the client that the lost response belonged to: there is still one record,
  // and the dialog shows its secret. The typed id folha-1 was stored as folha1.
  const { client_application_id: client_id, secret } = company().connections!.apiClients![0]!;
  expect(client_id).toBe('folha1');
  expect((await first.findByLabelText<HTMLInputElement>(/^Client Secret/)).value).toBe(secret);
  await user.click(first.getByRole('button', { name: 'Cancelar' }));

  await user.click(await screen.findByTestId('ApiClientIntegrationList__BtnAdd'));
  await register('Outra');
  await screen.findByText(/já está em uso/);
  expect(company().connections?.apiClients).toHaveLength(1);
  await user.click(screen.getAllByRole('button', { name: 'Cancelar' }).at(-1)!);
  await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[1]!);

  // Asks for a token directly, outside the app's own session, with the registered client's id and
  // secret. The same request gives 200 now and must give 400 once the client is switched off.
  const token = async () => {
    const ask = { grant_type: 'password', customer_id: 'aurora', username: 'ana', password: 'Aprender#1' };
    const sent = { ...ask, client_id, client_secret: secret };
    return (await createClient(world.sandbox).send('POST', '/api/auth', sent)).status;
  };
  expect(await token()).toBe(200);
  await user.click(await screen.findByRole('checkbox', { name: /Folha/ }));
  await user.click(screen.getByTestId('ApiClientIntegrationList__BtnSwitchOff'));
  await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[1]!);
  await screen.findByText('Desativada');
  expect(await token()).toBe(400);
});

test('the chat is off without a token, whatever its switch says', async () => {
  const user = open('integrate/freshchat/all', 'veloz', 'camila');
  await retype(user, await field(/^Token/), '');
  await user.click(confirm());
  // Only the token is cleared and the switch is not touched, yet the setting must be stored as
  // disabled.
  const chat = { setting_id: 'support_chat_token_riridoVid', enabled: false, value: '' };
  await waitFor(() => expect(company('veloz').settings).toContainEqual(chat));
  await waitFor(async () => expect((await toggle(/Freshchat/)).checked).toBe(false));
});

test('an empty secret keeps the one that another administrator has stored meanwhile', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=integrate/teams/settings');
  const tenant = await screen.findByRole('textbox', { name: /^Tenant Id/ });
  await user.type(tenant, '-br');
  const theirs = { status: true, client_id: 'aulas', tenant: 'outro', client_secret: 'segredo' };
  // Stored while the form is open and already edited, so the loaded version is out of date when
  // Confirm is pressed.
  company().connections = { ...company().connections, teams: theirs };
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  const question = await screen.findByRole('alertdialog');
  await user.click(within(question).getByRole('button', { name: 'Manter a minha' }));
  // Keeping one's own version replaces only the edited tenant, aurora plus the typed -br. The
  // secret field was left empty, so the other administrator's secret must remain.
  await waitFor(() => expect(company().connections?.teams).toEqual({ ...theirs, tenant: 'aurora-br' }));
});
