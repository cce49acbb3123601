/*
 * Checks the sign-in forms made for particular companies and for the feedback portal, and the
 * companies' own sign-in pages outside this application. Most tests type into the real screens
 * against a simulated service, then look at the step shown or at the store. Two of its groups also
 * go back from the second factor, since the forms must restore what was typed. The table at the
 * end calls `immediateSignIn` without any screen and checks the address for which the form would
 * leave.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { selectIdentity, selectIsLoggedIn } from '~/core/store/auth';
import { findFeedbackPortalAddress } from '~/core/user/feedbackPortal';
import { startWorld } from '../../../tests/world';
import { immediateSignIn } from '../ownSignIn';
import { openScreens } from '../testScreens';
import type { SignInInstance } from '../useSignInInstance';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  localStorage.clear();
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * The language is fixed, because the tests find fields and messages by their Portuguese texts.
 */
const open = (query: string) => openScreens(world.store, `/loginform?languageId=pt-BR&${query}`);

describe('the company whose network knows the passwords', () => {
  it('signs in people by their company’s network, also the first time', async () => {
    const user = userEvent.setup();
    open('customerId=tolvar');
    await user.type(await screen.findByLabelText('E-mail'), 'joel.reis@tolvar.example');
    await user.type(screen.getByLabelText('Senha'), 'wrong{Enter}');
    expect(await screen.findByText('Usuário e/ou senha inválidos')).toBeTruthy();

    // Typing appends to a field, so the wrong password has to be removed first. The login stays as
    // it was.
    await user.clear(screen.getByLabelText('Senha'));
    await user.type(screen.getByLabelText('Senha'), 'Rede#1{Enter}');
    await screen.findByTestId('address');
    // Read after the sign-in, so that a person whom it has just added is found too. Comparing by
    // the user id in the store shows that the session belongs to this person.
    const { people } = world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'tolvar')!;
    const { userId } = selectIdentity(world.store.getState());
    expect(people.find(({ user_id }) => user_id === userId)?.name).toBe('Joel Reis');
  });

  it('asks its administrators for their second factor, from which the way back leads to where their password counts', async () => {
    const user = userEvent.setup();
    open('customerId=tolvar');
    await user.type(await screen.findByLabelText('E-mail'), 'otto');
    // Sends the password to the platform instead of the company's network. The two services expect
    // different passwords, as the tests above and below show.
    await user.click(screen.getByLabelText('Acesso administrador'));
    await user.type(screen.getByLabelText('Senha'), 'Aprender#1{Enter}');
    expect(await screen.findByLabelText('Informe o código')).toBeTruthy();
    await user.click(screen.getByText('Voltar'));
    // The box is not ticked again here. If the form forgot it, this password would go to the
    // company's network and the code field would not appear.
    await user.type(await screen.findByLabelText('Senha'), 'Aprender#1{Enter}');
    expect(await screen.findByLabelText('Informe o código')).toBeTruthy();
  });

  it('leads people back from their second factor to the address of their account there', async () => {
    const { people, accounts } = world.sandbox.world.instances.find((one) => one.customer_id === 'tolvar')!;
    const marta = people.find(({ login }) => login === '70012')!;
    // Set before the sign-in, whose response tells whether a second factor is due.
    accounts.find(({ user_id }) => user_id === marta.user_id)!.needs_second_factor = true;
    const user = userEvent.setup();
    open('customerId=tolvar');
    await user.type(await screen.findByLabelText('E-mail'), 'marta.lima@tolvar.example');
    await user.type(screen.getByLabelText('Senha'), 'Rede#1{Enter}');
    await user.click(await screen.findByText('Voltar'));
    // Types the password alone, so the form must have kept the e-mail address. The account's login
    // on the platform is 70012, which is not what was typed.
    await user.type(await screen.findByLabelText('Senha'), 'Rede#1{Enter}');
    expect(await screen.findByLabelText('Informe o código')).toBeTruthy();
  });
});

