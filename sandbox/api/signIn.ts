import type { Family, VisitorCall } from '../kit/family';
import { nothingFound, refuse, refuseAccount } from '../kit/refusal';
import { type Instance, sameInstance } from '../world/instance';
import { type Account, accountOf, findByLogin, type Person } from '../world/people';
import { closeSession, findSessionByKey, openSession } from '../world/sessions';
import type { World } from '../world/world';
import { sendSecondFactorCode } from './secondFactor';

/** The browser application as the service knows it; `config.json` hands both on. */
export const BROWSER_CLIENT = { id: 'orvane-web', secret: '5a6f1c0e9b7d4c3f8e2a1b0c9d8e7f60' };

interface TokenRequest {
  grant_type: string;
  client_id: string;
  client_secret: string;
  customer_id: string;
  username?: string;
  password?: string;
  device?: string;
}

const WRONG_CREDENTIALS = 'Usuário ou senha inválidos.';

/** The person's id stands in the text, where the sign-in form takes it from. */
const mustChange = ({ user_id }: Account, reason: string, error: string) =>
  refuseAccount(`${reason} [code: ${user_id}]`, error);

function checkPassword(account: Account, password: string) {
  if (password === account.temporary_password) {
    throw mustChange(account, 'Esta senha é provisória.', 'password_is_expired');
  }
  if (password !== account.password) throw refuseAccount(WRONG_CREDENTIALS);
  if (account.must_change_password) {
    throw mustChange(account, 'Defina uma nova senha.', 'change_password_on_first_access');
  }
  if (account.is_password_expired) throw mustChange(account, 'Sua senha expirou.', 'password_is_expired');
}

function checkDirectoryPassword(instance: Instance, account: Account, password: string) {
  const hasDirectory = instance.platforms.some(({ platform_id }) => platform_id === 'active_directory');
  if (!hasDirectory || password !== (account.directory_password ?? account.password)) {
    throw refuseAccount(WRONG_CREDENTIALS);
  }
}

/** Who signs in, once their proof is checked. */
function identify({ grant_type, username = '', password }: TokenRequest, instance: Instance): Person {
  const person = findByLogin(instance, username);
  if (!person || !password) throw refuseAccount(WRONG_CREDENTIALS);
  const account = accountOf(instance, person);
  if (grant_type === 'password') checkPassword(account, password);
  else if (grant_type === 'ad_sso') checkDirectoryPassword(instance, account, password);
  else throw refuseAccount(`O tipo de autenticação ${grant_type} não é atendido.`, 'unsupported_grant_type');
  if (!person.status || person.blocked) throw refuseAccount('Seu usuário está bloqueado ou inativo.');
  return person;
}

function findInstance({ instances }: World, request: TokenRequest): Instance {
  const instance = instances.find(({ customer_id }) => sameInstance(customer_id, request.customer_id));
  if (!instance) throw refuseAccount(`A instância informada (${request.customer_id}) não existe`);
  if (!instance.is_active) throw refuseAccount('A instância está inativa.', 'internal_error');
  return instance;
}

function signIn({ world, clock, body }: VisitorCall) {
  const request = body<TokenRequest>();
  if (request.client_id !== BROWSER_CLIENT.id || request.client_secret !== BROWSER_CLIENT.secret) {
    throw refuseAccount('Aplicação cliente desconhecida.', 'invalid_client');
  }
  const instance = findInstance(world, request);
  const person = identify(request, instance);
  const account = accountOf(instance, person);

  const { client_id, device = 'computer' } = request;
  const is_blocked = account.needs_second_factor;
  const session = openSession(world, { instance, person, client_id, device, is_blocked, now: clock.now() });
  if (is_blocked) sendSecondFactorCode(world, instance, person, clock.now());

  const { key, access_token, user_id } = session;
  return {
    key,
    is_blocked,
    user_id,
    client_id,
    device,
    email: person.email,
    ...(!is_blocked && { access_token }),
  };
}

/** From a password to a key, from the key to a session, and out again. */
export const signInRequests: Family = {
  visitors: {
    'POST /api/auth': signIn,

    'GET /api/login/:key': ({ world, clock, param }) => {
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
