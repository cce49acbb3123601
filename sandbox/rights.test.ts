// @vitest-environment node
import { beforeEach, expect, test } from 'vitest';
import type { EditorCommand } from '~/data/editorCommands';
import type { PermissionId } from '~/data/permissionEditorCommands';
import { mayOpen } from '~/data/screenRights';
import { createSandbox, type Sandbox } from './createSandbox';
import { GROUP_PROFILES } from './seed/aurora/rights';
import { createClient } from './testClient';
import { accountOf, findByLogin } from './world/people';
import { ALL_PERMISSIONS, ALL_RIGHTS, allow, type Right } from './world/permissions';
import { changeSetting, settingsOf } from './world/settings';

/**
 * Replaced before each test, because the tests change the world directly and would otherwise
 * influence each other.
 */
let sandbox: Sandbox;
beforeEach(() => {
  // The fixed moment keeps results that depend on the date from changing with the day on which the
  // tests run.
  sandbox = createSandbox({ now: new Date('2026-03-02T12:00:00Z') });
});

/**
 * A function rather than a constant, since each test has another sandbox. It returns the live
 * company: changes to it affect later requests, and changes by requests are visible in it.
 */
const aurora = () => sandbox.world.instances[0]!;

/**
 * Signs a person in once and returns a function that sends requests with that token. Rights which
 * change afterwards are therefore tested against a session that already exists. The body is left
 * out for GET, which can't have one.
 */
function as(login: string) {
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('aurora', login);
  return (method: string, path: string, body?: unknown) =>
    client.send(method, `/api/aurora${path}`, method === 'GET' ? undefined : body, access_token);
}
type Ask = ReturnType<typeof as>;

/**
 * Finds the distinct groups of all people whom the user list shows to this administrator. The
 * groups come from the world and not from the answer, so a person with several groups adds each of
 * them, including groups which the administrator doesn't manage.
 */
const groupsFound = async (ask: Ask) => {
  const { body } = await ask('GET', '/users?take=999');
  const logins = body.results.map(({ login }: { login: string }) => login);
  const groups = aurora()
    .people.filter(({ login }) => logins.includes(login))
    .flatMap((person) => person.groups.map(({ group_id }) => group_id));
  // Without a compare function, sort compares numbers as text. That gives the right order here
  // because all group ids have two digits.
  return [...new Set(groups)].sort();
};

const ANA = 101; // works in a shop
const DAVI = 103; // works in the roastery
const [ROASTERY, SHOPS] = [11, 12];

test('administrators of some groups find their own people, and can’t reach others by any request', async () => {
  const lia = as('lia');
  // Group 10, the company, is included because Lia belongs to it.
  expect(await groupsFound(lia)).toEqual([10, SHOPS]);
  expect(await groupsFound(as('vitor'))).toEqual([ROASTERY]);
  const { body } = await lia('GET', '/groups');
  expect(body.results).toMatchObject([{ group_id: SHOPS }]);

  // A deep copy is necessary: aurora() returns the live object, and comparing that with itself
  // would never show a change.
  const before = structuredClone(aurora());
  // Besides direct requests for Davi and his group, the list has mixed ones, where a permitted id
  // stands next to a forbidden one, and ones that would move Ana out of Lia's reach or create
  // something outside it.
  const refused: [method: string, path: string, body?: unknown][] = [
    ['GET', `/users/${DAVI}`],
    ['PUT', `/users/one/${DAVI}`, { name: 'Outro', password: 'Outra#2026' }],
    ['PUT', `/users/${DAVI}/groups`, [{ group_id: SHOPS }]],
    ['PUT', `/users/${DAVI}/tracks`, []],
    ['PUT', `/users/putInTrash?userIds=${ANA},${DAVI},`],
    ['GET', `/users/${DAVI}/clientApplications/orvane/identifiers`],
    ['PUT', `/users/${ANA}/groups`, [{ group_id: SHOPS }, { group_id: ROASTERY }]],
    ['PUT', `/users/one/${ANA}`, { groups: [] }],
    ['POST', '/users/one', { name: 'Bia', login: 'bia', password: 'Grao#2026', groups: [ROASTERY] }],
    ['PUT', `/groups/${ROASTERY}`, { name: 'Outro', parent_group_id: 10 }],
    ['POST', '/groups/new', { name: 'Novo', parent_group_id: null }],
    ['DELETE', `/groups/deleteGroups?groupIds=${ROASTERY},`],
    [
      'POST',
      '/registerKeys/',
      { competitions: [{ competition_id: 203, groups: [{ group_id: ROASTERY }], tracks: [{}] }] },
    ],
  ];
  for (const [method, path, sent] of refused) {
    // The path is on both sides only so that a failure shows which request was answered wrongly.
    expect([path, (await lia(method, path, sent)).status]).toEqual([path, expect.toBeOneOf([400, 403])]);
  }
  // A refused request must not be carried out in part. The request with both Ana and Davi, for
  // example, may not put Ana in the bin before it fails on Davi.
  expect(aurora()).toEqual(before);
  // The counterpart to the refusals: Lia can still edit Ana, so the requests above don't fail
  // merely because Lia can't edit anybody.
  expect((await lia('PUT', `/users/one/${ANA}`, { name: 'Ana R.' })).status).toBe(204);
});

