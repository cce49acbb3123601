// @vitest-environment node
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';
import type { Environment } from './world/environments';
import { findEnvironment } from './world/standings';
import { supplyOf } from './world/store';

test('each request is checked for its session, its company and its right', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const learner = sandbox.signIn('aurora', 'ana').access_token;
  const administrator = sandbox.signIn('aurora', 'marina').access_token;
  const stranger = sandbox.signIn('veloz', 'camila').access_token;
  // Asks for one path five times and returns the statuses in a fixed order: without a token, with
  // the text 'null' as token, as a learner, as an administrator, and as somebody from another
  // company.
  const statuses = (path: string) =>
    Promise.all(
      [undefined, 'null', learner, administrator, stranger].map(
        async (token) => (await client.get(path, token)).status,
      ),
    );

  expect(await statuses('/api/aurora/infos/settings')).toEqual([200, 200, 200, 200, 200]);
  // 401 means that there is no session, and 403 that a session exists but isn't sufficient. Ana
  // may read her own record, 101, but not 103 in the next line. The token of another company is
  // refused in both cases.
  expect(await statuses('/api/aurora/users/101')).toEqual([401, 401, 200, 200, 403]);
  expect(await statuses('/api/aurora/users/103')).toEqual([401, 401, 403, 200, 403]);
  expect(await statuses('/api/aurora/integrations')).toEqual([401, 401, 403, 200, 403]);
});

// Each row names a request and the people who may send it. The names must have the same order as
// the list people below, because the result is filtered from that list.
test.each([
  ['PUT users/one/103', ['marina', 'paulo']],
  ['PUT competitions/201', ['marina', 'otavio']],
  ['PUT tracks/20101', ['marina', 'otavio']],
  ['PUT rounds/notRecurrents/2010101', ['marina', 'otavio']],
  ['POST rounds/notRecurrents/2010101/activities', ['marina', 'otavio']],
  ['GET attempts', ['marina']],
  ['DELETE activities', ['marina']],
  ['DELETE filemanager/deleteFile?path=trilhas&fileName=a.jpg', ['marina', 'otavio']],
  ['GET users/usersFromBin', ['marina']],
])('%s is allowed to %j alone', async (request, allowed) => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const [method = '', path] = request.split(' ');
  const mayAsk = async (login: string) => {
    const { access_token } = sandbox.signIn('aurora', login);
    // The same body goes to every request that isn't a GET, whether it fits or not, since only the
    // right is tested.
    const body = method === 'GET' ? undefined : { activity_id: 31001 };
    // Everything but 403 counts as allowed, including errors about the body or about something
    // that another person's request has just deleted.
    return (await client.send(method, `/api/aurora/${path}`, body, access_token)).status !== 403;
  };
  const people = ['marina', 'otavio', 'paulo', 'rita', 'ana'];
  const answers = await Promise.all(people.map(mayAsk));
  // Promise.all keeps the order of its input, so the answer at a position belongs to the person at
  // the same position.
  expect(people.filter((_, place) => answers[place])).toEqual(allowed);
});

test('the right to manage people alone gives no access to administrators', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const MARINA = 102;
  // Each of these would take over or remove an administrator's account: a new password, another
  // e-mail address, or the bin.
  const requests: [string, string, unknown?][] = [
    ['PUT', `/api/aurora/users/one/${MARINA}`, { password: 'Tomada#2026' }],
    // The service sends new passwords to a person's e-mail address.
    [
      'PUT',
      `/api/aurora/users/${MARINA}/confirmEmail`,
      { email: 'paulo@aurora.example', language_id: 'pt-BR' },
    ],
    ['PUT', `/api/aurora/users/putInTrash?userIds=${MARINA},`],
  ];
  const statusesOf = (login: string) => {
    const { access_token } = sandbox.signIn('aurora', login);
    return Promise.all(
      requests.map(
        async ([method, path, body]) => (await client.send(method, path, body, access_token)).status,
      ),
    );
  };
  // Paulo goes first, while nothing has been changed yet. Marina then sends the same requests,
  // which shows that they are valid and that Paulo was refused for lack of a right.
  expect(await statusesOf('paulo')).toEqual([403, 403, 403]);
  expect(await statusesOf('marina')).toEqual([204, 200, 204]);
  // Signing in with the new password proves that the request really changed it.
  expect((await client.signIn('aurora', 'marina', 'Tomada#2026')).status).toBe(200);
});

