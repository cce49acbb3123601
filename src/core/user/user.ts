import { appConfig } from '../config';
import { query } from '../http/queries';
import { save, saveRecord } from '../http/saves';
import type { Trace } from '../http/sendOnce';
import { sameId } from '../legacy';
import { defineLoad } from '../loads/defineLoad';
import { selectIdentity } from '../store/auth';
import { clearEntity, copyOf, selectEntity } from '../store/entities';
import type { AppThunk, StoreState } from '../store/store';

type Id = string | number;

/** Somebody's record as screens read it. */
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
  /** id of whoever made that change */
  updated_by?: string;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    user: ResultBody<User>;
    user__inEditor: ResultBody<UserRecord>;
  }
}

const userAddress = (customerId: Id, userId: Id) => `/${customerId}/users/${userId}`;

export const loadUser = defineLoad({
  request: (customerId: Id, userId: Id, inEditor?: boolean) => ({
    name: copyOf('user', inEditor),
    url: userAddress(customerId, userId),
    isPersistent: !inEditor,
    shouldCamelizeKeys: !inEditor,
  }),
});

export const clearUser = (inEditor = false) => clearEntity(copyOf('user', inEditor));

/** Somebody's record beside the store, for whoever tells of a failure. */
export const queryUser = (customerId: Id, userId: Id) =>
  query<{ result?: UserRecord }>({ url: userAddress(customerId, userId) }, { silent: true });

/** The person's own record as it is now: services take it whole, and what a screen shows of it may be older. */
export const fetchOwnRecord = (): AppThunk<Promise<UserRecord>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const { result } = await dispatch(queryUser(customerId, userId));
  if (!result) throw new Error('There is no such person any more.');
  return result;
};

/**
 * How to tell whether a change to somebody's record has arrived whose answer was lost, where the service takes it only once:
 * no record shows a password, but each says who changed it last, and when.
 */
export const traceUserChange = (
  customerId: Id,
  userId: Id,
): Pick<Trace<unknown, string | undefined>, 'before' | 'find'> => ({
  before: () => async (dispatch) => (await dispatch(queryUser(customerId, userId))).result?.last_update_date,
  find: (before) => async (dispatch, getState) => {
    const { last_update_date, updated_by } = (await dispatch(queryUser(customerId, userId))).result ?? {};
    const isOurs = sameId(updated_by, selectIdentity(getState()).userId);
    return (last_update_date !== before && isOurs) || undefined;
  },
});

const NOBODY = {};

export function selectUser(state: StoreState, inEditor: true): Partial<UserRecord>;
export function selectUser(state: StoreState, inEditor?: false): Partial<User>;
export function selectUser(state: StoreState, inEditor = false): Partial<User> | Partial<UserRecord> {
  return selectEntity(state, copyOf('user', inEditor)).result ?? NOBODY;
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

const accounts = (customerId: Id) => `/${customerId}/users/one`;

interface UserSave extends Partial<UserRecord> {
  customerId: Id;
  [field: string]: unknown;
}

/** Creates somebody, or updates the one that the record names. */
export const postOrPutUser = (record: UserSave) =>
  saveRecord<Partial<UserRecord>>(accounts(record.customerId), record.user_id, record);

/** What people change in their own profile. */
export const putUser = (record: { customerId: Id; userId?: Id; user_id?: Id; [field: string]: unknown }) =>
  save({
    url: `${accounts(record.customerId)}/${record.userId ?? record.user_id}`,
    method: 'put',
    data: record,
  });

/** The changed record takes the old one's place, so the page turns to the new language by itself. */
export const patchUserLanguage = defineLoad({
  entity: 'user',
  request: (customerId: Id, userId: Id, language_id: string) => ({
    url: `${userAddress(customerId, userId)}/language`,
    method: 'patch',
    data: { language_id },
  }),
});