test('administrators of some groups moderate what their people write to colleagues, and nothing else', async () => {
  // The permission is added to the live profile, so Lia has it without any request to change
  // profiles.
  const profile = aurora().admin_profiles.find(({ profile_id }) => profile_id === GROUP_PROFILES.shops)!;
  profile.permissions.push({ permission_id: 'AcknowledgementManagement' });
  // Two existing messages are rewritten to be in the same round, one from Lia's group and one from
  // outside. The sender is then the difference that decides which of them she finds.
  const [own, other] = aurora().colleague_messages;
  Object.assign(own!, { sender_id: ANA, round_id: 2020401 });
  Object.assign(other!, { sender_id: DAVI, round_id: 2020401 });
  const lia = as('lia');
  const { results } = (await lia('GET', '/rounds/2020401/acknowledgements')).body;
  const found = results.map(({ acknowledgement_id }: { acknowledgement_id: number }) => acknowledgement_id);
  expect(found).toContain(own!.message_id);
  expect(found).not.toContain(other!.message_id);
  const verdict = [{ acknowledgement_id: other!.message_id, status_id: 'disapproved' }];
  // A message of somebody outside her groups is answered as not found, rather than as forbidden.
  expect((await lia('PUT', '/answers/acknowledgements/moderate', verdict)).status).toBe(404);
});

test('only administrators with the right to profiles create and change them', async () => {
  // Contains the very right that is being tested, so accepting it from anybody else would let
  // people grant rights to themselves.
  const everything = { name: 'Tudo', permissions: [{ permission_id: 'PermissionManagement' }] };
  for (const login of ['rita', 'paulo', 'otavio', 'lia', 'ana']) {
    const ask = as(login);
    const answers = await Promise.all([
      ask('POST', '/profiles/', everything),
      ask('PUT', '/profiles/3', everything),
      ask('DELETE', '/profiles/3'),
    ]);
    expect(answers.map(({ status }) => status)).toEqual([403, 403, 403]);
  }
  // Nobody can change the default set of permissions, so that somebody can always grant rights.
  const marina = as('marina');
  expect((await marina('PUT', '/profiles/1', everything)).status).toBe(403);
  expect((await marina('DELETE', '/profiles/1')).status).toBe(403);
});

test('an administrator whose only profile is deleted is a learner at once', async () => {
  // Lia signs in before her profile is deleted. Her old token must lose its rights too, so they
  // can't be fixed at sign-in.
  const lia = as('lia');
  await as('marina')('DELETE', `/profiles/${GROUP_PROFILES.shops}`);
  expect((await lia('GET', '/users')).status).toBe(403);
  expect(findByLogin(aurora(), 'lia')?.profile_adm_id).toBe(0);
  expect(accountOf(aurora(), { user_id: 118 }).admin_profile_ids).toEqual([]);
});

test('custom reports are open to the people chosen for them, and all others to people with the right to reports', async () => {
  const { body } = await as('vitor')('GET', '/reports/legacy');
  const open = body.results.filter(({ permission }: { permission: boolean }) => permission);
  // Ids are positions in the list of report sources, counted from 1. Inserting a report there
  // instead of appending it would change these numbers.
  expect(open.map(({ id }: { id: number }) => id)).toEqual([1, 2, 3, 4, 5, 6, 8]);
});