test('only people who are still in the bin can be restored or deleted for good', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('aurora', 'marina');
  const act = (method: string, what: string) =>
    client.send(method, `/api/aurora/users/${what}?userIds=109,`, undefined, access_token);
  // Searches again on each call, so that it shows the list of people as it is at that moment.
  const bruno = () => sandbox.world.instances[0]!.people.find(({ user_id }) => user_id === 109);

  await act('PUT', 'putInTrash');
  // While Bruno is in the bin, somebody else takes his login. Restoring him would give two people
  // the same login, so it is refused with a message that contains the login, until the other
  // person is renamed.
  const namesake = { name: 'Bruno Lima', login: 'bruno', password: 'Grao#2026' };
  const { body } = await client.send('POST', '/api/aurora/users/one', namesake, access_token);
  expect((await act('PUT', 'restoreUsersFromBin')).body.errors[0].message).toContain('bruno');
  const rename = { login: 'bruno.lima' };
  await client.send('PUT', `/api/aurora/users/one/${body.user_id}`, rename, access_token);
  expect((await act('PUT', 'restoreUsersFromBin')).status).toBe(204);

  // Bruno is already restored, but another administrator's list may still show him as deleted.
  expect((await act('DELETE', 'deleteUsersPermanently')).status).toBe(400);
  // The refused deletion has left Bruno in place, with his old login.
  expect(bruno()?.login).toBe('bruno');
});

test('what deleted people have written can be answered, and what they have bought is not sold again', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const aurora = sandbox.world.instances[0]!;
  const [ANA, EMILY] = [101, 104];
  /** The only one of its kind, which Ana has bought. */
  const APRON = 9003;
  const { access_token } = sandbox.signIn('aurora', 'marina');
  const act = (method: string, path: string, body?: object) =>
    client.send(method, `/api/aurora/${path}`, body, access_token);
  const listOf = async (path: string) => (await client.get(`/api/aurora/${path}`, access_token)).body.results;
  // Two steps are needed, because only people who are in the bin can be deleted for good.
  await act('PUT', `users/putInTrash?userIds=${ANA},${EMILY},`);
  await act('DELETE', `users/deleteUsersPermanently?userIds=${ANA},${EMILY},`);

  const [environment] = aurora.environments as [Environment];
  const place = environment.store.items.find(({ item_id }) => item_id === APRON)!;
  // The purchase still uses up the supply although its buyer no longer exists. Otherwise the
  // single apron would be for sale again.
  expect(supplyOf(aurora, environment, place, aurora.accounts[0]!).left).toBe(0);
  const items = await listOf(`competitions/201/store/tabs/${place.avatar_store_tab_id}/items`);
  // The number of purchases shown to administrators is 0 nonetheless, so it can't be used to work
  // out what is left.
  expect(items).toContainEqual(expect.objectContaining({ item_id: APRON, total_of_purchases: 0 }));

  // Emily's question stays on the board with her id, which no longer belongs to anybody. Answering
  // it must work without its author, and the list then gives null as user_question.
  const { wiki_id } = aurora.board.questions.find(({ user_question_id }) => user_question_id === EMILY)!;
  const answer = { answer: 'Nenhum: todos têm cafeína.', status_id: 3 };
  expect((await act('PUT', `wikis/answers/${wiki_id}`, answer)).status).toBe(204);
  expect(await listOf('wikis?competitionId=201&take=99')).toContainEqual(
    expect.objectContaining({ wiki_id, user_question: null, answer: answer.answer }),
  );
});

