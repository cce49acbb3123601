/*
 * Signs people in, hands their access token to the client and signs them out. A sign-in checks the
 * client application, then the company, then the person, and opens a session through `admit`. If a
 * second factor is due, the session starts blocked and the answer leaves out the access token; the
 * client fetches it by session key once the code is confirmed. Each failed check ends the request
 * by throwing.
 */
import type { Family, VisitorCall } from '../kit/family';
import { nothingFound, refuse, refuseAccount } from '../kit/refusal';
import { type Instance, sameInstance } from '../world/instance';
import { accountOf } from '../world/people';
import { closeSession, findSessionByKey, openSession } from '../world/sessions';
import type { World } from '../world/world';
import { identify, type TokenRequest } from './grants';
import { registerNewcomer } from './newcomers';
import { sendSecondFactorCode } from './secondFactor';

function findInstance({ instances }: World, request: TokenRequest): Instance {
  const instance = instances.find(({ customer_id }) => sameInstance(customer_id, request.customer_id));
  if (!instance) throw refuseAccount(`A instância informada (${request.customer_id}) não existe`);
  if (!instance.is_active) throw refuseAccount('A instância está inativa.', 'internal_error');
  return instance;
}

/** Finds the client: the browser application, or an active one that the company has registered. */
function knownClient({ browser_client, instances }: World, { customer_id, ...asked }: TokenRequest): string {
  // For an unknown company `own` is undefined, and only the browser client remains to compare
  // with.
  const own = instances.find((one) => sameInstance(one.customer_id, customer_id))?.connections?.apiClients;
  // Course packages, which have `gives`, are left out, so their tokens don't work as client
  // secrets here. They sign in through scormPackages.ts.
  const clients = [
    browser_client,
    ...(own ?? [])
      .filter(({ active, gives }) => active && !gives)
      .map((client) => ({ client_id: client.client_application_id, client_secret: client.secret })),
  ];
  // The first test matters when a client has no secret: a request without one would otherwise
  // match, since undefined equals undefined.
  const isIt = ({ client_id, client_secret }: (typeof clients)[number]) =>
    client_secret && client_id === asked.client_id && client_secret === asked.client_secret;
  const found = clients.find(isIt);
  if (!found) throw refuseAccount('Aplicação cliente desconhecida.', 'invalid_client');
  return found.client_id;
}

/**
 * `is_blocked` and `now` are missing on purpose: `admit` works them out, so callers can't choose
 * them.
 */
type Admitted = Pick<
  Parameters<typeof openSession>[1],
  'instance' | 'person' | 'client_id' | 'device' | 'is_vouched'
>;

/**
 * Opens a session for a person whose identity is proven. If the person needs a second factor, the session
 * stays blocked until the code is confirmed.
 */
export function admit({ world, clock }: Pick<VisitorCall, 'world' | 'clock'>, admitted: Admitted) {
  const { instance, person, client_id, device, is_vouched } = admitted;
  // A vouched person skips the second factor even if the account asks for it. When `is_vouched` is
  // absent, the account decides.
  const is_blocked = !is_vouched && accountOf(instance, person).needs_second_factor;
  const now = clock.now();
  const { key, access_token, user_id } = openSession(world, { ...admitted, is_blocked, now });
  // The code goes out after the session exists, because confirming it requires that session's key,
  // client and device.
  if (is_blocked) sendSecondFactorCode(world, instance, person, now);
  const { login, email } = person;
  // Spreading `false` adds nothing, so `access_token` is missing from the answer of a blocked
  // session instead of being undefined.
  return { key, is_blocked, user_id, client_id, device, login, email, ...(!is_blocked && { access_token }) };
}

function signIn({ world, clock, body }: VisitorCall) {
  const request = body<TokenRequest>();
  const client_id = knownClient(world, request);
  const instance = findInstance(world, request);
  // Runs before `identify`, so that a person registered by this very request can be identified in
  // it.
  registerNewcomer(world, instance, request, clock.now());
  const person = identify(request, instance);

  const { device = 'computer' } = request;
  // With this grant the session isn't held back for a code, whatever the account says.
  const is_vouched = request.grant_type === 'custom_sso';
  return admit({ world, clock }, { instance, person, client_id, device, is_vouched });
}

export const signInRequests: Family = {
  visitors: {
    'POST /api/auth': signIn,

    'GET /api/login/:key': ({ world, clock, param }) => {
      // The key alone gives access to the token, so this check is what holds the token back until
      // the second step. A blocked session gives 403 and a key without a session gives "not
      // found", so the client can tell them apart.
      const session = findSessionByKey(world, param('key'), clock.now());
      if (!session) throw nothingFound();
      if (session.is_blocked) throw refuse(403, 'Falta confirmar a segunda etapa da autenticação.');
      const { access_token, customer_id, user_id, client_id, device } = session;
      return { result: { access_token, customer_id, user_id, client_id, device } };
    },

    'DELETE /api/logout/:key': ({ world, param }) => {
      if (!closeSession(world, param('key'))) throw nothingFound();
    },
  },
};
