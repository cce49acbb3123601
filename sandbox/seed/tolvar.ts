import { colorsOf } from './colors';
import type { DemoPerson } from './people';
import { smallCompany } from './smallCompany';

/** People of Tolvar, a company where people sign in with their network password. */
export const TOLVAR_PEOPLE: DemoPerson[] = [
  {
    user_id: 601,
    name: 'Otto Brandt',
    login: 'otto',
    gender: 'M',
    profile_adm_id: 1,
    account: { needs_second_factor: true },
    shows: 'administrator of a company with a sign-in of its own, second factor by e-mail',
  },
  {
    user_id: 602,
    name: 'Marta Lima',
    login: '70012',
    gender: 'F',
    shows: 'signs in as marta.lima@tolvar.example; Rede#1 is the password of the company’s network',
  },
];

/** Accounts in the company's own network. Joel has no account on the platform yet. */
export const TOLVAR_NETWORK = [
  { email: 'marta.lima@tolvar.example', password: 'Rede#1', Nome: 'Lima, Marta', Matricula: '70012' },
  { email: 'joel.reis@tolvar.example', password: 'Rede#1', Nome: 'Reis, Joel', Matricula: '70013' },
];

export const createTolvar = (now: Date) =>
  smallCompany(
    {
      customer_id: 'tolvar',
      name: 'Tolvar',
      colors: colorsOf('6b4fa0 7d63ae 9a84c2 b9a9d6 d8cfe8 efeaf6 f6f3fa fcfbfd 33224f'),
      platforms: [
        {
          integration_type_id: 'autenticacao',
          platform_id: 'custom_login_url',
          url: '{origin}/customer/tolvar/custom_auth/',
        },
      ],
    },
    TOLVAR_PEOPLE,
    now,
  );
