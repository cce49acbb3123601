/*
 * Runs the setup of a new company and the invitations after it as people meet them, with real
 * screens against a sandbox of the services. Each test gets a fresh world, opens routes as a
 * certain person, and often adds faults that make a request fail or lose its response. The outcome
 * is read from the screen, the router or the sandbox's own records. Faults have to be added before
 * the click that sends the request.
 */
import { cleanup, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Home } from '~/learner/home/Home';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { changeCreation, creationKey, forgetCreation } from '../creation/creations';
import { firstEnvironment } from './firstEnvironment';
import { isSetupDue } from './isSetupDue';
import { TrialInviteUsers } from './TrialInviteUsers';
import { TrialStart } from './TrialStart';

let world: Awaited<ReturnType<typeof startWorld>>;
// Drafts and other stored state would otherwise carry over, and a test could begin in the middle
// of a setup.
beforeEach(async () => {
  localStorage.clear();
  sessionStorage.clear();
  world = await startWorld();
});
afterEach(() => world.close());

// Only the first company still needs a setup, so its administrator stays; the others are
// redirected.
test.each([
  ['girassol', 'nina', '/start'],
  ['aurora', 'marina', '/signedin'],
  ['aurora', 'ana', '/signedin'],
])('the setup of %s leads %s to %s', async (customerId, login, to) => {
  const routes = [
    { path: '/start', element: <TrialStart /> },
    { path: '/signedin', element: <h1>Signed in</h1> },
  ];
  const { router } = await openScreens({ world, routes, addresses: ['/start'], customerId, login });
  // While the check is running, the setup shows only a spinner, so the address is settled once a
  // heading appears.
  await screen.findByRole('heading');
  expect(router.state.location.pathname).toBe(to);
});

test('an administrator who sees none of a company’s environments isn’t offered its setup', async () => {
  // The empty list takes the check past the environments, so the refusal has to come from the
  // company's tracks, which are asked for next.
  world.sandbox.faults.add({ on: 'GET /api/*/competitions', status: 200, body: { count: 0, results: [] } });
  world.signIn('aurora', 'marina');
  expect(await world.store.dispatch(isSetupDue())).toBe(false);
});

test('an administrator of an empty company is offered its setup, and can close it', async () => {
  const routes = [
    { path: '/home', element: <Home main="content" /> },
    { path: '/start', element: <TrialStart /> },
  ];
  const { user } = await openScreens({
    world,
    routes,
    addresses: ['/home'],
    customerId: 'girassol',
    login: 'nina',
  });
  await user.click(await screen.findByRole('button', { name: 'Criar o primeiro' }));
  await user.click(await screen.findByRole('button', { name: 'Deixar para depois' }));
  await screen.findByRole('button', { name: 'Criar o primeiro' });
});

test('a setup left halfway is offered again on the home', async () => {
  // The key has to name the same company and person that sign in below, or the home would not find
  // the record.
  const key = creationKey({ customerId: 'girassol', userId: 971 }, 'trial');
  changeCreation(key, { made: { place: {} }, end: 'failed' });
  const routes = [
    { path: '/home', element: <Home main="content" /> },
    { path: '/start', element: <TrialStart /> },
  ];
  const { user } = await openScreens({
    world,
    routes,
    addresses: ['/home'],
    customerId: 'girassol',
    login: 'nina',
  });
  await user.click(await screen.findByRole('button', { name: 'Continuar' }));
  // This button belongs to a stopped creation, so it shows that the setup took up the record
  // instead of asking its first question again.
  await screen.findByRole('button', { name: 'Tentar de novo' });
  // Later tests sign in as the same administrator and must not find this unfinished creation.
  forgetCreation(key);
});

test('a setup starts again if its unfinished environment was deleted', async () => {
  const routes = [{ path: '/start', element: <TrialStart /> }];
  const { user } = await openScreens({
    world,
    routes,
    addresses: ['/start'],
    customerId: 'girassol',
    login: 'nina',
  });
  await user.type(await screen.findByRole('textbox'), 'girassol.example{Enter}');
  // The label is needed here: the text box of the first step could still be on the screen when the
  // search begins.
  await user.type(await screen.findByRole('textbox', { name: /^Nos conte/ }), 'Vendemos sucos.');
  // The proposal without a name has to be dropped, so that Vendas is the only track to create.
  const proposal = { message: { tracks: [{ name: '' }, { name: 'Vendas' }] } };
  world.sandbox.faults.add({ on: 'POST /sls/openai/*', status: 200, body: proposal });
  // The creation gets as far as the track and stops there, which leaves an unfinished environment
  // behind.
  world.sandbox.faults.add({ on: 'POST /api/*/tracks', status: 500 });
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  const tryAgain = await screen.findByRole('button', { name: 'Tentar de novo' });
  screen.getByText(/^A criação parou em “.+: Vendas”/);
  // The environment disappears behind the screen's back. The next try then learns that a setup is
  // due again, and forgets the old creation instead of going on with it.
  world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'girassol')!.environments = [];
  await user.click(tryAgain);
  // The second step appears with its text, because forgetting the creation clears neither the look
  // nor the description.
  expect(await screen.findByRole('textbox')).toHaveProperty('value', 'Vendemos sucos.');
});