test('only administrators get the customer token, which allows signing in as any person', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const tokenFor = async (token: string) =>
    (await client.get('/api/aurora/infos/token', token)).body.result.token;
  // People without the right get a normal result that lacks the token, not an error. That is why
  // the test looks at the field and not at the status.
  expect(await tokenFor('null')).toBeUndefined();
  expect(await tokenFor(sandbox.signIn('aurora', 'ana').access_token)).toBeUndefined();
  expect(await tokenFor(sandbox.signIn('aurora', 'marina').access_token)).toBe('aurora-customer-token');
});

test('people change their own data but not their rights', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('aurora', 'ana');
  // Mixes a permitted change, the name, with three others that Ana may not make: her administrator
  // flag, her login and her groups.
  const profile = { name: 'Ana R.', profile_adm_id: 1, login: 'admin', groups: [10] };
  const { status } = await client.send('PUT', '/api/aurora/users/one/101', profile, access_token);
  const { body } = await client.get('/api/aurora/users/101', access_token);
  // The request succeeds as a whole. The forbidden fields are ignored, so the status alone doesn't
  // tell whether they were applied, and the record has to be read again.
  expect(status).toBe(204);
  expect(body.result).toMatchObject({ name: 'Ana R.', profile_adm_id: 0, login: 'ana' });
  expect(body.result.groups).toEqual([{ group_id: 12, description: 'Cafeterias' }]);
});

test('people accept terms again that have another text, and not terms that were only switched off', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const [company] = sandbox.world.instances;
  // This is the live record, so it shows the effect of the later requests without another search.
  const ana = company!.people.find(({ login }) => login === 'ana')!;
  const { access_token } = sandbox.signIn('aurora', 'marina');
  const { acceptance_term_id: id, acceptance_term_text } = company!.acceptance_term!;
  const change = (terms: object) =>
    client.send('PUT', `/api/aurora/acceptanceTerms/${id}`, terms, access_token);
  // Sends the same text with another status, and Ana's acceptance remains. This has to come before
  // the new text, which resets the acceptance.
  await change({ acceptance_term_text, status: false });
  expect(ana.acceptance_term).toBe(true);
  await change({ acceptance_term_text: '<p>Novas regras</p>' });
  expect(ana.acceptance_term).toBe(false);
});

test('only administrators with the right for it make other people administrators', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const ana = sandbox.world.instances[0]!.people.find(({ login }) => login === 'ana')!;
  // Login, expected status and expected administrator flag. Paulo has to come first, because
  // Marina's attempt really makes Ana an administrator.
  const tries = [
    ['paulo', 403, 0],
    ['marina', 204, 1],
  ] as const;
  for (const [login, status, profile_adm_id] of tries) {
    const { access_token } = sandbox.signIn('aurora', login);
    const record = { name: `Ana, by ${login}`, profile_adm_id: 1 };
    await client.send('PUT', '/api/aurora/users/one/101', record, access_token);
    // The expected flag replaces the one that was sent. For Paulo this means that the name is
    // saved while the flag remains 0.
    expect(ana).toMatchObject({ ...record, profile_adm_id });
    const path = '/api/aurora/users/101/adminProfiles';
    // The list of profiles is a second way to the same rights and must have the same limit. The id
    // is sent as text here.
    expect((await client.send('PUT', path, [{ profile_id: '1' }], access_token)).status).toBe(status);
  }
});

