// @vitest-environment node
import { beforeEach, expect, test } from 'vitest';
import { createSandbox, type Sandbox } from './createSandbox';
import { createClient } from './testClient';
import { accountOf } from './world/people';

let sandbox: Sandbox;
let client: ReturnType<typeof createClient>;

// Tests change passwords, delete people and move the clock, so each one gets its own sandbox,
// which starts at a fixed time.
beforeEach(() => {
  sandbox = createSandbox({ now: new Date('2026-03-02T12:00:00Z') });
  client = createClient(sandbox);
});

// The login is typed in capitals and still finds the person whom other tests call `ana`.
test('a password gives a key, the key a session, and signing out ends both', async () => {
  const { body: signedIn } = await client.signIn('aurora', 'ANA');
  const exchange = await client.get(`/api/login/${signedIn.key}`);
  expect(exchange.body.result).toMatchObject({
    customer_id: 'aurora',
    user_id: 101,
    client_id: 'orvane-web',
  });

  const token = exchange.body.result.access_token;
  expect((await client.get('/api/aurora/users/101', token)).body.result.name).toBe('Ana Ribeiro');

  await client.send('DELETE', `/api/logout/${signedIn.key}`);
  // The token came from the key, so signing out with the key ends the session too. The API then
  // answers 401 for the token, and the exchange answers 404 for the key.
  expect((await client.get('/api/aurora/users/101', token)).status).toBe(401);
  expect(await client.get(`/api/login/${signedIn.key}`)).toEqual({
    status: 404,
    body: { count: 0, errors: [] },
  });
});

// Each row holds a description, the instance, the login, the password and the expected error. The
// codes differ because the application reacts to them differently, while an unknown login gets the
// same code as a wrong password and so isn't revealed.
test.each([
  ['a wrong password', 'aurora', 'ana', 'nope', 'invalid_grant'],
  ['an unknown login', 'aurora', 'nobody', 'Aprender#1', 'invalid_grant'],
  ['a closed instance', 'serra', 'helena', 'Aprender#1', 'internal_error'],
  ['a first access', 'aurora', 'caio', 'Aprender#1', 'change_password_on_first_access'],
  ['an expired password', 'aurora', 'teresa', 'Aprender#1', 'password_is_expired'],
])('a sign-in with %s gets no key', async (_, customerId, login, password, error) => {
  const { status, body } = await client.signIn(customerId, login, password);
  // Comparing the three values as one array shows the status and the error together when a row
  // fails.
  expect([status, body.error, 'key' in body]).toEqual([400, error, false]);
});

test.each([
  [
    'a company’s SAML server',
    '/app/OrvaneCloudPass/SSOSaml2/SPInitiated.aspx?isRunningInApp=true&customerId=norte',
  ],
  ['a company’s own page', '/app/outside/ownSignIn/norte?redirect_uri=http://localhost/%23/login'],
])('%s signs in only people whom the platform admits', async (_, page) => {
  // A sign-in ends in a redirect with the key behind `#/login?key=`. When the address lacks that
  // part, the split has a single element and the result is undefined. A refused person also gets
  // an answer below 400, so only the missing key shows the refusal.
  const keyOf = async (userId: number) => {
    const answer = await sandbox.app.request(`${page}&person=${userId}`);
    expect(answer.status).toBeLessThan(400);
    return answer.headers.get('location')?.split('#/login?key=')[1];
  };
  const [IARA, BLOCKED] = [801, 804];
  expect(await keyOf(BLOCKED)).toBeUndefined();
  expect((await client.get(`/api/login/${await keyOf(IARA)}`)).body.result.user_id).toBe(IARA);
});

test('the company directory has passwords of its own', async () => {
  // The grant type decides which password counts for the same login. The directory's password
  // passes with `ad_sso` but fails with the default `password`, and `aurora` refuses the `ad_sso`
  // sign-in.
  expect((await client.signIn('veloz', 'rafael', 'Diretorio#1', 'ad_sso')).status).toBe(200);
  expect((await client.signIn('veloz', 'rafael', 'Diretorio#1')).status).toBe(400);
  expect((await client.signIn('aurora', 'ana', 'Aprender#1', 'ad_sso')).status).toBe(400);
});

