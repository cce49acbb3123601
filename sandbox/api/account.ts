/*
 * Answers requests about a person's own account and lets administrators enter as somebody else.
 * Handlers under `visitors` also run for people who aren't signed in, so they decide themselves
 * whom to serve, by the old password, the signed-in person or a sign-in that waits for its second
 * factor. They make their checks first and throw a refusal, so a refused request changes nothing.
 * A forgotten password leads to a temporary one, which `changePassword` then accepts as the old
 * password.
 */
import { randomInt } from 'node:crypto';
import type { Family, VisitorCall } from '../kit/family';
import { nothingFound, refuse, refuseAccount } from '../kit/refusal';
import { changeData, sendAutomatic } from '../world/messages';
import { setPassword } from '../world/passwords';
import {
  accountOf,
  findByLogin,
  findPerson,
  identifierOf,
  mayAdminister,
  presentPeople,
} from '../world/people';
import { reachOf } from '../world/reach';
import { permissionsOf } from '../world/rights';
import { blockedSessions, checkAccess, closeVouchedSessions } from '../world/sessions';

interface PasswordChange {
  login?: string;
  old_password?: string;
  new_password?: string;
  confirm_password?: string;
}

interface EmailChange {
  login?: string;
  email?: string;
  confirm_email?: string;
}

/**
 * Open to visitors, because people must replace an expired password before they can sign in. The old password
 * proves who they are.
 */
function changePassword({ instance, param, body }: VisitorCall) {
  const { login = '', old_password, new_password = '', confirm_password } = body<PasswordChange>();
  const person = findByLogin(instance, login);
  const account = person && accountOf(instance, person);
  // Either the regular or the temporary password will do. The check for an empty value matters
  // because `includes` would otherwise match a missing password with a missing temporary one.
  const isKnown = old_password && [account?.password, account?.temporary_password].includes(old_password);
  // The login and the id in the path must mean the same account. An unknown login, a different id
  // and a wrong password all get the same answer.
  if (!account || String(account.user_id) !== param('userId') || !isKnown) {
    throw refuseAccount('A senha atual não confere.');
  }
  if (new_password !== confirm_password) throw refuseAccount('A confirmação não é igual à nova senha.');
  setPassword(instance, account, new_password);
  return { result: { changed: true } };
}

/**
 * Signed-in people can change their own e-mail address. During a sign-in, people without an e-mail address
 * may add one to receive the second factor's code.
 */
function changeEmail({ world, clock, instance, person: asking, param, body }: VisitorCall) {
  const { login = '', email = '', confirm_email } = body<EmailChange>();
  const person = findPerson(instance, param('userId'));
  // A blocked session means that the person has entered the password but not yet passed the second
  // factor.
  const isWaiting = blockedSessions(world, instance, person.user_id, clock.now()).length > 0;
  // Somebody who isn't signed in as this person gets through only while a sign-in waits and no
  // address is stored, so an existing address can't be replaced this way.
  if (asking !== person && !(isWaiting && !person.email)) throw refuse(403, 'Entre para trocar o e-mail.');
  // The login must belong to the person in the path, even if that person is signed in.
  if (findByLogin(instance, login) !== person) throw refuseAccount('O login não confere.');
  if (!/^\S+@\S+\.\S+$/.test(email)) throw refuseAccount('Informe um e-mail válido.');
  if (email !== confirm_email) throw refuseAccount('Os e-mails informados não são iguais.');
  // The change has to happen inside the callback, so that `changeData` runs around it. A new
  // address loses the confirmation that the old one had.
  changeData({ world, instance, now: clock.now() }, person, () => {
    person.email = email;
    person.is_email_confirmed = false;
  });
  return { result: { email } };
}

function forgetPassword({ world, clock, instance, query }: VisitorCall) {
  const email = query.get('email')?.trim().toLowerCase();
  // If the request has no address, `email` is undefined and equals that of a person without one.
  // The check for `!email` on the next line is what stops that match.
  const person = presentPeople(instance).find((candidate) => candidate.email?.toLowerCase() === email);
  if (!email || !person) throw refuseAccount('E-mail não encontrado.');
  // Comes before the new password is made, so that a refusal here leaves the account as it was.
  checkAccess(instance, person);
  const account = accountOf(instance, person);
  // The upper bound is exclusive, so the number has six digits, from 100000 to 999999. The regular
  // password isn't touched and remains valid for `changePassword`.
  account.temporary_password = `Troca-${randomInt(100_000, 1_000_000)}`;
  const moment = { world, instance, now: clock.now() };
  sendAutomatic(moment, 'reset_password', person, { '[SENHA]': account.temporary_password });
  return { result: { sent: true } };
}

/** Visitors may only look up their own account, between entering the password and the second factor. */
function findUserByLogin({ world, clock, instance, person: asking, param }: VisitorCall) {
  const person = findByLogin(instance, param('login'));
  const isWaiting = person && blockedSessions(world, instance, person.user_id, clock.now()).length > 0;
  // Has to come before the check for an unknown login: visitors then get the same refusal whether
  // the login is unknown or merely has no sign-in waiting. Only signed-in people learn that nobody
  // was found.
  if (!asking && !isWaiting) throw refuse(403, 'Confira o login: nenhuma entrada espera por ele.');
  if (!person) throw nothingFound();
  // Picks the fields one by one, so that new fields of a person don't reach the response by
  // themselves.
  const { user_id, name, email, login, profile_adm_id } = person;
  return { result: { user_id, name, email, login, profile_adm_id } };
}

/**
 * Keys consist of the method and the path, and handlers read the parts that begin with a colon
 * through `param`.
 */
export const accountRequests: Family = {
  visitors: {
    'GET /app/login/SpyAccess/SignOut.ashx': ({ world, instance, query }) => {
      closeVouchedSessions(world, instance, query.get('userId') ?? '');
    },
    'GET /api/:customerId/users/forgetMyPassword': forgetPassword,
    'GET /api/:customerId/users/findByLogin/:login': findUserByLogin,
    'PUT /api/:customerId/users/:userId/changePassword': changePassword,
    'PUT /api/:customerId/users/:userId/changeEmail': changeEmail,
  },

  editors: {
    'user/all': {
      'GET /api/:customerId/users/:userId/clientApplications/:clientApplicationId/identifiers': ({
        instance,
        person: asking,
        param,
      }) => {
        const person = findPerson(instance, param('userId'));
        const own = permissionsOf(instance, asking);
        if (!mayAdminister(instance, asking, person)) {
          throw refuse(403, 'Você não tem permissão para acessar como um administrador.');
        }
        // Entering as another person gives that person's permissions, so administrators must have all of
        // them.
        if (permissionsOf(instance, person).some((permission) => !own.includes(permission))) {
          throw refuse(403, 'Você não pode acessar como alguém que tem mais permissões.');
        }
        // `reachOf` returns a function that tells whether a person's administration covers the
        // given groups.
        const [theirs, ownReach] = [reachOf(instance, person), reachOf(instance, asking)];
        // One group outside the asking person's reach is enough to refuse: if the other person
        // administers groups 1 and 2 and the asking person only 1, group 2 decides.
        if (instance.groups.some((group) => theirs([group]) && !ownReach([group]))) {
          throw refuse(403, 'Você não pode acessar como alguém que administra outros grupos.');
        }
        // Reached only after the checks of administration, permissions and groups have passed,
        // because the identifier is what lets the asking person enter as the other.
        return { result: { identifier: identifierOf(instance, person) } };
      },
    },
  },
};
