/*
 * Builds the requests with which people reset or change their password, change their e-mail
 * address, or get their identifier for another application. Each function returns a thunk, so
 * nothing is sent before it is dispatched. All go through accountRequest, which turns failures
 * into errors with a message for people.
 */
import type { AppThunk } from '../store/store';
import { getLoginText } from '../translation/loginText';
import { accountRequest } from './accountRequest';

type Id = string | number;

/** A person who changes their account, signed in or not. */
interface AccountHolder {
  customerId: string;
  userId: Id;
  login: string;
}

export interface PasswordChange {
  current: string;
  next: string;
  confirmation: string;
}

/** Language of the service's e-mails. */
const language_id = 'pt-BR';

/**
 * The user id is encoded so that it stays one segment of the path: an id "a/b" becomes "a%2Fb".
 */
const personAddress = ({ customerId, userId }: Omit<AccountHolder, 'login'>) =>
  `/${customerId}/users/${encodeURIComponent(userId)}`;

/** Sends an e-mail with instructions for a new password. */
export const forgetPassword =
  (customerId: string, email: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const url = `/${customerId}/users/forgetMyPassword`;
    const response = await dispatch(
      accountRequest<{ result?: { sent?: boolean } }>({
        url,
        params: { email },
        needAuth: false,
        writes: true,
      }),
    );
    // A request can succeed although no e-mail was sent. Anything but an explicit true, also a
    // missing result, therefore becomes an error with its own message.
    if (response.result?.sent !== true) throw new Error(getLoginText('', 'Redefinicao-nao-enviada'));
  };

/**
 * The confirmation goes to the service along with the new password. Nothing here compares the two.
 */
export const changePassword = (holder: AccountHolder, { current, next, confirmation }: PasswordChange) =>
  accountRequest({
    url: `${personAddress(holder)}/changePassword`,
    method: 'put',
    data: {
      login: holder.login,
      old_password: current,
      new_password: next,
      confirm_password: confirmation,
      language_id,
    },
  });

export const changeEmail = (holder: AccountHolder, email: string, confirmation: string) =>
  accountRequest<{ result?: { email?: string } }>({
    url: `${personAddress(holder)}/changeEmail`,
    method: 'put',
    data: { login: holder.login, email, confirm_email: confirmation, language_id },
  });

/** Loads the id by which another application of the company knows a person. */
export const loadUserIdentifier = (customerId: string, userId: Id, clientApplicationId: Id) =>
  accountRequest<{ result: { identifier: string } }>({
    url: `${personAddress({ customerId, userId })}/clientApplications/${clientApplicationId}/identifiers`,
  });
