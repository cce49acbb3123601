/*
 * Checks how accounts and outside services get connected to a company: sign-in through Google, a
 * directory or a SCORM package, the link to a meeting platform, and features that a company can't
 * switch itself. The tests create their own sandbox and send requests through a client, with
 * tokens from `sandbox.signIn` where somebody has to be signed in. Settings and sign-ins
 * alternate, so that a request is refused under one setting and accepted under another. Where a
 * status says too little, the tests look into `sandbox.world`, which the services change in place.
 */
import { expect, test } from 'vitest';
import { tokenFor } from './api/providers';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';
import type { Person } from './world/people';

test('a first sign-in through a provider creates an account with its places only where the company allows it', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const aurora = sandbox.world.instances[0]!;
  const { access_token } = sandbox.signIn('aurora', 'marina');
  const signIn = (email = 'novo@aurora.example') => {
    // The token is made for a person of whom only the e-mail address is given; the cast hides the
    // missing fields.
    const google_token = tokenFor('google', { email } as Person);
    return client.token({ grant_type: 'google', customer_id: 'aurora', username: email, google_token });
  };
  const change = (settings: object) =>
    client.send('POST', '/api/aurora/integrations/google/sso', settings, access_token);

  await change({ status: true, provision_user: false, register_key: null });
  expect((await signIn()).status).toBe(400);
  // The places for new accounts: an environment with one group and one track. The group turns up
  // in the new account below.
  const competitions = [{ competition_id: 202, groups: [{ group_id: 12 }], tracks: [{ track_id: 20201 }] }];
  await change({ status: true, provision_user: true, register_key: { competitions } });
  expect((await signIn()).status).toBe(200);
  const found = aurora.people.filter(({ email }) => email === 'novo@aurora.example');
  // The outer list has one entry per account and the inner one per group, so `[[12]]` means
  // exactly one account in exactly one group.
  expect(found.map(({ groups }) => groups.map(({ group_id }) => group_id))).toEqual([[12]]);
  const count = aurora.people.length;
  // The same address in other capitals has to find the existing account, so the number of people
  // stays the same.
  expect((await signIn('Novo@Aurora.example')).status).toBe(200);
  expect(aurora.people).toHaveLength(count);
});

test('a first sign-in through a company’s directory creates an account only where the company allows it', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('veloz', 'camila');
  const typed = { grant_type: 'ad_sso', customer_id: 'veloz', username: 'novo', password: 'Diretorio#1' };
  expect((await client.token(typed)).status).toBe(400);
  const settings = { domain: 'veloz.local', status: true, provisioning: true };
  await client.send('PUT', '/api/veloz/activeDirectoryCredentials', settings, access_token);
  // Provisioning is on by now, so this refusal is due to the password alone.
  expect((await client.token({ ...typed, password: 'wrong' })).status).toBe(400);
  expect((await client.token({ ...typed, username: 'Novo' })).status).toBe(200);
});

test('a meeting account is connected once, for the company whose administrator has asked', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const platforms = async (login: string) => {
    const { access_token } = sandbox.signIn('aurora', login);
    const path = '/api/aurora/infos/platforms?integrationTypeId=meeting&platformId=zoom';
    // The answer may come without a list for people who can't connect anything, which counts as an
    // empty one.
    return (await client.get(path, access_token)).body.results ?? [];
  };
  expect(await platforms('ana')).toEqual([]);
  expect(await platforms('paulo')).toEqual([]);
  const [{ authorization_url }] = await platforms('marina');
  // The base address lets a relative address be parsed too; only the `state` parameter is of
  // interest.
  const state = new URL(authorization_url, 'http://localhost').searchParams.get('state') ?? '';
  const take = async (by: string) =>
    (await client.get(`/api/externalOAuths/zoom/session?code=a@b.example&state=${by}`)).status;
  // The requests run one after the other in the order of the list. A company's name or a made-up
  // state is refused, the issued state works, and its second use is refused, so a state is good
  // for one connection.
  expect([await take('aurora'), await take('1_aurora'), await take(state), await take(state)]).toEqual([
    403, 403, 204, 403,
  ]);
});