test('an administrator can look in only as a person with no more rights than their own, a learner as nobody', async () => {
  // Asks for the identifier of `userId` in the name of `login`. The session comes directly from
  // `sandbox.signIn`, so no password is involved.
  const ask = (login: string, userId: number) =>
    client.get(
      `/api/aurora/users/${userId}/clientApplications/orvane/identifiers`,
      sandbox.signIn('aurora', login).access_token,
    );
  const MARINA = 102;
  const RITA = sandbox.signIn('aurora', 'rita').user_id;
  // `paulo` is refused for `MARINA` here but succeeds for 109 below, so the refusal depends on the
  // person asked for and not on his own rights alone.
  const refused = [await ask('ana', 109), await ask('rita', 109), await ask('paulo', MARINA)];
  // Administrators without any rights still count as administrators.
  accountOf(sandbox.world.instances[0]!, { user_id: RITA }).admin_profile_ids = [];
  // This request has to follow the emptying of the profile list, because it checks that an empty
  // list isn't taken for a learner.
  refused.push(await ask('paulo', RITA));
  expect(refused.map(({ status }) => status)).toEqual([403, 403, 403, 403]);
  const { body } = await ask('paulo', 109);

  const enter = (user_identifier: string, customer_token: string) =>
    client.token({ grant_type: 'custom_sso', customer_id: 'aurora', user_identifier, customer_token });
  // Neither half is enough: the right identifier fails with a wrong token, and the plain user id
  // fails with the right token. Only the issued identifier together with the company's token signs
  // in 109.
  expect((await enter(body.result.identifier, 'guess')).status).toBe(400);
  expect((await enter('109', 'aurora-customer-token')).status).toBe(400);
  expect((await enter(body.result.identifier, 'aurora-customer-token')).body.user_id).toBe(109);

  // Deleted people can't be signed in by an application, and their sessions have ended.
  const { access_token } = sandbox.signIn('aurora', 'bruno');
  const administrator = sandbox.signIn('aurora', 'paulo').access_token;
  // The token of `bruno`, who is person 109, was issued before this deletion. The 401 below
  // therefore shows that an open session ends, not just that new ones are refused.
  await client.send('PUT', '/api/aurora/users/putInTrash?userIds=109,', undefined, administrator);
  expect((await enter(body.result.identifier, 'aurora-customer-token')).status).toBe(400);
  expect((await client.get('/api/aurora/users/109', access_token)).status).toBe(401);
});

test('a person replaces the first password by a strong one', async () => {
  const { body } = await client.signIn('aurora', 'caio');
  // The first access gives no key to exchange, so the user id is read from the error text, where
  // it stands in the form `[code: 123]`.
  const userId = body.error_description.match(/\[code: (\d+)\]/)?.[1];
  const change = (new_password: string, confirm_password = new_password) =>
    client.send('PUT', `/api/aurora/users/${userId}/changePassword`, {
      ...{ login: 'caio', old_password: 'Aprender#1', new_password, confirm_password, language_id: 'pt-BR' },
    });

  // The first four each break one rule: seven characters are too short, then the digit, the
  // capital letter and the special character are missing in turn. The fifth is strong enough but
  // repeats the old password.
  const refused = ['Curta#1', 'SemNumero#', 'minuscula#1', 'SemEspecial1', 'Aprender#1'];
  for (const password of refused) expect((await change(password)).status).toBe(400);
  // The next line accepts the same new password, so only the differing confirmation can cause this
  // refusal.
  expect((await change('Torrada#2026', 'Torrada#2027')).body.error_description).toContain('confirmação');
  expect((await change('Torrada#2026')).status).toBe(200);
  expect((await client.signIn('aurora', 'caio', 'Torrada#2026')).body.key).toBeTruthy();
});

