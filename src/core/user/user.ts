import { appConfig } from '../config';
import { defineLoad } from '../loads/defineLoad';
import { copyOf, selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** A person's record as screens read it. */
export interface User {
  userId: number;
  name: string;
  login: string;
  email: string;
  languageId: string;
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

/** The same record as the service keeps it, for forms. The editors add the fields that they edit. */
export interface UserRecord {
  user_id: number;
  name: string;
  login: string;
  email: string;
  language_id: string;
  profile_adm_id: number;
  last_update_date?: string;
  /** id of the author of that change */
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

/** One of our own people, who see what is meant for support. */
export function selectIsUserFromOrvaneTeam(state: StoreState): boolean {
  const { email, login } = selectUser(state);
  const { productMailDomain } = appConfig();
  const hasOurAddress =
    productMailDomain !== '' && email?.toLowerCase().endsWith(`@${productMailDomain.toLowerCase()}`);
  return hasOurAddress || login === 'admin';
}

/** The changed record takes the old one's place, so the page turns to the new language by itself. */
export const patchUserLanguage = defineLoad({
  entity: 'user',
  request: (customerId: Id, userId: Id, language_id: string) => ({
    url: `${userAddress(customerId, userId)}/language`,
    method: 'patch',
    data: { language_id },
  }),
});