test('only the platform’s team switches certain features of a company', async () => {
  const sandbox = createSandbox();
  const change = async (customerId: string, login: string, id: string) => {
    const { access_token } = sandbox.signIn(customerId, login);
    const path = `/api/${customerId}/infos/settings/${id}`;
    return (await createClient(sandbox).send('PUT', path, { enabled: true }, access_token)).status;
  };
  expect(await change('aurora', 'marina', 'enable_live_activity')).toBe(403);
  // Other capitals in the id must not get round the check.
  expect(await change('aurora', 'marina', 'ENABLE_live_activity')).toBe(403);
  expect(await change('dunmora', 'clea', 'enable_live_activity')).toBe(204);
  expect(await change('aurora', 'paulo', 'support_chat_token_riridoVid')).toBe(403);
});

test('a SCORM package signs in another system’s learners and adds its groups and tracks, until it is switched off', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const aurora = sandbox.world.instances[0]!;
  const { access_token } = sandbox.signIn('aurora', 'marina');
  // Saves the package under the same id each time and returns the token that the service issues
  // for it.
  const make = async (group_ids: number[]) => {
    const tracks = [{ track_id: 20201, game_profile_id: 2 }];
    const data = { name: 'Pacote', group_ids, tracks };
    const path = '/api/aurora/integrations/scorm/scorm1';
    return (await client.send('PUT', path, data, access_token)).body.result.token as string;
  };
  const signIn = async (token: string, student_id: string, student_name = 'Lima, Marta') =>
    (await client.send('POST', '/api/aurora/integrations/scorm/signIn', { token, student_id, student_name }))
      .status;

  // The order matters: saving the package again replaces its token, so the first one is lost and
  // is refused below like an invented or an empty one.
  const lost = await make([11]);
  const token = await make([12]);
  expect(await Promise.all([lost, 'x', ''].map((one) => signIn(one, 'marta')))).toEqual([403, 403, 403]);
  // Even a valid token doesn't open the account of Marina, who administers the company.
  expect(await signIn(token, 'marina')).toBe(403);

  // A copy from before the sign-in, because the service changes the person in the world and the
  // original would change along with it.
  const davi = structuredClone(aurora.people.find(({ login }) => login === 'davi')!);
  expect([await signIn(token, 'marta'), await signIn(token, 'davi')]).toEqual([200, 200]);
  const found = (wanted: string) => aurora.people.find(({ login }) => login === wanted)!;
  // SCORM gives names as "Lima, Marta"; the account gets "Marta Lima".
  expect(found('marta')).toMatchObject({ name: 'Marta Lima', groups: [{ group_id: 12 }] });
  // Davi existed before, so his sign-in may add to his groups but has to leave his old groups and
  // his other fields as they were.
  expect(found('davi')).toEqual({ ...davi, groups: expect.arrayContaining(davi.groups) });
  expect(found('davi').groups).toContainEqual(expect.objectContaining({ group_id: 12 }));

  const throwAway = `/api/aurora/users/putInTrash?userIds=${davi.user_id}`;
  await client.send('PUT', throwAway, undefined, access_token);
  // An account in the trash isn't created a second time, even if the login comes in other
  // capitals.
  expect(await signIn(token, 'Davi')).toBe(400);

  // The package's id and token look like a client's credentials, but the general sign-in must not
  // accept them.
  const known = { client_id: 'scorm1', client_secret: token, customer_id: 'aurora' };
  expect((await client.send('POST', '/api/auth', known)).body).toMatchObject({ error: 'invalid_client' });

  const { body } = await client.get('/api/aurora/integrations', access_token);
  const listed = body.results.find((one: { name: string }) => one.name === 'Pacote');
  // Listing the integrations must not reveal the token to those who may read the list.
  expect(JSON.stringify(body)).not.toContain(token);
  // Sends the listed record back with one field changed. The token itself stays the same, so the
  // refusal below comes from the switch.
  await client.send('POST', '/api/aurora/integrations/integrate', { ...listed, active: false }, access_token);
  expect(await signIn(token, 'marta')).toBe(403);
});
