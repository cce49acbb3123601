import { appConfig } from '../config';
import { defineLoad } from '../requests/defineLoad';
import { copyOf, selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** A person's data in the form that screens use. */
export interface User {
  userId: number;
  name: string;
  login: string;
  email: string;
  /** missing until the person or an administrator has chosen one */
  languageId?: string;
  /** 1 for an administrator */
  profileAdmId: number;
  gender: string;
  document: string;
  /** address of the picture */
  thumb: string;
  status: boolean;
  blocked: boolean;
  acceptanceTerm: boolean;
  employeeStatusId: string;
  externalCode: string;
  registrationDate: string;
  isDefault: boolean;
  isEmailConfirmed: boolean;
  groups: { groupId: number; description: string }[];
}

/** A person's data in the REST API, without the fields that only the administration's form needs. */
export interface UserRecord {
  user_id: number;
  name: string;
  login: string;
  email: string;
  language_id: string;
  profile_adm_id: number;
  last_update_date?: string;
  /** id of the person who made the last change */
  updated_by?: string;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    user: ResultBody<User>;
    user__inEditor: ResultBody<UserRecord>;
  }
}

export const userAddress = (customerId: Id, userId: Id) => `/${customerId}/users/${userId}`;

export const loadUser = defineLoad({
  request: (customerId: Id, userId: Id, inEditor?: boolean) => ({
    name: copyOf('user', inEditor),
    url: userAddress(customerId, userId),
    isPersistent: !inEditor,
    shouldCamelizeKeys: !inEditor,
  }),
});

const NO_USER = {};

export function selectUser(state: StoreState, inEditor: true): Partial<UserRecord>;
export function selectUser(state: StoreState, inEditor?: false): Partial<User>;
export function selectUser(state: StoreState, inEditor = false): Partial<User> | Partial<UserRecord> {
  return selectEntity(state, copyOf('user', inEditor)).result ?? NO_USER;
}

export const selectIsAdmin = (state: StoreState) => selectUser(state).profileAdmId === 1;

/** Whether the person belongs to our own team, who see functions for support. */
export function selectIsUserFromOrvaneTeam(state: StoreState): boolean {
  const { email, login } = selectUser(state);
  const { productMailDomain } = appConfig();
  const hasOurAddress =
    productMailDomain !== '' && email?.toLowerCase().endsWith(`@${productMailDomain.toLowerCase()}`);
  return hasOurAddress || login === 'admin';
}

/**
 * Saves the person's language. The changed person replaces `user` in the store, so the page changes its
 * language.
 */
export const patchUserLanguage = defineLoad({
  entity: 'user',
  request: (customerId: Id, userId: Id, language_id: string) => ({
    url: `${userAddress(customerId, userId)}/language`,
    method: 'patch',
    data: { language_id },
    keptAs: { url: userAddress(customerId, userId) },
  }),
});
