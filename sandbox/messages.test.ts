// @vitest-environment node
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';

// Covers three things in one sandbox: the text of the welcome mail, the switch that turns it off,
// and the recipients of a question on the board. The list of mails is never emptied here, so later
// checks have to allow for earlier mails.
test('automatic e-mails have the administrators’ texts, and aren’t sent if they are switched off', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('aurora', 'marina');
  const send = (method: string, path: string, body: object) =>
    client.send(method, `/api/aurora/${path}`, body, access_token);
  const [company] = sandbox.world.instances;
  const welcome = company!.messages.find(({ content }) => content.email_type_id === 'welcome_mail')!;
  // Sends the complete content with the change laid over it, as it stands at the time of the call.
  const put = (change: object) =>
    send('PUT', `notificationMiddleware/${welcome.message_id}`, { email: { ...welcome.content, ...change } });
  // The name contains markup on purpose, to show that it is escaped when it replaces [NOME] in the
  // message.
  const newPerson = (login: string) =>
    send('POST', 'users/one', {
      login,
      name: '<i>Noemi</i>',
      email: `${login}@aurora.example`,
      status: true,
    });

  const message = '<p>[NOME], o café está pronto.</p>';
  await put({ languages: [{ language_id: 'pt-BR', title: 'Oi, [LOGIN]', message }] });
  // Saving an automatic message must not send anything.
  expect(sandbox.world.mails).toEqual([]);
  await newPerson('noemi');
  expect(sandbox.world.mails).toMatchObject([
    {
      to: 'noemi@aurora.example',
      subject: 'Oi, noemi',
      text: '<p>&lt;i&gt;Noemi&lt;/i&gt;, o café está pronto.</p>',
    },
  ]);
  await put({ enable_sending: false });
  await newPerson('noel');
  // The one mail is still Noemi's, so Noel got none.
  expect(sandbox.world.mails).toHaveLength(1);

  const [type] = company!.board.types;
  const [subject] = company!.board.subjects;
  // The type names two addresses, separated by a semicolon, and the subject repeats one of them.
  // Three entries must lead to two mails, one for each address.
  type!.emails = 'torra@aurora.example;balcao@aurora.example';
  subject!.emails = 'balcao@aurora.example';
  const { wiki_type_id: type_id } = type!;
  const { wiki_subject_id: subject_id } = subject!;
  await send('POST', 'wikis/questions', { question: 'Qual moagem?', type_id, subject_id });
  // Picks the mails by the text of the question, because the welcome mail is still in the list.
  const answerers = sandbox.world.mails.filter(({ text }) => text.includes('Qual moagem?'));
  expect(answerers.map(({ to }) => to).sort()).toEqual(['balcao@aurora.example', 'torra@aurora.example']);
});

test('people whose sign-up is approved are welcomed once, and get the training of their groups', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const [company] = sandbox.world.instances;
  const [environment] = company!.environments;
  const form = { login: 'noemi', name: 'Noemi', password: 'Grao#2026', email: 'noemi@aurora.example' };
  // Signs up with the groups of the environment, so that approval can make the person a member
  // there.
  const signUp = { ...form, groups: environment!.group_ids };
  // Sent without a token, as by somebody who isn't signed in yet.
  const { user_id } = (await client.send('POST', '/api/aurora/users/one', signUp)).body;
  // Both helpers read the world anew at each call, so the same pair can be compared before and
  // after the approval.
  const told = () => sandbox.world.mails.filter(({ to }) => to === form.email).map(({ subject }) => subject);
  const isMember = () => environment!.members.some((member) => member.user_id === user_id);
  expect([told(), isMember()]).toEqual([[], false]);

  const { access_token } = sandbox.signIn('aurora', 'marina');
  // Approves, blocks and approves again, one request after the other. The second approval must not
  // bring a second welcome.
  for (const status of [true, false, true])
    await client.send('PUT', `/api/aurora/users/one/${user_id}`, { status }, access_token);
  expect([told(), isMember()]).toEqual([['Boas-vindas à Café Aurora'], true]);
});

test('people are told once that they are exempted from a module, and not about a period of their own', async () => {
  const sandbox = createSandbox();
  const { access_token } = sandbox.signIn('aurora', 'marina');
  // The same date serves as start and end; null stands for an exemption without a period.
  const spare = (round_id: number, date: string | null) => {
    const exemption = { user_id: 101, round_id, start_date: date, end_date: date, delete: false };
    const path = '/api/aurora/users/userDismissalV2';
    return createClient(sandbox).send('POST', path, [exemption], access_token);
  };
  // This exemption has a period, so it must not lead to a mail.
  await spare(2010101, '2030-01-01 08:00:00.000');
  await spare(2010102, null);
  // Repeats the request before it unchanged. The single subject expected below shows that only the
  // first of the two sent a mail.
  await spare(2010102, null);
  expect(sandbox.world.mails.map(({ subject }) => subject)).toEqual(['Dispensa de Terroir da Mantiqueira']);
});