test('the settings contain a password and administrators’ addresses only for people who need them', async () => {
  const settings = { enable_two_factor_authentication_admins: 'marina@aurora.example' };
  aurora().settings.push(...settingsOf(settings));
  // Tells which of the two settings a person receives, the password first and the addresses
  // second. Only their presence counts, not their values.
  const told = async (ask: Ask) => {
    const { body } = await ask('GET', '/infos/settings');
    const ids = body.results.map(({ setting_id }: { setting_id: string }) => setting_id);
    return [ids.includes('default_password'), ids.includes(Object.keys(settings)[0])];
  };
  // Sends no token, and has the type Ask so that told can treat a visitor like people who are
  // signed in.
  const visitor: Ask = (method, path) => createClient(sandbox).send(method, `/api/aurora${path}`);
  expect(await told(visitor)).toEqual([false, false]);
  expect(await told(as('ana'))).toEqual([false, false]);
  expect(await told(as('rita'))).toEqual([false, true]);
  expect(await told(as('marina'))).toEqual([true, true]);
});

test('only people with the right to the company’s style sheets and script can replace these files', async () => {
  // The last two names differ only in upper and lower case, so the check of the right must not
  // depend on the case.
  const files = ['custom-vyx.css', 'customjs-vyx.txt', 'custom.css', 'Custom.CSS'];
  const upload = async (login: string, filename: string) => {
    const body = new FormData();
    body.set('file', new Blob(['/* new */']), filename);
    body.set('filename', filename);
    const { access_token } = sandbox.signIn('aurora', login);
    // No content type is given, because the request has to create it from the form, together with
    // the boundary between its parts.
    const headers = { authorization: `Bearer ${access_token}` };
    const path = `/api/aurora/filemanager?path=custom&filename=${filename}`;
    return (await sandbox.app.request(path, { method: 'POST', body, headers })).status;
  };
  const of = (login: string) => Promise.all(files.map((name) => upload(login, name)));
  expect(await of('ana')).toEqual([403, 403, 403, 403]);
  expect(await of('paulo')).toEqual([403, 403, 403, 403]);
  expect(await of('marina')).toEqual([201, 201, 201, 201]);
  // Even a learner receives the new script, which shows that the upload replaced the text in use
  // and didn't just store a file.
  const { body } = await as('ana')('GET', '/infos/customJs');
  expect(body).toEqual({ result: { custom_js_text: '/* new */' } });
});

test('the right to the settings covers all settings and nothing else', async () => {
  const permissions = [{ permission_id: 'ConfigurationManagement' as const }];
  // Copies an existing profile and replaces its permissions, so that Rita's rights come from this
  // single permission once the next line has replaced her list of profiles.
  aurora().admin_profiles.push({ ...aurora().admin_profiles[0]!, profile_id: 99, permissions });
  accountOf(aurora(), findByLogin(aurora(), 'rita')!).admin_profile_ids = [99];
  const rita = as('rita');
  const answers = await Promise.all([
    rita('PUT', '/infos/settings/url_title', { enabled: true, value: 'Escola' }),
    rita('PUT', '/infos/instanceColors', aurora().colors),
    rita('POST', '/changeLanguages', [{ languageId: 'pt-BR' }, false, false]),
    rita('PUT', '/privacyPolicy/1', { status: false }),
    rita('GET', '/integrations'),
    rita('PUT', '/allowList', []),
  ]);
  expect(answers.map(({ status }) => status)).toEqual([204, 204, 204, 204, 403, 403]);
});

test('the application offers each screen for the same permissions as the services', () => {
  // Rights that are not permissions themselves. For these the application and the services each
  // have their own rules, which have to agree.
  const screens = ALL_RIGHTS.filter((right) => !(ALL_PERMISSIONS as string[]).includes(right));
  // Builds a table from each screen to the permissions that open it. Each permission is tried
  // alone, so comparing two tables shows for which screen the rules differ.
  const openedBy = (may: (permission: PermissionId, screen: Right) => boolean) =>
    Object.fromEntries(
      screens.map((screen) => [screen, ALL_PERMISSIONS.filter((permission) => may(permission, screen))]),
    );
  expect(openedBy((permission, screen) => mayOpen([permission], screen as EditorCommand))).toEqual(
    openedBy((permission, screen) => allow([permission], screen)),
  );
});

