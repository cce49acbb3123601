import { refuseAccount } from '../kit/refusal';
import type { Instance } from '../world/instance';
import { type Account, accountOf, findByLogin, identifierOf, type Person } from '../world/people';
import { findByAccount, findByProvider } from './providers';

/** Fields of a sign-in request. Each grant type uses some of them. */
export interface TokenRequest {
  grant_type: string;
  client_id: string;
  client_secret: string;
  customer_id: string;
  username?: string;
  password?: string;
  customer_token?: string;
  user_identifier?: string;
  google_token?: string;
  azure_ad_token?: string;
  adfs_token?: string;
  device?: string;
}

const WRONG_CREDENTIALS = 'Usuário ou senha inválidos.';

/** The sign-in form reads the person's id from the error text. */
const mustChange = ({ user_id }: Account, reason: string, error: string) =>
  refuseAccount(`${reason} [code: ${user_id}]`, error);

function checkAge(account: Account) {
  if (account.must_change_password) {
    throw mustChange(account, 'Defina uma nova senha.', 'change_password_on_first_access');
  }
  if (account.is_password_expired) throw mustChange(account, 'Sua senha expirou.', 'password_is_expired');
}

function checkPassword(account: Account, password: string) {
  if (password === account.temporary_password) {
    throw mustChange(account, 'Esta senha é provisória.', 'password_is_expired');
  }
  if (password !== account.password) throw refuseAccount(WRONG_CREDENTIALS);
  checkAge(account);
}

function checkDirectoryPassword(instance: Instance, account: Account, password: string) {
  const hasDirectory = instance.platforms.some(({ platform_id }) => platform_id === 'active_directory');
  if (!hasDirectory || password !== (account.directory_password ?? account.password)) {
    throw refuseAccount(WRONG_CREDENTIALS);
  }
}

/** The company's own applications sign people in with the company's token and the person's identifier. */
function findVouchedFor({ customer_token, user_identifier }: TokenRequest, instance: Instance): Person {
  const person = instance.people.find((candidate) => identifierOf(instance, candidate) === user_identifier);
  if (!person || customer_token !== instance.token_information.token) throw refuseAccount(WRONG_CREDENTIALS);
  return person;
}

/** Field with the provider's token or code, by grant type. */
export const PROVIDER_FIELDS: Partial<Record<string, keyof TokenRequest>> = {
  google: 'google_token',
  azure_ad: 'azure_ad_token',
  adfs: 'adfs_token',
};

/** Checks a sign-in and returns its person. */
export function identify(request: TokenRequest, instance: Instance): Person {
  const { grant_type, username = '', password } = request;
  if (grant_type === 'custom_sso') return findVouchedFor(request, instance);
  const field = PROVIDER_FIELDS[grant_type];
  if (field) {
    const person = findByProvider(grant_type, request[field], instance);
    // `username` must belong to the account that the provider has confirmed.
    if (findByAccount(instance, username) !== person) throw refuseAccount(WRONG_CREDENTIALS);
    checkAge(accountOf(instance, person));
    return person;
  }
  const person = findByLogin(instance, username);
  if (!person || !password) throw refuseAccount(WRONG_CREDENTIALS);
  const account = accountOf(instance, person);
  if (grant_type === 'password') checkPassword(account, password);
  else if (grant_type === 'ad_sso') checkDirectoryPassword(instance, account, password);
  else throw refuseAccount(`O tipo de autenticação ${grant_type} não é atendido.`, 'unsupported_grant_type');
  return person;
}
