import { randomUUID } from 'node:crypto';
import { refuseAccount } from '../kit/refusal';
import { deviceOf, noteAccess } from './accesses';
import { unlockAchievements } from './achievements';
import type { Instance } from './instance';
import { accountOf, type Person } from './people';
import type { World } from './world';

/** A session. The browser gets `key` and exchanges it for `access_token`. */
export interface Session {
  key: string;
  access_token: string;
  customer_id: string;
  user_id: number;
  client_id: string;
  device: string;
  /** Whether the session still waits for the second factor. */
  is_blocked: boolean;
  /**
   * True if one of the company's applications has opened the session, for example when an administrator
   * enters as another person.
   */
  is_vouched?: boolean;
  expires_at: string;
}

const LIFETIME_MS = 30 * 24 * 60 * 60 * 1000;

interface SignIn {
  instance: Instance;
  person: Person;
  client_id: string;
  device: string;
  is_blocked: boolean;
  is_vouched?: boolean;
  now: Date;
}

/** Refuses people who can't sign in. */
export function checkAccess(instance: Instance, person: Person) {
  if (accountOf(instance, person).in_bin) throw refuseAccount('Este usuário foi excluído.');
  if (!person.status || person.blocked) throw refuseAccount('Seu usuário está bloqueado ou inativo.');
}

export function openSession(world: World, { instance, person, now, ...rest }: SignIn): Session {
  const account = accountOf(instance, person);
  // Sign-ins through a company's own applications skip the password check, so check access here.
  checkAccess(instance, person);
  const session: Session = {
    key: randomUUID(),
    access_token: randomUUID(),
    customer_id: instance.customer_id,
    user_id: person.user_id,
    expires_at: new Date(now.getTime() + LIFETIME_MS).toISOString(),
    ...rest,
  };
  world.sessions.push(session);
  account.sign_ins += 1;
  // Administrators who enter as another person don't count as that person's sign-ins.
  if (!rest.is_vouched) {
    noteAccess(instance, person.user_id, deviceOf(rest.device), now);
    unlockAchievements({ instance, person, now });
  }
  return session;
}

const isRunning = (now: Date) => (session: Session) => new Date(session.expires_at) > now;

/**
 * Finds the session of a bearer token. Ignores expired sessions and those that wait for the second factor.
 */
export const findSession = (world: World, token: string | undefined, now: Date) =>
  world.sessions.filter(isRunning(now)).find((s) => s.access_token === token && !s.is_blocked);

export const findSessionByKey = (world: World, key: string, now: Date) =>
  world.sessions.filter(isRunning(now)).find((session) => session.key === key);

/** Sessions of a person that wait for the second factor. */
export const blockedSessions = (
  world: World,
  { customer_id }: Instance,
  userId: string | number,
  now: Date,
) =>
  world.sessions
    .filter(isRunning(now))
    .filter((s) => s.is_blocked && s.customer_id === customer_id && String(s.user_id) === String(userId));

export function closeSessionsOf(world: World, { customer_id }: Instance, userIds: number[]) {
  world.sessions = world.sessions.filter(
    (session) => session.customer_id !== customer_id || !userIds.includes(session.user_id),
  );
}

export function closeSession(world: World, key: string): boolean {
  const before = world.sessions.length;
  world.sessions = world.sessions.filter((session) => session.key !== key);
  return world.sessions.length < before;
}

/** Ends the sessions that applications have opened for a person, and keeps the person's own. */
export function closeVouchedSessions(world: World, { customer_id }: Instance, userId: string) {
  world.sessions = world.sessions.filter(
    (session) =>
      !session.is_vouched || session.customer_id !== customer_id || String(session.user_id) !== userId,
  );
}
