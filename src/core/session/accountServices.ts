import type { AppThunk } from '../store/store';
import { getLoginText } from '../translation/loginText';
import { accountRequest } from './accountRequest';

type Id = string | number;

/** Who changes something about their account, before or after signing in. */
export interface AccountHolder {
  customerId: string;
  userId: Id;
  login: string;
}

export interface PasswordChange {
  current: string;
  next: string;
  confirmation: string;
}

/** The service writes its mails in this language. */
const language_id = 'pt-BR';

const personAddress = ({ customerId, userId }: Omit<AccountHolder, 'login'>) =>
  `/${customerId}/users/${encodeURIComponent(userId)}`;

/** Sends the instructions for a new password to an e-mail address. */
export const forgetPassword =
  (customerId: string, email: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const url = `/${customerId}/users/forgetMyPassword`;
    const answer = await dispatch(
      accountRequest<{ result?: { sent?: boolean } }>({
        url,
        params: { email },
        needAuth: false,
        writes: true,
      }),
    );
    if (answer.result?.sent !== true) throw new Error(getLoginText('', 'Redefinicao-nao-enviada'));
  };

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

/** How an outside application of the company knows a person. */
export const loadUserIdentifier = (customerId: string, userId: Id, clientApplicationId: Id) =>
  accountRequest<{ result: { identifier: string } }>({
    url: `${personAddress({ customerId, userId })}/clientApplications/${clientApplicationId}/identifiers`,
  });