test('an administrator of some groups can write only to these', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('aurora', 'lia');
  const [company] = sandbox.world.instances;
  const shops = company!.admin_profiles.find(({ name }) => name === 'Pessoas das cafeterias')!;
  shops.permissions.push({ permission_id: 'NotificationManagement' });
  // Taken before the request and read after it: the check relies on the recipients being set on
  // this same message.
  const draft = company!.messages.find(({ message_id }) => message_id === 101)!;
  const email = { ...draft.content, enable_sending: true };
  await client.send('PUT', '/api/aurora/notificationMiddleware/101', { email }, access_token);
  const reached = company!.people.filter(({ user_id }) =>
    draft.recipients.some((one) => one.user_id === user_id),
  );
  // Needed because every() is true for an empty list: without this line the test would also pass
  // if nobody were reached.
  expect(reached.length).toBeGreaterThan(1);
  // The administrator may be among the recipients whatever her groups are; the others must belong
  // to group 12.
  const isOfShops = ({ login, groups }: (typeof reached)[number]) =>
    login === 'lia' || groups.some(({ group_id }) => group_id === 12);
  expect(reached.every(isOfShops)).toBe(true);
});

const DAVI = '/api/aurora/users/one/103';
const QUIZ = 2010105;

/** Actions of people, and the e-mails that follow them. */
const EVENTS: [who: string, request: string, body: object, mails: string[]][] = [
  ['marina', `PUT ${DAVI}`, { name: 'Davi M.' }, ['davi: Seus dados mudaram']],
  ['marina', `PUT ${DAVI}`, { name: 'Davi M.', document: '', gender: 'M' }, []],
  ['marina', `PUT ${DAVI}`, { profile_adm_id: 1 }, ['davi: Ajude a cuidar da Café Aurora']],
  ['marina', `PUT ${DAVI}`, { profile_adm_id: 1 }, []],
  ['marina', `PUT ${DAVI}`, { name: 'Davi', status: false }, []],
  [
    'ana',
    'POST /api/aurora/blog/posts/71/comments',
    { comment: 'Que aroma!' },
    ['helena', 'marina', 'otavio'].map((login) => `${login}: Novo comentário no blog`),
  ],
  [
    'ana',
    'POST /api/aurora/commentActivity',
    { round_id: QUIZ, activity_id: 31001, comment: 'Boa!' },
    ['helena', 'marina'].map((login) => `${login}: Novo comentário em uma atividade`),
  ],
  ['marina', 'PUT /api/aurora/wikis/answers/1', { answer: 'Sim.' }, ['silvia: Sua pergunta foi respondida']],
  ['marina', 'PUT /api/aurora/wikis/answers/1', { answer: 'Não.' }, []],
  [
    '',
    'POST /api/aurora/users/one',
    { name: 'Nina Luz', login: 'nina', password: 'Grao#2026', groups: [12] },
    ['helena', 'lia', 'marina', 'paulo'].map((login) => `${login}: Cadastro à espera de aprovação`),
  ],
];

// The events share one sandbox and run in order, so each builds on those before it. The second
// one, for example, sends the name that the first has already set and therefore expects no mail.
// Moving or removing an entry can change what the later ones should send.
test('an automatic e-mail goes to the people whom an event concerns, once the event has happened', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const { people, board } = sandbox.world.instances[0]!;
  // Makes the question unanswered, so that the first answer in the list leads to a mail and the
  // changed answer after it doesn't.
  board.questions[0]!.answer = null;
  const loginOf = (address: string) => people.find(({ email }) => email === address)?.login;
  for (const [who, request, body, mails] of EVENTS) {
    // Emptied before each event, so that only its own mails are compared.
    sandbox.world.mails = [];
    const [method = '', path = ''] = request.split(' ');
    // An empty name sends the request without a token, as for the sign-up.
    await client.send(method, path, body, who ? sandbox.signIn('aurora', who).access_token : undefined);
    const sent = sandbox.world.mails.map(({ to, subject }) => `${loginOf(to)}: ${subject}`);
    // The request stands on both sides so that a failure names the event. Mails are sorted before
    // the comparison, so the expected ones have to be listed in alphabetical order.
    expect([request, sent.sort()]).toEqual([request, mails]);
  }
});
