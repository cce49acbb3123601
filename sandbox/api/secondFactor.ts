/*
 * Handles the second step of sign-in by a code sent by e-mail. A code is stored in the person's
 * account with its expiry and mailed to them; the person then sends it back together with the
 * details of the blocked session. A right code unblocks that session, and a resend replaces the
 * stored code. Both requests go through the same search for the waiting session before they touch
 * the account.
 */
import { randomInt } from 'node:crypto';
import type { Family, VisitorCall } from '../kit/family';
import { nothingFound, refuse } from '../kit/refusal';
import { type Instance, sameInstance } from '../world/instance';
import { accountOf, findPerson, type Person } from '../world/people';
import { blockedSessions } from '../world/sessions';
import { enabledValue } from '../world/settings';
import { sendMail, type World } from '../world/world';

/**
 * Ten minutes, or 600,000 ms.
 */
const CODE_LIFETIME_MS = 10 * 60 * 1000;

interface CodeRequest {
  /** Key of the session that waits for the second factor. */
  key: string;
  user_id: number;
  customer_id: string;
  client_id: string;
  device_id: string;
  /**
   * Needed to validate, but not to ask for another code.
   */
  token?: string;
}

/** Sends a new code by e-mail, unless the company uses an authenticator app. */
export function sendSecondFactorCode(world: World, instance: Instance, person: Person, now: Date) {
  if (enabledValue(instance.settings, 'enable_two_factor_authentication')?.includes('TOTP')) return;
  if (!person.email) return;
  // The upper bound is exclusive, so codes run from 100000 to 999999 and have six digits without
  // padding.
  const code = String(randomInt(100_000, 1_000_000));
  const expires_at = new Date(now.getTime() + CODE_LIFETIME_MS).toISOString();
  // The account holds one code, so a new one overwrites the last, which then stops working even if
  // it hasn't expired.
  accountOf(instance, person).emailed_code = { code, expires_at };
  sendMail(world, { to: person.email, subject: 'Seu código de acesso', text: code }, now);
}

/**
 * Finds the session that waits for the second factor. The person isn't signed in yet, so the request must
 * name the session's key, client and device.
 */
export function findWaiting({ world, clock, body }: VisitorCall) {
  const { key, customer_id, user_id, client_id, device_id } = body<CodeRequest>();
  const instance = world.instances.find((candidate) => sameInstance(candidate.customer_id, customer_id));
  if (!instance) throw nothingFound();
  // `device_id` in the request corresponds to `device` in the session. A wrong key, client or
  // device gives the same refusal as having no blocked session.
  const session = blockedSessions(world, instance, user_id, clock.now()).find(
    (one) => one.key === key && one.client_id === client_id && one.device === device_id,
  );
  if (!session) throw refuse(400, 'Não há autenticação aguardando a segunda etapa.');
  return { instance, session, person: findPerson(instance, user_id) };
}

export const secondFactor: Family = {
  visitors: {
    'POST /api/login/mfa/validate': (call) => {
      const { instance, person, session } = findWaiting(call);
      const account = accountOf(instance, person);
      const sent = account.emailed_code;
      // If no code is stored and the request has no token, both sides are undefined and this is
      // true. The test of `!sent` below is what refuses that case.
      const isRight = sent?.code === call.body<CodeRequest>().token?.trim();
      if (!sent || !isRight || new Date(sent.expires_at) < call.clock.now())
        throw refuse(400, 'Token inválido.');
      // Clearing the code makes it work once. Unblocking the session lets `GET /api/login/:key` in
      // signIn.ts return its access token.
      account.emailed_code = undefined;
      session.is_blocked = false;
      return { message: 'Token validado.' };
    },

    'POST /api/login/mfa/resend': (call) => {
      const { instance, person } = findWaiting(call);
      sendSecondFactorCode(call.world, instance, person, call.clock.now());
      return { message: 'Token enviado.' };
    },
  },
};
