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

/** A user as the service tells about them. */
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
  /** ids of the people who made the record and who changed it last; unknown for the oldest ones */
  created_by?: string;
  updated_by?: string;
  last_update_date?: string;
}

/** What is known of a person and never sent: how they sign in, and what other answers are made from. */
export interface Account {
  user_id: number;
  password: string;
  /** sent by e-mail after a forgotten password; serves only to choose a new one */
  temporary_password?: string;
  /** where the instance's directory keeps another password for them */
  directory_password?: string;
  /** the last ones, newest first */
  previous_passwords: string[];
  must_change_password: boolean;
  is_password_expired: boolean;
  /** how often they signed in; the first time is their first access */
  sign_ins: number;
  needs_second_factor: boolean;
  /** the code that was sent by e-mail and not used yet */
  emailed_code?: { code: string; expires_at: string };
  authenticator?: { secret: string; is_confirmed: boolean };
  /** a new or just confirmed person may complete their data until then without signing in */
  completes_until?: string;
  /** what an administrator may do */
  admin_profile_ids: number[];
  coins: number;
  /** composed of items, or a mascot; without it they have a photo or none */
  avatar?: Avatar;
  /** ids of the store's avatar items that are theirs */
  owned_items: number[];
  /** from the store */
  purchases: Purchase[];
  /** thrown away by an administrator, who may bring them back; until then they cannot sign in */
  in_bin?: { deleted_by: string; deleted_date: string };
  /** values of the company's additional fields */
  attributes: AttributeValue[];
  /** stages of the administrators' guided tour, 1 to 10 and 999 for its end */
  onboarding: OnboardingStage[];
  /** registered for push notices */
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

export function findPerson({ people }: Instance, userId: string | number): Person {
  const [person] = peopleById(people, userId);
  if (!person) throw nothingFound();
  return person;
}

/** Everybody but those whom an administrator has thrown away. */
export function presentPeople({ people, accounts }: Instance): Person[] {
  const thrownAway = new Set(accounts.filter(({ in_bin }) => in_bin).map(({ user_id }) => user_id));
  return people.filter(({ user_id }) => !thrownAway.has(user_id));
}

export const isCalled = (login: string) => (person: Person) =>
  person.login.toLowerCase() === login.trim().toLowerCase();

export const findByLogin = (instance: Instance, login: string) =>
  presentPeople(instance).find(isCalled(login));

/** Identifies a person towards the instance's own applications; others can't compute it. */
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

/** Administrators are changed only by those who decide who is one: a new password would open all their rights. */
export const mayAdminister = (instance: Instance, asking: Person, person: Person) =>
  hasRight(instance, asking, 'user/edit') &&
  reachOf(instance, asking, 'user/edit')(person.groups) &&
  (!person.profile_adm_id || mayManageAdmins(instance, asking));

interface Editing {
  instance: Instance;
  clock: Clock;
  /** who asks */
  person?: Person;
}

/** Whether a request may change a person's data: their own, that of an administrator for people, or their registration's. */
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

/** The person that a request names, when the asking one may act for them: themselves, or an administrator for people. */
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
