/*
 * Checks sign-in and password requests against a simulated service that holds people, accounts and
 * sessions. One world serves the whole run: tests add faults to it to provoke failures, and it is
 * reset after each test. The sign-in helper looks passwords up in that world, so it works only
 * once the world has started.
 */
import { afterAll, afterEach, beforeAll, describe, expect, it, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { storePrivacyPolicyAcceptance } from '../privacyPolicy/acceptance';
import { changePassword, forgetPassword } from './accountServices';
import { postAuth } from './postAuth';

type World = Awaited<ReturnType<typeof startWorld>>;
let world: World;
beforeAll(async () => {
  // Set before the world starts, because the messages expected below are in Portuguese.
  window.location.hash = '/loginform?languageId=pt-BR';
  world = await startWorld();
});
afterAll(() => world.close());
afterEach(() => {
  world.sandbox.reset();
  localStorage.clear();
});

/**
 * Goes from login to person to account through `user_id`. The login must exist in the first
 * instance, since nothing here handles an unknown one.
 */
const passwordOf = (login: string) => {
  const { people, accounts } = world.sandbox.world.instances[0]!;
  const person = people.find((candidate) => candidate.login === login);
  return accounts.find(({ user_id }) => user_id === person?.user_id)!.password;
};

const signIn = (username: string, password = passwordOf(username), customerId = 'aurora') =>
  world.store.dispatch(postAuth(customerId, { grant_type: 'password', username, password }));

describe('the request for a sign-in key', () => {
  it('gives the key that opens a session', async () => {
    const response = await signIn('ana');
    expect(response).toMatchObject({ success: true, is_blocked: false });
    expect(world.sandbox.world.sessions[0]).toMatchObject({
      key: 'key' in response && response.key,
      user_id: 101,
    });
  });

  it('returns a blocked key, and the reason if the password must be changed first', async () => {
    expect(await signIn('bruno')).toMatchObject({ success: true, is_blocked: true });
    // The id comes out of the error text: from a text that ends in "[code: 107]",
    // `passwordProblemOf` cuts '107'.
    expect(await signIn('caio')).toEqual({
      success: false,
      userId: '107',
      errorType: 'change_password_on_first_access',
    });
    expect(await signIn('teresa')).toEqual({
      success: false,
      userId: '108',
      errorType: 'password_is_expired',
    });
  });

  const refusal = (error_description: string, error = 'invalid_grant') => ({
    status: 400,
    body: { error, error_description },
  });
  // The second row has a password error but no "[code: " part, so no id can be read and the
  // service's text is thrown instead of a result. In the row with status 200, `postAuth` itself
  // raises the error because the body has no key.
  it.each([
    ['what the service says', refusal('Usuário bloqueado.'), 'Usuário bloqueado.'],
    ['first access without the person', refusal('Troque a senha.', 'password_is_expired'), 'Troque a senha.'],
    ['the service’s own troubles', refusal('x'.repeat(401)), /^Por favor, tente recarregar/],
    ['an inactive company', refusal('x', 'internal_error'), /^Sua instância está inativa/],
    ['a response without a reason', { status: 500 }, /^Algo deu errado no servidor/],
    ['a response without a key', { status: 200, body: {} }, 'Não foi possível obter chave de autenticação'],
    ['a network that is gone', { drop: true }, /^Sem conexão/],
  ])('fails with a text for the person: %s', async (_, fault, text) => {
    world.sandbox.faults.add({ on: 'POST /api/auth', ...fault });
    await expect(signIn('ana')).rejects.toThrow(text);
  });

  it('names the privacy policy that was accepted on this device, also if the device’s public address is unknown', async () => {
    world.sandbox.faults.add({ on: 'GET /ip', status: 500 });
    storePrivacyPolicyAcceptance(7);
    const { fetch } = globalThis;
    let form = Promise.resolve('');
    // The spy passes every call on to the `fetch` saved above; calling the global one here would
    // recurse. It reads a clone, because a request's body can be consumed only once.
    vi.spyOn(globalThis, 'fetch').mockImplementation((request, init) => {
      if (request instanceof Request) form = request.clone().text();
      return fetch(request, init);
    });
    await signIn('ana');
    vi.restoreAllMocks();
    const sent = Object.fromEntries(new URLSearchParams(await form));
    expect(sent).toMatchObject({ privacy_policy_id: '7', ip_login: '', device: 'computer' });
  });
});

describe('account requests', () => {
  it('a person signs in with the new password that the service has asked for', async () => {
    const holder = { customerId: 'aurora', userId: '107', login: 'caio' };
    const change = { current: passwordOf('caio'), next: 'Cafe-novo-9', confirmation: 'Cafe-novo-8' };
    // The mismatched confirmation must leave the old password in force, as the next request still
    // sends it as `current`.
    await expect(world.store.dispatch(changePassword(holder, change))).rejects.toThrow(/confirmação/);
    await world.store.dispatch(changePassword(holder, { ...change, confirmation: change.next }));
    expect(await signIn('caio', change.next)).toMatchObject({ success: true });
  });

  it('asking for a new password fails if the service has sent no e-mail', async () => {
    const request = () => world.store.dispatch(forgetPassword('aurora', 'ana@aurora.example'));
    // Status 200 alone does not count as success: the empty result must still be rejected.
    world.sandbox.faults.add({ on: 'GET /api/*/forgetMyPassword', status: 200, body: { result: {} } });
    await expect(request()).rejects.toThrow(/^Não foi possível enviar/);
  });
});