test.each<[Parameters<typeof firstEnvironment>[0], string[]]>([
  [{ closestTheme: 'green', logoPath: 'girassol/custom/novo.svg' }, ['theme', 'logos']],
  [{ closestTheme: 'green', logoPath: '' }, ['theme']],
  [{ closestTheme: 'constructor' }, []],
])('an environment with the look %j gets %j', (look, parts) => {
  const { environment, steps } = firstEnvironment(look);
  expect(steps?.map(({ name }) => name)).toEqual(parts);
  // The key itself must be absent without a logo, which a comparison with undefined would not
  // prove.
  expect('competition_logo_url' in environment!).toBe(parts.includes('logos'));
});

/** Each test uses another administrator, because the page keeps an administrator's list from test to test. */
async function openInvitations(customerId: string, login: string) {
  const path = '/competition/:competitionId/invitations';
  const { user } = await openScreens({
    world,
    routes: [{ path, element: <TrialInviteUsers /> }],
    addresses: ['/competition/1/invitations'],
    customerId,
    login,
  });
  await screen.findByRole('textbox', { name: 'Nome e sobrenome 1' });
  return { user, confirm: screen.getByTestId('TrialInviteUsers__BtnConfirm') };
}

test('a learner who has the address of the invitations is led to the modules', async () => {
  const routes = [
    { path: '/competition/:competitionId/invitations', element: <TrialInviteUsers /> },
    { path: '/competition/:competitionId', element: <h1>Modules</h1> },
  ];
  await openScreens({ world, routes, addresses: ['/competition/201/invitations'] });
  await screen.findByRole('heading', { name: 'Modules' });
});

test('a person whose invitation lost its response isn’t shown with another password', async () => {
  const { user, confirm } = await openInvitations('veloz', 'camila');
  const email = screen.getByRole('textbox', { name: 'E-mail 1' });
  await user.type(screen.getByRole('textbox', { name: 'Nome e sobrenome 1' }), 'Bia');
  await user.type(email, 'bia@veloz.example');
  // The service creates the person, but its response is lost, and the list of people can't be read.
  world.sandbox.faults.add({ on: 'POST /api/*/users/one', lose: true });
  world.sandbox.faults.add({ on: 'GET /api/*/users' });
  world.sandbox.faults.add({ on: 'GET /api/*/users', status: 500 });
  await user.click(confirm);
  // The first try has to end before the address is typed again.
  await waitFor(() => expect(email.ariaInvalid).toBe('true'));
  await user.clear(email);
  await user.type(email, 'bia@veloz.example');
  await user.click(confirm);
  // The account exists with the first password. The second try has to end in this message, since
  // showing a new password as valid would lock the person out.
  await screen.findByText(/já está em uso/);
});

test('each invited person gets a password of their own, and the next try repeats only failed invitations', async () => {
  // The sandbox adds to these same arrays when accounts are created, so reading them at the end
  // shows what the invitations did.
  const { people, accounts } = world.sandbox.world.instances.find(
    ({ customer_id }) => customer_id === 'girassol',
  )!;
  const { user, confirm } = await openInvitations('girassol', 'nina');
  const emails = ['bia@girassol.example', 'caio@girassol.example', 'duda@girassol.example'];
  for (const [index, email] of emails.entries()) {
    const place = index + 1;
    await user.type(screen.getByRole('textbox', { name: `Nome e sobrenome ${place}` }), 'Alguém');
    await user.type(screen.getByRole('textbox', { name: `E-mail ${place}` }), email);
  }
  // Of three invitations, one is created but loses its response, one fails and one goes through.
  // The lost one is found again in the list of people, so the first round shows two passwords and
  // the second round adds the third.
  world.sandbox.faults.add({ on: 'POST /api/*/users/one', lose: true });
  world.sandbox.faults.add({ on: 'POST /api/*/users/one', status: 500 });
  const codes = () => [...document.querySelectorAll('code')].map(({ textContent }) => textContent);
  await user.click(confirm);
  await waitFor(() => expect(codes()).toHaveLength(2));
  const first = codes();
  // The button is busy until the whole round has ended, and a click before that would not start
  // the next try.
  await waitFor(() => expect(confirm.ariaBusy).toBeNull());
  await user.click(confirm);
  await waitFor(() => expect(codes()).toHaveLength(3));

  await waitFor(() => expect(confirm.ariaBusy).toBeNull());
  // A second click must not close the list with the new passwords.
  await user.click(confirm);

  // The passwords of the first round must stay as they were, because those accounts already exist.
  expect(codes()).toEqual(expect.arrayContaining(first));
  // The first person was there before the invitations.
  const invited = people.slice(1);
  // The order in which accounts are created doesn't matter; the addresses above are already in
  // alphabetical order.
  expect(invited.map(({ login }) => login).sort()).toEqual(emails);
  const stored = accounts.filter(({ user_id }) => invited.some((person) => person.user_id === user_id));
  expect(new Set(stored.map(({ password }) => password))).toEqual(new Set(codes()));
  // Without this, one password shared by all three people would also pass the comparison of sets.
  expect(new Set(codes()).size).toBe(3);

  // The browser still asks before closing the page, since the passwords are shown nowhere else.
  cleanup();
  // The result is false only if a listener has cancelled the event, which is how a page asks the
  // browser to hold people back.
  expect(window.dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(false);
});