test('people who register wait for approval, and can complete their data for a while', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const form = {
    name: 'Nina Luz',
    login: 'nina',
    email: 'nina@x.example',
    password: 'Grao#2026',
    groups: [12],
  };
  // The form also asks for an active account and administrator rights. The failed sign-in below
  // shows that asking for an active account doesn't replace the approval.
  const registered = await client.send('POST', '/api/aurora/users/one/?autoRegister=true', {
    ...form,
    status: true,
    profile_adm_id: 1,
  });
  expect(registered.status).toBe(201);
  expect((await client.signIn('aurora', 'nina', 'Grao#2026')).status).toBe(400);

  const path = `/api/aurora/entityAttributes/US/${registered.body.user_id}`;
  // No token is sent, since the new person can't sign in yet. Being newly registered is enough,
  // but one hour later on the sandbox's clock the same address answers 403.
  expect((await client.send('POST', path, [{ attribute_id: 101, value: '11 9' }])).status).toBe(201);
  sandbox.clock.advance(60 * 60 * 1000);
  expect((await client.send('POST', path, [])).status).toBe(403);
});

test('labels have the requested language, and the company’s wording before the general one', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  // Reads one label from the list for a language. No token is sent, so labels are available before
  // signing in.
  const textOf = async (languageId: string, key = 'vyx.all.save') => {
    const page = `/ws/getLabels.aspx?customerId=veloz&userId=&languageId=${languageId}&returnFormat=json`;
    const { body } = await client.get(page);
    return body.ROOT.LABELS.LABEL.find((label: { key: string }) => label.key === key).text;
  };
  expect([await textOf('pt-BR'), await textOf('en-US'), await textOf('es-ES')]).toEqual([
    'salvar',
    'save',
    'guardar',
  ]);

  const { access_token } = sandbox.signIn('veloz', 'camila');
  // Changes the English text only. The Spanish one must still be the general wording, so a
  // company's text applies to a single language.
  const change = { languageId: 'en-US', text: 'Keep it' };
  await client.send('PUT', '/api/veloz/labels/vyx.all.save', change, access_token);
  expect([await textOf('en-US'), await textOf('es-ES')]).toEqual(['Keep it', 'guardar']);
});

test('addresses of stored files have the host of the request', async () => {
  const sandbox = createSandbox();
  const { access_token: token } = sandbox.signIn('aurora', 'ana');
  // Sends the same request to different hosts, using complete addresses.
  const at = async (host: string) =>
    (await createClient(sandbox).get(`http://${host}/api/aurora/users/101`, token)).body.result;

  const record = await at('localhost:4600');
  expect(record.thumb).toBe('http://localhost:4600/files/aurora/avatares/ana.svg');
  // Saves the record just as it was received, with the complete address of the picture in it. If
  // the host were stored too, the next request, through another host, would get an address that
  // leads to the first one.
  await createClient(sandbox).send('PUT', 'http://localhost:4600/api/aurora/users/one/101', record, token);
  expect((await at('aurora.test')).thumb).toBe('http://aurora.test/files/aurora/avatares/ana.svg');
});

test('maps of a copied environment lead to the copied tracks, also if a track has no picture', async () => {
  const sandbox = createSandbox();
  const { access_token } = sandbox.signIn('aurora', 'marina');
  const { get, send } = createClient(sandbox);
  // Added before the environment is copied, so that the copy includes a track without a file.
  const bare = { competition_id: 215, description: 'Sem imagem', file: null };
  await send('POST', '/api/aurora/tracks', bare, access_token);
  const { body } = await send('POST', '/api/aurora/competitions/215/duplicate', {}, access_token);
  // The copy comes first and the original second, in the order of the ids.
  const [tracks, originals] = [body.competition_id, 215].map(
    (id) => findEnvironment(sandbox.world.instances[0]!, id).tracks,
  );
  const ids = originals!.map(({ record }) => record.track_id);
  // A copied track has a new id, so it is found by the position of its original. This relies on
  // the copy keeping the order of the tracks.
  const [first, second] = [21501, 21502].map((id) => tracks![ids.indexOf(id)]!.record);
  const map = await get(`/files/aurora/trilhas/trilha${first!.track_id}/data.js`);
  // The map of the first track has to mention the new id of the second one. The old id would lead
  // back into the original environment.
  expect(map.body).toContain(`"trackId":"${second!.track_id}"`);
  expect(map.body).not.toContain('21502');
  expect(first).toMatchObject({ file: expect.stringContaining(`trilha${first!.track_id}/index.html`) });
});

