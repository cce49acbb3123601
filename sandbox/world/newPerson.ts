/*
 * Fills in the defaults of people and their accounts, and puts names written with the family name
 * first into spoken order. Given fields are spread last and win over the defaults, even when a key
 * is present with the value undefined.
 */
import type { Account, Person } from './people';

/**
 * A person and the matching account are built separately, so callers must pass the same `user_id`
 * to both.
 */
type NewPerson = Partial<Person> & Pick<Person, 'user_id' | 'name' | 'login'>;
type NewAccount = Partial<Account> & Pick<Account, 'user_id' | 'password'>;

export const newPerson = (own: NewPerson, now: Date): Person => ({
  email: null,
  language_id: 'pt-BR',
  profile_adm_id: 0,
  gender: null,
  document: null,
  thumb: '',
  status: true,
  blocked: false,
  acceptance_term: false,
  employee_status_id: null,
  external_code: null,
  groups: [],
  is_default: false,
  is_email_confirmed: false,
  registration_date: now.toISOString(),
  ...own,
});

/**
 * The lists are created on each call, so accounts can be changed in place without affecting one
 * another.
 */
export const newAccount = (own: NewAccount): Account => ({
  previous_passwords: [],
  must_change_password: false,
  is_password_expired: false,
  needs_second_factor: false,
  sign_ins: 0,
  admin_profile_ids: [],
  coins: 0,
  owned_items: [],
  purchases: [],
  attributes: [],
  onboarding: [],
  devices: [],
  ...own,
});

/** Turns "Lima, Marta", as other systems write names, into "Marta Lima". */
export const givenNameFirst = (name: string) =>
  name
    .split(',')
    .map((part) => part.trim())
    .reverse()
    .join(' ')
    .trim();
