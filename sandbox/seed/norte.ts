/*
 * Describes a company with five ways to sign in from outside and four people who differ in what
 * happens at sign-in: Iara has no special state, Tomé needs a second factor, Ugo must change his
 * password and Vera is blocked.
 */
import type { DemoPerson } from './people';
import { smallCompany } from './smallCompany';

/** People of Norte Energia, a company that accepts accounts of all identity providers. */
export const NORTE_PEOPLE: DemoPerson[] = [
  {
    user_id: 801,
    name: 'Iara Campos',
    login: 'iara',
    gender: 'F',
    shows: 'learner of a company with every kind of outside account',
  },
  {
    user_id: 802,
    name: 'Tomé Aguiar',
    login: 'tome',
    gender: 'M',
    account: { needs_second_factor: true },
    shows: 'the same, with a second factor behind it',
  },
  {
    user_id: 803,
    name: 'Ugo Prado',
    login: 'ugo',
    gender: 'M',
    account: { must_change_password: true },
    shows: 'the same, with a password to choose first',
  },
  {
    user_id: 804,
    name: 'Vera Nunes',
    login: 'vera',
    gender: 'F',
    blocked: true,
    shows: 'the same, but blocked',
  },
];

/**
 * Providers share the integration type and differ in `platform_id`. Fields in `own` are added
 * last: “google” needs none, while “adfs” brings a client id and an address.
 */
const kind = (platform_id: string, own: object = {}) => ({
  integration_type_id: 'autenticacao',
  platform_id,
  ...own,
});

/**
 * Passes no groups, and the people above name none either.
 */
export const createNorte = (now: Date) =>
  smallCompany(
    {
      customer_id: 'norte',
      name: 'Norte Energia',
      platforms: [
        kind('google'),
        kind('protocolo_saml'),
        kind('azure_ad', { client_id: 'norte', tenant: 'norte-tenant' }),
        kind('adfs', { client_id: 'norte', url: '{origin}/app/outside/directory' }),
        kind('custom_login_url', { url: '{origin}/app/outside/ownSignIn/norte' }),
      ],
    },
    NORTE_PEOPLE,
    now,
  );
