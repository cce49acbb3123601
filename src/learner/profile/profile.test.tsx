/*
 * Runs the profile pages in a router against a sandbox service, and checks both what people see
 * and what the service has stored. Each test gets a fresh world. Tests write to the sandbox's
 * records directly, either to prepare stored data or to imitate a change on another device, and
 * add faults to make requests fail. The last group checks `wantedRoute` alone, without opening a
 * page.
 */
import { cleanup, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { clearEntity } from '~/core/store/entities';
import { selectUser } from '~/core/user/user';
import { SignedInRedirect } from '~/shell/landing/SignedInRedirect';
import { goDownAfter } from '../../../tests/goDownAfter';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { BlockConfirmEmail } from './BlockConfirmEmail';
import { BlockProfile } from './BlockProfile';
import { wantedRoute } from './wantedRoute';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * The last route catches every other address, so its heading tells that the person has left the
 * form, wherever they were led.
 */
const routes = [
  { path: '/signedin', element: <SignedInRedirect /> },
  { path: '/home/profile', element: <BlockProfile /> },
  { path: '/home/confirmEmail', element: <BlockConfirmEmail /> },
  { path: '*', element: <h1>Adiante</h1> },
];
const open = (address: string, login = 'ana') => openScreens({ world, routes, addresses: [address], login });

/**
 * A function and not a constant, because `beforeEach` replaces the world and a kept record would
 * belong to an earlier one.
 */
const aurora = () => world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
const field = (name: string) => screen.findByRole('textbox', { name });
const save = () => screen.findByRole('button', { name: 'salvar' });

test('a profile whose save fails in part stays as typed until all of it is saved', async () => {
  // This is the value that the form loads. It stays untouched there, so saving must not write it
  // back over a later one.
  aurora().accounts[0]!.attributes = [{ attribute_id: 101, value: '(11) 91111-1111' }];
  const { user, router } = await open('/home/profile?redirect=/competition/201');
  await user.clear(await field('E-mail'));
  await user.type(await field('E-mail'), 'ana.nova@aurora.example');
  await user.type(await field('CPF'), '52998224725');
  await user.click(await screen.findByRole('radio', { name: 'English' }));
  await user.type(await screen.findByLabelText('Nova senha'), 'Outra#Senha9');
  await user.type(screen.getByLabelText('Confirme a senha'), 'Outra#Senha9');
  await user.selectOptions(await screen.findByRole('combobox', { name: /Café preferido/ }), 'Espresso');

  // The person changes another field on another device.
  const elsewhere = { attribute_id: 101, value: '(11) 92222-2222' };
  // Stored after the form has loaded 91111-1111. `saveOwnFields` fetches the values anew and
  // applies only the person's edits, so 92222-2222 has to survive.
  aurora().accounts[0]!.attributes = [elsewhere];

  // First, saving the person's data fails, then saving the additional fields. Each time, everything typed
  // must stay in the form.
  for (const on of ['PUT /api/*/users/one/*', 'POST /api/*/entityAttributes/US/*']) {
    // The record is saved before the additional fields, so the second round gets to its fault only
    // if the record's request succeeds this time.
    world.sandbox.faults.add({ on, status: 500 });
    await user.click(await save());
    // Waits for the save to end, so that the checks below see its outcome and not the state during
    // the request.
    await waitFor(() => expect(document.querySelector('[aria-busy]')).toBeNull());
    expect(screen.getByText(/O que você digitou continua aqui/)).toBeTruthy();
    expect(await field('E-mail')).toHaveProperty('value', 'ana.nova@aurora.example');
  }
  await user.click(await save());
  await screen.findByRole('heading', { name: 'Adiante' });
  // The address comes from the `redirect` parameter; without one, the form would lead to the home
  // page.
  expect(router.state.location.pathname).toBe('/competition/201');
  // Only digits were typed; the mask added the punctuation that is stored.
  expect(aurora().people[0]).toMatchObject({ document: '529.982.247-25', language_id: 'en-US' });
  const chosen = expect.objectContaining({ attribute_value_id: 1032 });
  expect(aurora().accounts[0]?.attributes).toEqual(expect.arrayContaining([elsewhere, chosen]));
  // `saveProfile` does not wait for `renewUser`, so the store may get the new language after the
  // page has changed.
  await waitFor(() => expect(selectUser(world.store.getState())).toMatchObject({ languageId: 'en-US' }));
});

test('a password is changed once though the response was lost, and a refused one says why', async () => {
  const { user } = await open('/home/profile');
  // The triple click selects what is in the field, so typing replaces the password of the attempt
  // before.
  const choose = async (password: string) => {
    for (const name of ['Nova senha', 'Confirme a senha']) {
      await user.tripleClick(await screen.findByLabelText(name));
      await user.keyboard(password);
    }
    await user.click(await save());
  };
  await user.type(await field('CPF'), '52998224725');
  await choose('Curta#1');
  const password = screen.getByLabelText('Nova senha');
  await waitFor(() => expect(password.getAttribute('aria-invalid')).toBe('true'));
  // `getByText` throws if the text is missing, so this line is a check in itself.
  screen.getByText('A senha deve ter entre 8 e 20 caracteres.');
  // The document is stored although the password was refused, because the password goes last.
  expect(aurora().people[0]).toMatchObject({ document: '529.982.247-25' });

  // The person changes the language on another device.
  aurora().people[0]!.language_id = 'es-ES';
  const network = goDownAfter('/users/one', 'Outra#Senha9');
  await choose('Outra#Senha9');
  await screen.findByText(/Sem conexão/);
  network.mockRestore();
  // The save must recognize the password as already changed. Sending it again would bring a
  // refusal, and the heading awaited next would not appear.
  await user.click(await save());
  await screen.findByRole('heading', { name: 'Adiante' });
  expect(aurora().accounts[0]).toMatchObject({ password: 'Outra#Senha9' });
  // Each save starts from the newest record, and the language was not edited here, so the other
  // device's choice remains.
  expect(aurora().people[0]).toMatchObject({ language_id: 'es-ES' });
});

test('saving the profile leaves additional fields as stored if they could not be loaded', async () => {
  const kept = [{ attribute_id: 103, attribute_value_id: 1031, value: '1031' }];
  aurora().accounts[0]!.attributes = kept;
  // With letters in it, this is no CPF, so the form shows it without a mask and must send it back
  // unchanged.
  aurora().people[0]!.document = 'PA-778812';
  world.sandbox.faults.add({ on: 'GET /api/*/entityAttributes', status: 500 });
  const { user } = await open('/home/profile');
  await screen.findByText(/dados adicionais não puderam ser carregados/);
  // The button works although the fields failed, since it is disabled only while they load.
  await user.click(await save());
  await screen.findByRole('heading', { name: 'Adiante' });
  expect(aurora().accounts[0]!.attributes).toEqual(kept);
  expect(aurora().people[0]!.document).toBe('PA-778812');
});

test('at the first access, the profile opens at each start until the person has saved it', async () => {
  // Starts with empty storage, so nothing that an earlier test left there decides which page
  // opens.
  localStorage.clear();
  for (const account of aurora().accounts) account.sign_ins = 0;
  const { user, router } = await open('/signedin');
  await user.type(await field('CPF'), '52998224725');
  await user.click(await save());
  await screen.findByRole('heading', { name: 'Adiante' });

  // Empties this part of the store, as a new start would, so the redirect can't rely on what the
  // save put there.
  world.store.dispatch(clearEntity('userRelated'));
  await router.navigate('/signedin');
  await waitFor(() => expect(router.state.location.pathname).toBe('/home'));
  // Unmounts the first person's page; otherwise the queries below could find its elements.
  cleanup();
  // The next person on this device has not saved theirs.
  await open('/signedin', 'davi');
  // Finding the save button is the check: the profile has opened for the second person.
  await save();
});

test('confirming an e-mail address refuses a wrong one, and stores a right one', async () => {
  const { user } = await open('/home/confirmEmail', 'joana');
  const confirm = await screen.findByRole('button', { name: 'Confirmar' });
  // After trimming, 'joana' remains, which is no address, so the form refuses it.
  await user.type(await field('E-mail'), '  joana  ');
  await user.click(confirm);
  await screen.findByText('Digite um e-mail válido.');
  await user.clear(await field('E-mail'));
  await user.type(await field('E-mail'), 'joana@aurora.example');
  await user.click(confirm);
  await screen.findByRole('heading', { name: 'Adiante' });
  await waitFor(() =>
    expect(selectUser(world.store.getState())).toMatchObject({ email: 'joana@aurora.example' }),
  );
});

test.each([
  ['/competition/201?editor=x', true],
  ['https://elsewhere.example/competition/201', false],
  ['//elsewhere.example', false],
  ['/login?key=another', false],
])('the profile page leads on to %s: %s', (address, isWanted) => {
  // Encoding keeps a query such as `?editor=x` inside the parameter's value.
  const search = `?redirect=${encodeURIComponent(address)}`;
  expect(wantedRoute({ search })).toBe(isWanted ? address : undefined);
});
