import { ERROR_SAVE_KEY, failureMessages } from '~/core/requests/failureMessages';
import { findAdded } from '~/core/requests/findAdded';
import { query } from '~/core/requests/queries';
import { sendOnce } from '~/core/requests/sendOnce';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { GroupTrack } from '../people/groups';
import { usersRequest } from '../people/users';

/** A row of the invitations, which may be incomplete. */
export interface Invitation {
  name: string;
  email: string;
  /** The password stays the same in every try, because the first one may have created the account. */
  password: string;
  isSent?: boolean;
  /** reason why the row can't be sent, and the field to correct */
  problem?: { field: 'name' | 'email'; text: string };
}

const EMAIL = /^[\w.%+-]+@[A-Za-z\d.-]+\.[A-Za-z]{2,}$/;

const isSame = (one: string, other: string) => one.trim().toLowerCase() === other.trim().toLowerCase();

/** Finds the translation key of a row's error. Empty rows have none. */
export function problemOf(
  row: Invitation,
  rows: Invitation[],
): [field: 'name' | 'email', key: string] | undefined {
  const [name, email] = [row.name.trim(), row.email.trim()];
  if (!name && !email) return;
  if (!name) return ['name', 'vyx.admin.TrialInviteUsers.NameMissing'];
  if (!email) return ['email', 'vyx.admin.TrialInviteUsers.EmailMissing'];
  if (!EMAIL.test(email)) return ['email', 'vyx.admin.TrialInviteUsers.CheckTheFormatOfTheEmail.'];
  const first = rows.find((one) => isSame(one.email, email));
  if (first !== row) return ['email', 'vyx.admin.TrialInviteUsers.EmailAlreadyOnInviteList'];
}

/** The group of people and the tracks that every invited person joins. */
export interface Places {
  groupId: number;
  tracks: GroupTrack[];
}

const PLAYER = 2;

const personFrom = ({ name, email, password }: Invitation, { groupId, tracks }: Places) => ({
  status: true,
  employee_status_id: null,
  language_id: 'pt-BR',
  groups: [groupId],
  userGroups: [{ group_id: groupId }],
  tracks: tracks.map(({ track_id }) => ({ track_id, game_profile_id: PLAYER })),
  userTracks: tracks.map(({ track_id }) => ({ track_id, profile_id: PLAYER })),
  name: name.trim(),
  email: email.trim(),
  login: email.trim(),
  password,
});

/** Creates a person's account, and returns the new state of the row. */
export const invite =
  (row: Invitation, places: Places): AppThunk<Promise<Invitation>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const person = personFrom(row, places);
    const sending = {
      name: `invitation ${person.email}`,
      // A try with another password counts as a new invitation: the person could not sign in to an account
      // created with the first one.
      what: person.password,
      // An existing account with this address belongs to another person.
      isUnique: true,
      ...findAdded({
        list: usersRequest(customerId, { search: person.email, status: 'all' }),
        id: 'user_id',
        isIt: ({ login }) => isSame(String(login), person.email),
      }),
      send: () =>
        query<object>(
          { url: `/${customerId}/users/one`, method: 'post', data: { ...person, customerId } },
          { silent: true },
        ),
    };
    try {
      await dispatch(sendOnce(sending));
      return { ...row, isSent: true, problem: undefined };
    } catch (error) {
      const told = await dispatch(failureMessages(error, ERROR_SAVE_KEY));
      return { ...row, problem: { field: 'email', text: told.join(' ') } };
    }
  };
