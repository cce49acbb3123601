import { createHmac } from 'node:crypto';
import type { LanguageId } from '../../src/core/translation/languages';
import type { Clock } from '../kit/clock';
import { lookup } from '../kit/lookup';
import { nothingFound, refuse } from '../kit/refusal';
import type { AttributeValue } from './attributes';
import type { Avatar } from './avatars';
import type { Instance } from './instance';
import { reachOf } from './reach';
import { hasRight, mayManageAdmins } from './rights';
import type { Purchase } from './store';

/** A user in the format of the service. */
export interface Person {
  user_id: number;
  name: string;
  login: string;
  email: string | null;
  language_id: LanguageId;
  /** 1 for an administrator, 0 for a learner */
  profile_adm_id: number;
  gender: 'M' | 'F' | null;
  document: string | null;
  thumb: string;
  status: boolean;
  blocked: boolean;
  acceptance_term: boolean;
  employee_status_id: string | null;
  external_code: string | null;
  groups: { group_id: number; description: string }[];
  is_default: boolean;
  is_email_confirmed: boolean;
  registration_date: string;
  /** Ids of the people who created and last changed this person's data; missing for old accounts. */
  created_by?: string;
  updated_by?: string;
  last_update_date?: string;
}

/** A person's password, sign-ins and other data that the service never sends to the browser as a whole. */
export interface Account {
  user_id: number;
  password: string;
  /** Sent by e-mail after a forgotten password; people can only use it to choose a new password. */
  temporary_password?: string;
  /** Password in the company's directory, if it differs from `password`. */
  directory_password?: string;
  /** Newest first. */
  previous_passwords: string[];
  must_change_password: boolean;
  is_password_expired: boolean;
  /** Number of sign-ins. */
  sign_ins: number;
  needs_second_factor: boolean;
  /** Unused code that was sent by e-mail. */
  emailed_code?: { code: string; expires_at: string };
  authenticator?: { secret: string; is_confirmed: boolean };
  /** Whether the person has signed up and no administrator has activated the account yet. */
  awaits_approval?: boolean;
  /** Until this time, a new person may complete the registration without signing in. */
  completes_until?: string;
  admin_profile_ids: number[];
  coins: number;
  /** Missing for people with a photo or no picture. */
  avatar?: Avatar;
  /** Ids of avatar items that the person has bought or won. */
  owned_items: number[];
  purchases: Purchase[];
  /** Set for deleted people, who can't sign in. Administrators can restore them. */
  in_bin?: { deleted_by: string; deleted_date: string };
  /** Values of the company's additional fields. */
  attributes: AttributeValue[];
  /** Stages of the administrators' guided tour: 1 to 10, and 999 for its end. */
  onboarding: OnboardingStage[];
  /** Devices registered for push notifications. */
  devices: { system: string; token: string }[];
}

export interface OnboardingStage {
  onboarding_id: number;
  description: number;
  current_step: number;
  total_step: number;
  visible: boolean;
}

const peopleById = lookup<Person>(({ user_id }) => user_id);
const accountsById = lookup<Account>(({ user_id }) => user_id);

/** A person who may have been deleted for good. */
export const personIfAny = ({ people }: Instance, userId: string | number): Person | undefined =>
  peopleById(people, userId)[0];

export function findPerson(instance: Instance, userId: string | number): Person {
  const person = personIfAny(instance, userId);
  if (!person) throw nothingFound();
  return person;
}

/** Everybody except deleted people. */
export function presentPeople({ people, accounts }: Instance): Person[] {
  const thrownAway = new Set(accounts.filter(({ in_bin }) => in_bin).map(({ user_id }) => user_id));
  return people.filter(({ user_id }) => !thrownAway.has(user_id));
}

export const isCalled = (login: string) => (person: Person) =>
  person.login.toLowerCase() === login.trim().toLowerCase();

export const findByLogin = (instance: Instance, login: string) =>
  presentPeople(instance).find(isCalled(login));

/** Id by which the company's own applications know a person. Nobody can compute it without the secret. */
export const identifierOf = ({ client_application }: Instance, { user_id }: Person) =>
  createHmac('sha256', client_application.secret).update(String(user_id)).digest('hex');

export function accountOf({ accounts }: Instance, { user_id }: Pick<Person, 'user_id'>): Account {
  const [account] = accountsById(accounts, user_id);
  if (!account) throw nothingFound();
  return account;
}

const COMPLETION_MS = 15 * 60 * 1000;

export function letComplete(account: Account, clock: Clock) {
  account.completes_until = new Date(clock.now().getTime() + COMPLETION_MS).toISOString();
}

/**
 * Only people who may appoint administrators can edit one. Others could set a new password, sign in as that
 * administrator and use all of that person's rights.
 */
export const mayAdminister = (instance: Instance, asking: Person, person: Person) =>
  hasRight(instance, asking, 'user/edit') &&
  reachOf(instance, asking, 'user/edit')(person.groups) &&
  (!person.profile_adm_id || mayManageAdmins(instance, asking));

interface Editing {
  instance: Instance;
  clock: Clock;
  /** The signed-in person; missing during registration. */
  person?: Person;
}

/**
 * People may change their own data, administrators that of others, and visitors their own new registration.
 */
export function mayEdit({ instance, clock, person: asking }: Editing, person: Person): boolean {
  if (asking) return asking === person || mayAdminister(instance, asking, person);
  const { completes_until } = accountOf(instance, person);
  return completes_until !== undefined && new Date(completes_until) > clock.now();
}

interface PersonalCall {
  instance: Instance;
  person: Person;
  request: Request;
  param(name: string): string;
}

/**
 * Finds the person whose id is in the request's address. Refuses people who ask for somebody else's data
 * without administering that person.
 */
export function ownRecord(call: PersonalCall, userId: string | null = call.param('userId')): Person {
  const person = findPerson(call.instance, userId ?? '');
  if (person === call.person) return person;
  const mayLook =
    hasRight(call.instance, call.person, 'user/edit') &&
    reachOf(call.instance, call.person, 'user/edit')(person.groups);
  if (!mayLook) {
    throw refuse(403, 'Você não tem permissão para ver este usuário.');
  }
  if (call.request.method !== 'GET' && !mayAdminister(call.instance, call.person, person)) {
    throw refuse(403, 'Você não tem permissão para alterar administradores.');
  }
  return person;
}
