/*
 * Lets other learning systems open the platform through a course package. Creating a package
 * stores an API client whose `gives` field holds the groups and tracks to hand out, and returns
 * the client's secret as the token. A learner's sign-in sends that token back, and the client it
 * matches decides what the learner receives before a session opens. Both halves share
 * `connections.apiClients`, where a client without `gives` is not a package.
 */
import { randomBytes } from 'node:crypto';
import type { Call, Family, VisitorCall } from '../kit/family';
import { refuse } from '../kit/refusal';
import { connectionsOf } from '../world/connections';
import { givenNameFirst } from '../world/newPerson';
import { personFromOutside } from '../world/outsiders';
import { accountOf } from '../world/people';
import { reachOf } from '../world/reach';
import { giveByPackage, type PackageGifts } from '../world/scormPackages';
import { openSession } from '../world/sessions';

/**
 * Creates a course package with a new token. Clients that got no response repeat the request with the same
 * id, and the new token then replaces the lost one.
 */
function makePackage({ instance, person, param, body }: Call) {
  const { name, group_ids, tracks } = body<PackageGifts & { name: string }>();
  if (!tracks?.length) throw refuse(400, 'Escolha ao menos uma trilha.');
  // Holding the right isn't enough: the person must also reach each group that the package would
  // hand out. The test runs before anything is stored.
  const reaches = reachOf(instance, person, 'integrate/scorm');
  if (!group_ids.every((group_id) => reaches([{ group_id }])))
    throw refuse(403, 'Você não administra todos estes grupos.');

  const client_application_id = param('clientId');
  const connections = connectionsOf(instance);
  // Leaves out an earlier package with the same id, which the new one replaces. An ordinary client
  // with that id stays in the list and leads to the 409 below, so a package can't overwrite it.
  const others = (connections.apiClients ?? []).filter(
    (client) => client.client_application_id !== client_application_id || !client.gives,
  );
  if (others.some((client) => client.client_application_id === client_application_id))
    throw refuse(409, 'Este Client ID já existe.');
  const secret = randomBytes(24).toString('hex');
  const gives = { group_ids, tracks };
  connections.apiClients = [...others, { client_application_id, name, active: true, secret, gives }];
  return { result: { token: secret } };
}

/**
 * Signs in a learner of another system. Administrators and people with a second factor must use their
 * password.
 */
function signInLearner({ world, instance, clock, body }: VisitorCall) {
  const { token, student_id = '', student_name = '' } = body<Record<string, string | undefined>>();
  // Ordinary clients have secrets too, so without the test of `gives` their secrets would also
  // work as package tokens.
  const client = instance.connections?.apiClients?.find(
    ({ active, gives, secret }) => active && gives && secret === token,
  );
  if (!client?.gives) throw refuse(403, 'Este pacote não dá mais acesso à plataforma.');
  const login = student_id.trim();
  if (!login) throw refuse(400, 'Falta o login do usuário.');

  const now = clock.now();
  const name = givenNameFirst(student_name) || login;
  const person = personFromOutside(world, instance, { login, name }, now);
  // These checks must come before `giveByPackage`, so that a refused person gets nothing from the
  // package. They also allow `is_blocked: false` below, because nobody who needs a second factor
  // gets that far.
  if (person.profile_adm_id === 1 || accountOf(instance, person).needs_second_factor)
    throw refuse(403, 'Entre com seu login e senha.');
  if (!person.status || person.blocked) throw refuse(403, 'Seu usuário está bloqueado ou inativo.');
  giveByPackage(instance, person, client.gives, now);
  const { client_application_id: client_id } = client;
  const { key } = openSession(world, {
    ...{ instance, person, client_id, device: 'computer', is_blocked: false, now },
  });
  return { key };
}

/** Course packages that open the platform from other learning systems. */
export const scormPackages: Family = {
  visitors: { 'POST /api/:customerId/integrations/scorm/signIn': signInLearner },
  editors: {
    'integrate/scorm': { 'PUT /api/:customerId/integrations/scorm/:clientId': makePackage },
  },
};