test('a forgotten password is replaced through the mailed one', async () => {
  await client.get('/api/aurora/users/forgetMyPassword?email=ana@aurora.example');
  const mailed = sandbox.world.mails[0]?.text.match(/Troca-\d+/)?.[0] ?? '';
  // The mailed password is recognised but has to be changed before it gives a key. The old one
  // keeps working meanwhile, so asking for a mail with another person's address doesn't lock that
  // person out.
  expect((await client.signIn('aurora', 'ana', mailed)).body.error).toBe('password_is_expired');
  expect((await client.signIn('aurora', 'ana')).status).toBe(200);
});

test('a blocked key is worth nothing until the mailed code passes', async () => {
  const { body } = await client.signIn('aurora', 'bruno');
  expect(body).toMatchObject({ is_blocked: true });
  expect(body).not.toHaveProperty('access_token');
  // The sign-in already hands out the key, but exchanging it answers 403 until the second factor
  // has passed. The same key is used to the end of the test.
  expect((await client.get(`/api/login/${body.key}`)).status).toBe(403);

  // The sign-in calls this value `device`, while the second factor expects it as `device_id`.
  const { key, client_id, device: device_id } = body;
  const who = { key, user_id: 109, customer_id: 'aurora', client_id, device_id };
  const validate = (token?: string) => client.send('POST', '/api/login/mfa/validate', { ...who, token });
  expect((await validate('000000')).status).toBe(400);

  // The text is read before the clock moves on by eleven minutes, so the code is refused for its
  // age. After the resend, `mails[0]` holds a fresh one that passes.
  const late = sandbox.world.mails[0]?.text;
  sandbox.clock.advance(11 * 60 * 1000);
  expect((await validate(late)).status).toBe(400);

  await client.send('POST', '/api/login/mfa/resend', who);
  expect((await validate(sandbox.world.mails[0]?.text)).status).toBe(200);
  expect((await client.get(`/api/login/${body.key}`)).body.result.user_id).toBe(109);
});

test('only people without an e-mail address can enter one before the second factor', async () => {
  const change = (userId: number, login: string) =>
    client.send('PUT', `/api/aurora/users/${userId}/changeEmail`, {
      ...{ login, email: 'novo@aurora.example', confirm_email: 'novo@aurora.example' },
    });
  // These requests carry no token. The first is refused because `joana` hasn't yet signed in with
  // her password; after she has, the same request passes. `bruno` has signed in as well but is
  // still refused, as he already has an address.
  expect((await change(110, 'joana')).status).toBe(403);
  await client.signIn('aurora', 'joana');
  await client.signIn('aurora', 'bruno');
  expect((await change(110, 'joana')).body.result.email).toBe('novo@aurora.example');
  expect((await change(109, 'bruno')).status).toBe(403);
});

test('an authenticator app is enrolled with its first code and then opens the key', async () => {
  const { body } = await client.signIn('veloz', 'igor');
  const { body: enrolment } = await client.send('POST', '/api/login/mfa/totp/createQrCode/igor', {
    customer_id: 'veloz',
  });
  expect(enrolment.result.binding.uri).toContain(enrolment.result.binding.secret);

  const codes = await client.get('/_sandbox/codes');
  const { key, client_id, device: device_id } = body;
  const who = { key, user_id: 304, customer_id: 'veloz', client_id, device_id };
  const verify = (kind: string) =>
    client.send('POST', `/api/login/mfa/totp/verifyQrCode/${kind}/${codes.body[0].code}`, who);
  // The code itself is right, since `register` accepts it on the next line. As a challenge it
  // fails until the app is enrolled, and afterwards the same code passes and opens the key.
  expect((await verify('challenge')).status).toBe(400);
  expect((await verify('register')).body).toEqual({ code: 'register' });
  expect((await client.get('/api/login/mfa/totp/userHasGeneratedQRCode/veloz/304')).body).toBe(true);
  expect((await verify('challenge')).body).toEqual({ code: 'valid' });
  expect((await client.get(`/api/login/${body.key}`)).status).toBe(200);
});
