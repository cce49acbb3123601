/*
 * Handles the second login step with an authenticator app: registering the app, checking its
 * codes, and replacing it after a loss. Signing in leaves a blocked session, and most steps for
 * visitors require one as proof that the password was given. createQrCode stores an unconfirmed
 * secret, verifyCode confirms it, and a further check with another authType unblocks the session.
 * Someone who lost the app files a request, and decide clears the old authenticator so that
 * registration can start again.
 */
import type { Call, Family, VisitorCall } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { isTotpCode, newSecret } from '../kit/totp';
import { sameInstance } from '../world/instance';
import { accountOf, findByLogin, findPerson, type Person } from '../world/people';
import { inReach } from '../world/reach';
import { hasRight } from '../world/rights';
import { blockedSessions } from '../world/sessions';
import { nextId } from '../world/world';
import { findWaiting } from './secondFactor';

const isWaiting = ({ world, instance, clock }: VisitorCall, userId: string | number) =>
  blockedSessions(world, instance, userId, clock.now()).length > 0;

/** This request names the company in its body, not in the address. */
function createQrCode({ world, clock, param, body }: VisitorCall) {
  const { customer_id } = body<{ customer_id?: string }>();
  const instance = world.instances.find((candidate) => sameInstance(candidate.customer_id, customer_id));
  const person = instance && findByLogin(instance, param('login'));
  if (!instance || !person) throw nothingFound();
  // The visitor has no full session yet, so a blocked one has to show that the password step was
  // passed before a secret is handed out.
  if (!blockedSessions(world, instance, person.user_id, clock.now()).length) {
    throw refuse(403, 'Entre com sua senha primeiro.');
  }
  const account = accountOf(instance, person);
  // Only a confirmed app stops a new registration. Until then, each call replaces the secret, and
  // codes made from an earlier QR code no longer match.
  if (account.authenticator?.is_confirmed) throw refuse(400, 'Já existe um aplicativo cadastrado.');
  const secret = newSecret();
  account.authenticator = { secret, is_confirmed: false };
  const name = encodeURIComponent(`Orvane:${person.login}`);
  return { result: { binding: { secret, uri: `otpauth://totp/${name}?secret=${secret}&issuer=Orvane` } } };
}

function verifyCode(call: VisitorCall) {
  const { instance, person, session } = findWaiting(call);
  const { authenticator } = accountOf(instance, person);
  // The same route serves registration and login, and this part of the address decides which one a
  // correct code completes.
  const isRegistration = call.param('authType') === 'register';
  if (!authenticator || !isTotpCode(authenticator.secret, call.param('code'), call.clock.now())) {
    throw refuse(400, 'Código inválido.');
  }
  if (isRegistration) {
    // Registration confirms the app but leaves the session blocked, so the person still has to
    // send a code for the login itself.
    authenticator.is_confirmed = true;
    return { code: 'register' };
  }
  if (!authenticator.is_confirmed) throw refuse(400, 'Cadastre o aplicativo primeiro.');
  // This is the step that opens the session, and it is reached only with a matching code and a
  // confirmed app.
  session.is_blocked = false;
  return { code: 'valid' };
}

interface Decision {
  authorized_user_totp_id: number;
  approved: boolean;
}

/**
 * Returns a function that tells whether the administrator may decide about somebody's request for a new
 * authenticator app.
 */
function reachesRequests({ instance }: VisitorCall, person: Person) {
  const people = inReach(instance, person, instance.people, 'authorizationTotp/all');
  const ids = new Set(people.map(({ user_id }) => user_id));
  return ({ user_id }: { user_id: number }) => ids.has(user_id);
}

/**
 * Approves or refuses requests of people who lost their authenticator app. After an approval, they can
 * register a new one.
 */
function decide(call: Call) {
  const { instance, body } = call;
  // The reach is computed once for the whole list of decisions.
  const reaches = reachesRequests(call, call.person);
  for (const { authorized_user_totp_id, approved } of body<Decision[]>()) {
    const request = instance.authenticator_requests.find(
      (candidate) => candidate.authorized_user_totp_id === authorized_user_totp_id,
    );
    if (!request || !reaches(request)) throw nothingFound();
    // A null value marks a request as open. Both true and false are final, so a second decision is
    // refused.
    if (request.approved !== null) throw refuse(400, 'Esta solicitação já foi decidida.');
    request.approved = approved;
    // Removing the authenticator lets createQrCode get past its check for a confirmed app. A
    // refusal leaves the registered app in place.
    if (approved) accountOf(instance, request).authenticator = undefined;
  }
}

/** Second factor with an authenticator app. */
export const authenticatorApp: Family = {
  visitors: {
    'GET /api/login/mfa/totp/userHasGeneratedQRCode/:customerId/:userId': ({ instance, param }) =>
      Boolean(accountOf(instance, findPerson(instance, param('userId'))).authenticator?.is_confirmed),
    'POST /api/login/mfa/totp/createQrCode/:login': createQrCode,
    'POST /api/login/mfa/totp/verifyQrCode/:authType/:code': verifyCode,

    'GET /api/:customerId/authorizedUserTotp': (call) => {
      const { instance, person } = call;
      const isAdministrator = person && hasRight(instance, person, 'authorizationTotp/all');
      // Administrators see the requests of people within their reach. Other callers see only
      // requests of people who have a blocked session at this moment, which covers somebody
      // waiting at the login.
      const isShown = isAdministrator
        ? reachesRequests(call, person)
        : ({ user_id }: { user_id: number }) => isWaiting(call, user_id);
      return listOf(instance.authenticator_requests.filter(isShown));
    },

    'POST /api/:customerId/authorizedUserTotp': (call) => {
      const { user_id } = findPerson(call.instance, call.body<{ user_id: number }>().user_id);
      // The person is named by the body, so the blocked session ties the request to somebody who
      // has entered a password.
      if (!isWaiting(call, user_id)) throw refuse(403, 'Entre com sua senha primeiro.');
      call.instance.authenticator_requests.push({
        authorized_user_totp_id: nextId(call.world),
        user_id,
        registration_date: call.clock.now().toISOString(),
        approved: null,
      });
    },
  },

  editors: {
    'authorizationTotp/all': { 'PUT /api/:customerId/authorizedUserTotp/approveOrDenyUsers': decide },
  },
};
