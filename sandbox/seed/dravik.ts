import { demoGroup, inGroup } from './groups';
import type { DemoPerson } from './people';
import { smallCompany } from './smallCompany';

export const DRAVIK_ROOT = 7001;

const GROUPS = [
  demoGroup(DRAVIK_ROOT, 'Dravik'),
  demoGroup(7002, 'Revendas', DRAVIK_ROOT),
  demoGroup(7003, 'Assistência técnica', DRAVIK_ROOT),
  demoGroup(7004, 'Linha industrial', DRAVIK_ROOT),
];

/** People of Dravik, a company whose sign-in form leads straight to its own sign-in page. */
export const DRAVIK_PEOPLE: DemoPerson[] = [
  {
    user_id: 701,
    name: 'Nádia Kessler',
    login: 'nadia.kessler',
    gender: 'F',
    groups: inGroup(GROUPS[0]!),
    shows: 'employee of a company whose own page signs people in; Rede#1 is the password there',
  },
  {
    user_id: 702,
    name: 'Paulo Reis',
    login: 'paulo.reis',
    gender: 'M',
    account: { needs_second_factor: true },
    shows: 'the same, with a second factor by e-mail',
  },
];

/** Employees in the company's own directory. */
export const DRAVIK_DIRECTORY = [
  {
    login: 'nadia.kessler',
    password: 'Rede#1',
    name: 'Nádia Kessler',
    email: 'nadia.kessler@dravik.example',
  },
  { login: 'paulo.reis', password: 'Rede#1', name: 'Paulo Reis', email: 'paulo.reis@dravik.example' },
];

interface Partner {
  login: string;
  password: string;
  Nome: string;
  Email: string;
  Perfil: string;
  Projeto: string[];
  /** True for a test account, which can sign in only on the company's test page. */
  isForTrials?: boolean;
}

/** Partners in the company's own user service. */
export const DRAVIK_PARTNERS: Partner[] = [
  {
    login: 'joaos',
    password: 'Parceiro#1',
    Nome: 'João Sales',
    Email: 'joaos@revenda.example',
    Perfil: 'Revendedor',
    Projeto: ['Linha industrial'],
  },
  {
    login: 'irisa',
    password: 'Parceiro#1',
    Nome: 'Íris Amaral',
    Email: 'irisa@dravik.example',
    Perfil: 'Administração',
    Projeto: [],
  },
  {
    login: 'teste',
    password: 'Parceiro#1',
    Nome: 'Pessoa de Teste',
    Email: 'teste@dravik.example',
    Perfil: 'Técnico',
    Projeto: [],
    isForTrials: true,
  },
];

/** Group on the platform for each profile and project in the company's user service. */
export const DRAVIK_GROUPS: Record<string, number | undefined> = {
  Revendedor: 7002,
  Técnico: 7003,
  'Linha industrial': 7004,
};

export const createDravik = (now: Date) =>
  smallCompany(
    {
      customer_id: 'dravik',
      name: 'Dravik',
      groups: GROUPS,
      platforms: [
        {
          integration_type_id: 'autenticacao',
          platform_id: 'custom_login_url',
          url: '{origin}/customer/dravik/custom_auth/',
        },
      ],
    },
    DRAVIK_PEOPLE,
    now,
  );
