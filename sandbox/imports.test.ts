// @vitest-environment node
import { readSheet } from 'read-excel-file/node';
import { expect, test } from 'vitest';
import writeExcelFile, { type SheetData } from 'write-excel-file/node';
import { createSandbox, type Sandbox } from './createSandbox';
import { createClient } from './testClient';
import { attributeTypeOf } from './world/attributes';

/**
 * Every sandbox in these tests starts at this moment, and time then moves on through
 * clock.advance.
 */
const NOW = new Date('2026-03-02T12:00:00Z');

/**
 * One spreadsheet row, keyed by column title. A column without a key becomes an empty cell.
 */
type Cells = Record<string, string | number>;

/** Functions that fill in templates and import them as an administrator. */
function importer(sandbox: Sandbox, login = 'marina') {
  const client = createClient(sandbox);
  const { access_token: token } = sandbox.signIn('aurora', login);
  // The content type is left out for forms, because the request then sets it itself, together with
  // the boundary that separates the form's parts.
  const post = (path: string, body: BodyInit, type?: string) =>
    sandbox.app.request(path, {
      ...{ method: 'POST', body },
      headers: { authorization: `Bearer ${token}`, ...(type && { 'content-type': type }) },
    });

  // Downloads the template of a model and returns its rows, of which the first holds the column
  // titles.
  async function template(model: string, scope = {}) {
    const answer = await post(`/api/aurora/imports/${model}`, JSON.stringify(scope), 'application/json');
    return readSheet(Buffer.from(await answer.arrayBuffer()));
  }
  /** Creates a spreadsheet from rows whose keys are column names without hints such as "*". */
  async function fill(model: string, rows: Cells[]) {
    const [titles = []] = await template(model);
    const cells = rows.map((row) =>
      titles.map((title) => {
        // Cuts a title at its first "*" or " (", so "ID da trilha*" is looked up as "ID da
        // trilha".
        const name = String(title).replace(/\*.*| \(.*/, '');
        // Only titles of the template are looked up, so a misspelt key in a test is dropped
        // without an error and its column stays empty.
        return row[name] ?? null;
      }),
    );
    // The titles go back with their hints, exactly as the template gave them.
    return writeExcelFile([titles.map(String), ...cells], { sheet: 'Sheet1' }).toBuffer();
  }
  // The name M given here comes back as the userName of the job.
  async function uploadAddress(type: string): Promise<string> {
    const path = `/sls/misc/import/signedurl?import_type=${type}&user_name=M`;
    return (await client.get(path, token)).body.url;
  }
  // Sends no authorization header: the signed address alone has to grant the upload.
  const put = (url: string, body: Uint8Array) =>
    sandbox.app.request(url, { method: 'PUT', body: body as BodyInit });
  const upload = async (type: string, body: Uint8Array) => put(await uploadAddress(type), body);
  // Filters are appended to an existing query, so they must start with "&".
  const queue = async (filters = '') =>
    (await client.get(`/sls/misc/aurora/import/queue?limit=10${filters}`, token)).body.results;
  /** Uploads a spreadsheet, waits for the import and returns the messages of each row. */
  async function run(type: string, model: string, rows: Cells[]) {
    // The upload only puts a job into the queue. It runs once the clock has moved on, so reading
    // the queue before that would show it as waiting.
    await upload(type, await fill(model, rows));
    sandbox.clock.advance(60_000);
    // Takes the first job as the one just uploaded, so the queue has to list the newest first when
    // a test imports several times.
    const [job] = await queue();
    // Only faulty rows have details, so an empty list means that no row was reported.
    return (job.payload.details ?? []).map((row: { messages: string[] }) => row.messages.join(' '));
  }
  const send = (method: string, path: string) => client.send(method, path, {}, token);
  return { fill, uploadAddress, put, upload, queue, run, post, send };
}

// The imports build on each other: later rows use the ids of the person, group, activity and
// module that earlier ones created, so their order matters.
test('every type of import saves the rows of its template like its editor', async () => {
  const sandbox = createSandbox({ now: NOW });
  const { run } = importer(sandbox);
  const [aurora] = sandbox.world.instances;
  const [environment] = aurora!.environments;
  const [track] = environment!.tracks;
  const { track_id } = track!.record;
  // Relies on imports adding new records at the end of a list.
  const newest = <Row>(rows: Row[]) => rows.at(-1)!;
  // The type stands on both sides of the comparison so that a failure shows which import caused
  // it.
  const clean = async (type: string, model: string, row: Cells) =>
    expect([type, await run(type, model, [row])]).toEqual([type, []]);

  await clean('users', 'user', { Nome: 'Bia Prado', Login: 'bia', Senha: 'Grao#2026' });
  const bia = newest(aurora!.people);
  expect(bia).toMatchObject({ login: 'bia', status: true });
  // A row with a UserId changes that person instead of adding one. The next check reads the object
  // fetched before, so the change has to happen in place.
  await clean('users', 'user', { UserId: bia.user_id, Nome: 'Bia Lima', Login: 'bia' });
  expect(bia.name).toBe('Bia Lima');

  await clean('groups', 'group', { Nome: 'Loja do Porto' });
  const { group_id } = newest(aurora!.groups);
  await clean('users/groups', 'UserGroup', { Login: 'bia', 'ID do grupo': group_id });
  expect(bia.groups).toEqual([{ group_id, description: 'Loja do Porto' }]);

  await clean('gameProfiles', 'UserTrackProfile', {
    Login: 'bia',
    'ID da trilha': track_id,
    Perfil: 'jogador',
  });
  expect(newest(environment!.members).user_id).toBe(bia.user_id);

  // Alternatives are separated by semicolons and counted from 1, so number 1 marks "Ácida" as
  // correct. The alternative imported afterwards is added as a wrong one.
  await clean('activities', 'activity', {
    ...{ Tipo: 'multipleChoice', Nome: 'Torra clara', Enunciado: 'Qual é?' },
    ...{ Alternativas: 'Ácida; Amarga', 'Número da alternativa correta': 1 },
  });
  const activity = newest(aurora!.activities);
  await clean('alternatives', 'alternative', {
    'ID da atividade': activity.activity_id,
    Alternativa: 'Doce',
  });
  expect(activity.alternatives.map(({ text, is_correct }) => [text, is_correct])).toEqual([
    ['Ácida', true],
    ['Amarga', false],
    ['Doce', false],
  ]);

  const module = { 'ID da trilha': track_id, Nome: 'Torras', Início: '01/01/2026 08:00', Pontos: 50 };
  await clean('rounds', 'round', module);
  const round = newest(track!.rounds);
  expect(round).toMatchObject({ name: 'Torras', start_date: '01/01/2026 08:00', points: 50 });
  // Names the activity within its module. The same two ids first place the activity there and then
  // identify what was answered.
  const place = { 'ID do módulo': round.round_id, 'ID da atividade': activity.activity_id };
  await clean('rounds/roundActivities', 'RoundActivity', place);
  expect(round.activities).toHaveLength(1);
  // The module is worth 50 points and holds just this activity, so a mark of 80 gives 50 × 80 /
  // 100 = 40 points.
  await clean('answers', 'score', { ...place, Login: 'bia', Nota: 80 });
  expect(newest(aurora!.attempts)).toMatchObject({ user_id: bia.user_id, points: 40, is_approved: true });
  await clean('exemptions', 'Exemption', { Login: 'bia', 'ID do módulo': round.round_id });
  expect(newest(aurora!.exemptions)).toMatchObject({ user_id: bia.user_id, round_id: round.round_id });

  // Reuses the columns of the module under another name. What sets the result apart is its goal.
  await clean('rounds/recurrents', 'RecurrentRound', { ...module, Nome: 'Meta' });
  expect(newest(track!.rounds).goal).toBeTruthy();
  const link = {
    'ID da trilha': track_id,
    Nome: 'Atalho',
    'ID do ambiente de destino': environment!.record.competition_id,
  };
  // The target is given as the id of an environment, which makes the link one of type
  // "competition".
  await clean('roundsLink', 'RoundLink', link);
  expect(newest(track!.rounds).link?.type).toBe('competition');

  // The row names no language, and the text is expected among the labels for pt-BR.
  await clean('labels', 'label', { Rótulo: 'vyx.all.close', Texto: 'Sair' });
  expect(aurora!.labels['pt-BR']?.['vyx.all.close']).toBe('Sair');

  // Collects the fields of all groups to find one with a list of options, which the sandbox must
  // contain from the start.
  const fields = aurora!.attribute_groups.flatMap(({ items }) => items.map(({ attribute }) => attribute));
  const list = fields.find(({ attribute_type }) => attribute_type.name === 'SELECT')!;
  await clean('attributes/values', 'Attributes/values', {
    'Código externo do campo': list.name,
    Opção: 'Prensa',
  });
  // Kept for its id: the row below names the option by its text, but the account must store the id
  // of the option.
  const option = newest(list.values);
  await clean('users/importAttributes', 'UserAttributes', {
    Login: 'bia',
    'Código externo do campo': list.name,
    Valor: 'Prensa',
  });
  expect(newest(aurora!.accounts).attributes).toEqual([
    expect.objectContaining({
      attribute_id: list.attribute_id,
      attribute_value_id: option.attribute_value_id,
    }),
  ]);
});

test('an import into a group gives its training once, and takes none away', async () => {
  const sandbox = createSandbox({ now: NOW });
  const { run } = importer(sandbox);
  const aurora = sandbox.world.instances[0]!;
  // Ids of two groups in the sandbox. The environments picked next are those that give their
  // training to the first one.
  const [CAFES, ROASTERS] = [12, 11];
  const environments = aurora.environments.filter(({ group_ids }) => group_ids.includes(CAFES));
  // Looks up the person's membership in each of these environments, with undefined where there is
  // none. The person must exist, or the lookup throws. It returns the stored objects themselves,
  // which lets the test remove one by identity further down.
  const memberships = (login: string) =>
    environments.map(({ members }) => {
      const id = aurora.people.find((person) => person.login === login)!.user_id;
      return members.find(({ user_id }) => user_id === id);
    });
  const everywhere = environments.map(() => expect.objectContaining({ competition_profile: 'jogador' }));

  await run('users', 'user', [{ Nome: 'Bia', Login: 'bia', 'IDs dos grupos': CAFES }]);
  expect(memberships('bia')).toEqual(everywhere);
  // People without a list of tracks also take the tracks that are added later.
  expect(memberships('bia').every((member) => member!.tracks === undefined)).toBe(true);

  await run('users', 'user', [{ Nome: 'Rui', Login: 'rui' }]);
  const list = [{ Login: 'rui', 'ID do grupo': CAFES }];
  // Rui has no group yet, so he is in none of the environments. This shows that the membership
  // checked next comes from the group import.
  expect(memberships('rui')).toEqual(environments.map(() => undefined));
  await run('users/groups', 'UserGroup', list);
  expect(memberships('rui')).toEqual(everywhere);
  const [taken] = environments;
  const [left] = memberships('rui');
  // Takes Rui out of the first environment while he stays in the group. Importing the same list
  // again must not bring him back, because he does not newly join the group.
  taken!.members = taken!.members.filter((member) => member !== left);
  await run('users/groups', 'UserGroup', list);
  expect(memberships('rui')).toEqual([undefined, ...everywhere.slice(1)]);

  const before = memberships('ana');
  const { user_id } = aurora.people.find(({ login }) => login === 'ana')!;
  // Puts Ana into another group through the editor's column. Her earlier memberships must all
  // survive the move.
  const moved = { UserId: user_id, Nome: 'Ana', Login: 'ana', 'IDs dos grupos': ROASTERS };
  expect(await run('users', 'user', [moved])).toEqual([]);
  expect(memberships('ana')).toEqual(before);
});

test('an imported date is stored like an editor’s, and a wrong one is refused', async () => {
  const sandbox = createSandbox({ now: NOW });
  const { run } = importer(sandbox);
  const aurora = sandbox.world.instances[0]!;
  const { attribute } = aurora.attribute_groups[0]!.items[0]!;
  // Changes the field in place before the first import, so that its cells are read as dates.
  // Emptying the values removes any options it had.
  Object.assign(attribute, { attribute_type: attributeTypeOf(4), values: [] });
  // The parameter carries the name of the column, so that it can be used directly as the key of
  // the row.
  const give = (Valor: string) =>
    run('users/importAttributes', 'UserAttributes', [
      { Login: 'ana', 'Código externo do campo': attribute.name, Valor },
    ]);
  // Reads the first account, which is the one that the rows for ana fill.
  const stored = () =>
    aurora.accounts[0]!.attributes.find(({ attribute_id }) => attribute_id === attribute.attribute_id);

  // Days come before months, so 5/4/2021 is 5 April. Dates that start with the year are accepted
  // too, and all are stored in that form.
  for (const [written, day] of [
    ['01/03/2020', '2020-03-01'],
    ['5/4/2021', '2021-04-05'],
    ['2022-12-31', '2022-12-31'],
  ]) {
    expect(await give(written!)).toEqual([]);
    expect(stored()).toMatchObject({ value: day, date: day });
  }
  // In turn: a day that does not exist, a date without a day, a word, and a year of two digits.
  for (const wrong of ['31/02/2020', '03/2020', 'ontem', '01/03/20']) {
    expect(await give(wrong)).toEqual([expect.stringContaining('Escreva a data')]);
  }
  // The refused values left the last good one in place.
  expect(stored()).toMatchObject({ value: '2022-12-31' });
});

test('faulty rows are reported, and all others are imported', async () => {
  const sandbox = createSandbox({ now: NOW });
  const { fill, upload, queue, post } = importer(sandbox);
  // Only the first row can be saved: the second lacks a login, and the third uses one that already
  // belongs to somebody.
  const rows: Cells[] = [
    { Nome: 'Bia', Login: 'bia', Senha: 'Grao#2026' },
    { Nome: 'Sem Login' },
    { Nome: 'Ana Dois', Login: 'ana' },
  ];
  const sheet = await fill('user', rows);
  await upload('users', sheet);
  expect((await queue())[0]).toMatchObject({ jobStatus: 'waiting', importType: 'users', userName: 'M' });
  sandbox.clock.advance(60_000);
  // The job counts rows from 1 without the titles, so the row without a login is number 2. Rows
  // that failed also count as processed.
  expect((await queue())[0]).toMatchObject({
    jobStatus: 'success',
    payload: {
      ...{ rowsProcessed: 3, rowsFailed: 2, message: 'Data imported with errors' },
      details: [
        { record_number: 2, messages: ['Preencha a coluna "Login".'] },
        { record_number: 3, messages: ['O login ana já está em uso.'] },
      ],
    },
  });
  // The file may contain passwords, so the service deletes it after the import.
  expect(Object.keys(sandbox.world.uploads)).toEqual([]);

  const form = new FormData();
  form.set('file', new File([sheet as BlobPart], 'a.xlsx'));
  const { results } = await (await post('/api/aurora/Users/importWorksheet?customerToken=', form)).json();
  // This address answers at once, without a job, and counts the title row as well: the same three
  // rows are 2, 3 and 4 here, not 1, 2 and 3.
  expect(results.map(({ record_number }: { record_number: number }) => record_number)).toEqual([2, 3, 4]);
});

test('an import reads cells as people fill them in, and reports ambiguous ones', async () => {
  const sandbox = createSandbox({ now: NOW });
  const { upload, queue } = importer(sandbox);
  const [aurora] = sandbox.world.instances;
  // Writes the cells as given instead of filling in a template, so that a test can choose titles,
  // cell types and gaps. Adding 1 for the title row turns record numbers into the row numbers seen
  // in a spreadsheet.
  async function run(type: string, rows: SheetData) {
    await upload(type, await writeExcelFile(rows, { sheet: 'Sheet1' }).toBuffer());
    sandbox.clock.advance(60_000);
    const [{ payload }] = await queue();
    return (payload.details ?? []).map((row: { record_number: number }) => row.record_number + 1);
  }
  const person = (login: string) => aurora!.people.find((one) => one.login === login);

  // Rows 4 to 7 each contain one cell that the import must not guess at: "Ativa", a group's name
  // in place of its id, "Masculino", and the password 123. The title "login" is in lower case on
  // purpose of the check, and the column "Observação" does no harm.
  const people: SheetData = [
    ['login', 'Nome', 'Ativo', 'IDs dos grupos', 'Gênero', 'Senha', 'Observação', 'Documento'],
    ['rui', 'Rui', 'sim', 12, 'm', 'Grao#2026', 'entra em maio', 1234567890],
    [],
    ['bia', 'Bia', 'Ativa'],
    ['eva', 'Eva', null, 'Cafeterias'],
    ['leo', 'Leo', null, null, 'Masculino'],
    ['mel', 'Mel', null, null, null, 123],
    [70012, 'Otto', 'N', null, null, null, null, 70012],
  ];
  // The empty third row is not reported, but it still counts, so the numbers match what people see
  // in their spreadsheet.
  expect(await run('users', people)).toEqual([4, 5, 6, 7]);
  expect(person('rui')).toMatchObject({ status: true, gender: 'M', groups: [{ group_id: 12 }] });
  // Spreadsheets drop the leading zeros of a taxpayer's number.
  expect(person('rui')?.document).toBe('01234567890');
  // A numeric login becomes text. The document has only five digits and stays as it is, whereas
  // Rui's ten digits got a zero in front.
  expect(person('70012')).toMatchObject({ status: false, document: '70012' });

  const { track_id } = aurora!.environments[0]!.tracks[0]!.record;
  // Builds a real date cell, as opposed to text that looks like a date. Both ways of writing the
  // date here are read as UTC, so the time zone of the machine does not matter.
  const day = (text: string, format = 'dd/mm/yyyy hh:mm') => ({ value: new Date(text), type: Date, format });
  const modules: SheetData = [
    ['ID da trilha*', 'Nome*', 'Início', 'Término'],
    [track_id, 'A', day('2026-12-30T08:00:00Z'), day('2026-12-31', 'dd/mm/yyyy')],
    [track_id, 'B', '1/2/2026 8:00', '5/2/2026'],
    [track_id, 'C', '12/31/2026'],
    [track_id, 'D', '31/02/2026'],
  ];
  // Read with the day first, 12/31/2026 would need a month 31, and February has no day 31.
  expect(await run('rounds', modules)).toEqual([4, 5]);
  // Only A and B were saved, so they are the last two. An end without a time becomes 23:59, which
  // keeps the whole last day inside the module.
  expect(aurora!.environments[0]!.tracks[0]!.rounds.slice(-2)).toEqual([
    expect.objectContaining({ start_date: '30/12/2026 08:00', end_date: '31/12/2026 23:59' }),
    expect.objectContaining({ start_date: '01/02/2026 08:00', end_date: '05/02/2026 23:59' }),
  ]);
});

test('a cell with a path in it is refused as an id, and all other rows are imported', async () => {
  const sandbox = createSandbox({ now: NOW });
  const { run } = importer(sandbox);
  const track = sandbox.world.instances[0]!.environments[0]!.tracks[0]!;
  const [module, other] = track.rounds;
  const { activity_id } = other!.activities[0]!;
  // As part of an address, the first id would resolve from one module to the other, since each
  // ".." takes back one step. The second has a plain slash, and only the third is a real id.
  const rows = [`${module!.round_id}/activities/../../${other!.round_id}`, '1/2', module!.round_id].map(
    (id) => ({
      ...{ 'ID do módulo': id, 'ID da atividade': activity_id },
    }),
  );
  const before = other!.activities.length;
  expect(await run('rounds/roundActivities', 'RoundActivity', rows)).toHaveLength(2);
  // Had the path been followed, the activity would have been added to this module.
  expect(other!.activities).toHaveLength(before);
  expect(module!.activities.at(-1)?.activity_id).toBe(activity_id);
});

// Each case names the type of import, builds a file and gives part of the expected error. The
// sheet of people also has the column "Nome" that groups use, so having the needed column is not
// enough to be accepted.
test.each([
  [
    'less than it takes',
    'users',
    async ({ fill }: ReturnType<typeof importer>) => fill('group', [{ Nome: 'A' }]),
    'A planilha não é',
  ],
  [
    'people in place of groups',
    'groups',
    async ({ fill }: ReturnType<typeof importer>) => fill('user', [{ Nome: 'A', Login: 'a' }]),
    'A planilha não é',
  ],
  ['no spreadsheet', 'users', async () => Buffer.from('x'), 'Não foi possível ler'],
])('a file that holds %s fails as a whole', async (_, type, make, message) => {
  const sandbox = createSandbox({ now: NOW });
  const marina = importer(sandbox);
  await marina.upload(type, await make(marina));
  sandbox.clock.advance(60_000);
  // The error concerns the whole file, so it is in the payload itself and not in the details of a
  // row.
  const [job] = await marina.queue('&jobStatus=failed');
  expect(job.payload.error).toContain(message);
});

test('a waiting import can be aborted by its owner alone', async () => {
  const sandbox = createSandbox({ now: NOW });
  const marina = importer(sandbox);
  await marina.upload('groups', await marina.fill('group', [{ Nome: 'Loja da Serra' }]));
  const [job] = await marina.queue();
  const path = `/sls/misc/aurora/import/job/${job.id}`;
  // Ana's refused request must leave the job waiting, as the owner can still abort it afterwards.
  expect((await importer(sandbox, 'ana').send('DELETE', path)).status).toBe(403);
  expect((await marina.send('DELETE', path)).status).toBe(204);
  // Moves past the time at which the job would have run, to show that it stays aborted and saves
  // nothing.
  sandbox.clock.advance(60_000);
  expect((await marina.queue())[0].jobStatus).toBe('aborted');
  expect(sandbox.world.instances[0]!.groups.some(({ name }) => name === 'Loja da Serra')).toBe(false);
});

test('an import needs the same rights as the editor of its records', async () => {
  const sandbox = createSandbox({ now: NOW });
  const [aurora] = sandbox.world.instances;
  const marina = aurora!.accounts.find(
    ({ user_id }) => user_id === sandbox.signIn('aurora', 'marina').user_id,
  )!;
  const own = importer(sandbox);
  // Filled in before the rights change, so that fetching the template does not depend on the
  // reduced profile.
  const sheet = await own.fill('group', [{ Nome: 'Loja da Serra' }]);
  // A copy, so that the profile it is based on keeps its own permissions.
  const profile = structuredClone(aurora!.admin_profiles[0]!);
  aurora!.admin_profiles.push({
    ...profile,
    profile_id: 999,
    permissions: [{ permission_id: 'ImportData' }],
  });
  // Replaces all profiles of the account, which leaves the right to import but not the right to
  // edit groups. The upload is therefore accepted, and the refusal appears on the row.
  marina.admin_profile_ids = [999];
  await own.upload('groups', sheet);
  sandbox.clock.advance(60_000);
  expect((await own.queue())[0].payload.details[0].messages).toEqual([
    'Você não tem permissão para esta ação.',
  ]);
});

test('an upload address is valid for its type of import and for an hour', async () => {
  const sandbox = createSandbox({ now: NOW });
  const { uploadAddress, put } = importer(sandbox);
  const address = await uploadAddress('groups');
  // Changing the type within the address must make it invalid, or an address for groups could
  // import people.
  expect((await put(address.replace('type=groups', 'type=users'), Buffer.from('x'))).status).toBe(403);
  // The address is unchanged this time, so its age alone causes the refusal. After exactly one
  // hour it has already expired.
  sandbox.clock.advance(60 * 60_000);
  expect((await put(address, Buffer.from('x'))).status).toBe(403);
  // Neither refused upload may leave a job behind.
  expect(sandbox.world.jobs).toEqual([]);
});