test('the file store and its proxy hand out their own files only', async () => {
  const sandbox = createSandbox();
  const { get } = createClient(sandbox);
  sandbox.files.save('aurora/x/film.mp4', Buffer.from('0123456789'));
  const proxied = (url: string) => get(`/api/filemanagerurl/geturl?url=${encodeURIComponent(url)}`);

  expect((await proxied('http://localhost/files/aurora/x/film.mp4?t=1')).body).toBe('0123456789');
  expect((await proxied('http://localhost/files/aurora/nothing.png')).body).toHaveLength(243);
  // The path is that of a stored file, so the refusal depends on the host alone.
  expect((await proxied('http://169.254.169.254/files/aurora/x/film.mp4')).status).toBe(403);
  // The slashes are encoded, so they only become part of a path after decoding. The check has to
  // refuse the way out of the folder in this form too.
  expect((await get('/files/..%2f..%2fpackage.json')).status).toBe(403);

  // Both ends of a range are included, so bytes 2 to 4 of "0123456789" are "234", and the status
  // is 206 for partial content.
  const part = await sandbox.app.request('/files/aurora/x/film.mp4', { headers: { range: 'bytes=2-4' } });
  expect([part.status, await part.text()]).toEqual([206, '234']);
});

test('a fault applies to the next matching requests alone', async () => {
  const sandbox = createSandbox();
  // Uses a real server and fetch, so that a dropped connection shows up as a rejected request.
  const { url, close } = await sandbox.listen();
  const ask = async (path: string) => (await fetch(url + path)).status;

  // The asterisk stands for any company. One request to aurora and one to veloz use up the two
  // times, and the third is answered normally. The request for customJs doesn't match and uses up
  // nothing.
  sandbox.faults.add({ on: 'GET /api/*/infos/settings', status: 503, times: 2 });
  // Without times, the fault applies once: the first request for the logo fails and the second
  // succeeds.
  sandbox.faults.add({ on: 'GET /api/aurora/infos/logo', drop: true });
  expect(await ask('/api/aurora/infos/customJs')).toBe(200);
  expect(await ask('/api/aurora/infos/settings')).toBe(503);
  expect(await ask('/api/veloz/infos/settings')).toBe(503);
  expect(await ask('/api/aurora/infos/settings')).toBe(200);
  await expect(ask('/api/aurora/infos/logo')).rejects.toThrow();
  expect(await ask('/api/aurora/infos/logo')).toBe(200);
  await close();
});

test('a restart restores the state with its uploads, unless the seed has changed', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'sandbox-'));
  const stateFile = join(folder, 'state.json');
  const first = createSandbox({ stateFile });
  const { key } = first.signIn('aurora', 'ana');
  first.files.save('aurora/x/note.txt', Buffer.from('kept'));
  // Closed before the next sandbox opens the same state file, as with a real restart.
  first.close();

  const { get } = createClient(createSandbox({ stateFile }));
  expect((await get(`/api/login/${key}`)).status).toBe(200);
  expect((await get('/files/aurora/x/note.txt')).body).toBe('kept');

  // A state from another seed, with no companies in it. If it were loaded, the world would be
  // empty, so finding as many companies as in the first sandbox shows that it was discarded.
  const older = { seed: 'older', clockOffset: 0, world: { instances: [], sessions: [] } };
  writeFileSync(stateFile, JSON.stringify(older));
  expect(createSandbox({ stateFile }).world.instances).toHaveLength(first.world.instances.length);
  rmSync(folder, { recursive: true });
});