describe('the feedback portal', () => {
  it('admits administrators alone, and starts no session in this application', async () => {
    // Takes a key straight from the sandbox and asks for the portal's address, without the form.
    const enter = (login: string) =>
      world.store.dispatch(findFeedbackPortalAddress(world.sandbox.signIn('aurora', login).key));
    // An ordinary account gets undefined, which the form turns into a refusal. An administrator
    // gets an address with a non-empty `sso` value, and the store still counts nobody as logged
    // in.
    expect(await enter('ana')).toBeUndefined();
    expect(await enter('marina')).toMatch(/outside\/feedback\?sso=.+/);
    expect(selectIsLoggedIn(world.store.getState())).toBe(false);
  });

  it('leads people of a company with a second factor there, and back to what they had typed', async () => {
    const user = userEvent.setup();
    // The address names no company, so the form must take it from the field.
    open('sso=true');
    await user.type(await screen.findByLabelText('ID da Empresa'), 'veloz');
    await user.type(screen.getByLabelText('Login'), 'igor');
    await user.type(screen.getByLabelText('Senha'), 'Aprender#1{Enter}');
    await user.click(await screen.findByText('Voltar'));
    // Both values have to travel with the person to the second factor and back, since the form is
    // built anew from them.
    expect(await screen.findByDisplayValue('veloz')).toBeTruthy();
    expect(screen.getByDisplayValue('igor')).toBeTruthy();
  });
});

it('in the mobile shell, opens a company’s own page once, and signs in with the key that comes back', async () => {
  const back = 'riridovid:///#/';
  // Stands in for the shell's browser window. The first call comes back without a key, as if
  // people had given up, and `avoid_redirect` keeps the form from opening the page again by
  // itself. The second call returns a key at the address that the application asked for in
  // `redirect_uri`.
  const authenticate = vi.fn(async ({ url }: { url: string }) => {
    const requested = new URL(url).searchParams.get('redirect_uri');
    // The mock records a call before it runs this function, so the count is already 1 during the
    // first call.
    const isFirst = authenticate.mock.calls.length === 1;
    const { key } = world.sandbox.signIn('dravik', 'nadia.kessler');
    return { url: isFirst ? `${back}loginform?avoid_redirect=true` : `${requested}?key=${key}` };
  });
  // Has to exist before the screens open, because the first call happens without a click.
  window.orvaneShell = { singleSignOn: { authenticate } } as unknown as typeof window.orvaneShell;
  open('customerId=dravik');
  // Waits for the automatic call; the click below then causes the second one.
  await waitFor(() => expect(authenticate).toHaveBeenCalledOnce());
  await userEvent.click(await screen.findByText('Entrar com autenticação personalizada'));
  await screen.findByTestId('address');
  expect(authenticate).toHaveBeenCalledTimes(2);
  // The shell is a global and would otherwise remain for the tests that follow.
  delete window.orvaneShell;
});

// The first row adds its parameters with "&" because the page's address already has a query, and
// its return address carries `avoid_redirect`. The next three rows stay on the form: on request,
// for a `javascript:` address, and for a company without this treatment. The last two keep an app
// address as the way back, but turn the local path "/Certificates" into a full http address that
// leads through "#/login", encoded as %23%2Flogin.
it.each([
  ['dravik', 'https://sign.in/?a=1', '', /^https:\/\/sign\.in\/\?a=1&redirect_uri=.+avoid_redirect/],
  ['dravik', 'https://sign.in/', 'avoid_redirect=true', undefined],
  ['dravik', 'javascript:alert(1)', '', undefined],
  ['aurora', 'https://sign.in/', '', undefined],
  [
    'dravik',
    '/own/',
    'languageId=en-US&redirect_uri=riridovid://Certificates',
    /^\/own\/\?redirect_uri=riridovid[^&]+Certificates&.+&languageId=en-US$/,
  ],
  ['dravik', '/own/', 'redirect_uri=/Certificates', /^\/own\/\?redirect_uri=http[^&]+%23%2Flogin&/],
])(
  'for %s with the sign-in page %s and "%s" in the address, the form leaves for %s',
  (customerId, url, query, expected) => {
    // The query is not passed as an argument, so it must be in the address before the call.
    window.location.hash = `/loginform?${query}`;
    const platforms = [{ platform_id: 'custom_login_url', url }];
    const address = immediateSignIn({ customerId, platforms } as SignInInstance);
    // An undefined result means that the form stays, which a pattern cannot express.
    if (expected) expect(address).toMatch(expected);
    else expect(address).toBeUndefined();
  },
);