test('the right to environments doesn’t allow deleting results', async () => {
  // The number is kept rather than the list, which changes when attempts are deleted.
  const count = aurora().attempts.length;
  const remove = (login: string) =>
    Promise.all([
      as(login)('DELETE', '/rounds/attempts?roundIds=2010101,'),
      as(login)('DELETE', '/tracks/attempts?trackIds=20101,'),
    ]);
  // The refused requests have to come first, while there is still something to delete. The smaller
  // number at the end proves that these ids do have attempts.
  expect((await remove('otavio')).map(({ status }) => status)).toEqual([403, 403]);
  expect(aurora().attempts).toHaveLength(count);
  expect((await remove('marina')).map(({ status }) => status)).toEqual([204, 204]);
  expect(aurora().attempts.length).toBeLessThan(count);
});

test('administrators can’t take away their own access', async () => {
  const marina = as('marina');
  // Four ways to lose access: the administrator flag, blocking, deactivation and the list of
  // profiles. The text 'false' must count like the boolean.
  const answers = await Promise.all([
    marina('PUT', '/users/one/102', { profile_adm_id: 0 }),
    marina('PUT', '/users/one/102', { blocked: true }),
    marina('PUT', '/users/one/102', { status: 'false' }),
    marina('PUT', '/users/102/adminProfiles', [{ profile_id: 3 }]),
  ]);
  expect(answers.map(({ status }) => status)).toEqual([403, 403, 403, 403]);
  expect(findByLogin(aurora(), 'marina')).toMatchObject({ profile_adm_id: 1, status: true, blocked: false });
  // Written into the world directly, since a request by Marina to change her own profiles is
  // refused. Her only profile is now one that can normally be deleted, so the refusal below is due
  // to her losing her own right.
  accountOf(aurora(), { user_id: 102 }).admin_profile_ids = [GROUP_PROFILES.shops];
  aurora().admin_profiles.find(({ profile_id }) => profile_id === GROUP_PROFILES.shops)!.permissions = [
    { permission_id: 'PermissionManagement' },
  ];
  expect((await marina('DELETE', `/profiles/${GROUP_PROFILES.shops}`)).status).toBe(403);
});

test('the right to open the bin restores people and deletes them for good, within its holder’s groups', async () => {
  const profile = aurora().admin_profiles.find(({ profile_id }) => profile_id === GROUP_PROFILES.shops)!;
  profile.permissions = [{ permission_id: 'PermissionManagement' }];
  const people = [ANA, 104, DAVI].map((user_id) => accountOf(aurora(), { user_id }));
  // Puts all three in the bin without requests, so that the test depends only on restoring and
  // deleting. Each of the two actions is then tried once inside and once outside Lia's groups.
  for (const account of people) account.in_bin = { deleted_by: 'Marina', deleted_date: '2026-03-01' };
  const lia = as('lia');
  const answers = await Promise.all([
    lia('PUT', `/users/restoreUsersFromBin?userIds=${ANA}`),
    lia('DELETE', '/users/deleteUsersPermanently?userIds=104&selfDelete=false'),
    lia('PUT', `/users/restoreUsersFromBin?userIds=${DAVI}`),
    lia('DELETE', `/users/deleteUsersPermanently?userIds=${DAVI}&selfDelete=false`),
  ]);
  expect(answers.map(({ status }) => status)).toEqual([204, 204, 403, 403]);
});

test('people who only edit environments can switch a channel on and off, but not change its address', async () => {
  const path = '/competitions/201/settings/enable_best_practices_channel';
  const other = 'https://elsewhere.example';
  const { settings } = aurora().environments.find(({ record }) => record.competition_id === 201)!;
  // Stores the address that the first request repeats. Sending an unchanged address along with the
  // switch is allowed, while a different one is refused, also when it comes with a new
  // environment.
  changeSetting(settings, 'enable_best_practices_channel', { value: 'https://channel.example' });
  const otavio = as('otavio');
  const answers = await Promise.all([
    otavio('PUT', path, { enabled: true, value: 'https://channel.example' }),
    otavio('PUT', path, { enabled: true, value: other }),
    otavio('POST', '/competitions', { name: 'Novo', enable_blog__value: other }),
    as('marina')('PUT', path, { value: other }),
  ]);
  expect(answers.map(({ status }) => status)).toEqual([204, 403, 403, 204]);
});
