import type { LoginText, LoginTextKey } from './loginTexts';

/** What single companies have had made for them. */
interface CompanyRules {
  /** the step in which their people prove who they are, where the company has a sign-in service of its own */
  signInStep?: 'tolvar';
  /** the sign-in form leaves for the company's own sign-in page at once */
  startsOwnSignIn?: boolean;
  /** their wording of the sign-in form */
  loginTexts?: Partial<Record<LoginTextKey, LoginText>>;
}

/** By company id; everybody else has none. */
export const companyRules: Partial<Record<string, CompanyRules>> = {
  dravik: { startsOwnSignIn: true },
  quendar: {
    startsOwnSignIn: true,
    loginTexts: {
      'Entrar-com-autenticacao-personalizada': [
        'Autenticar com ADFS',
        'Authenticate with ADFS',
        'Autenticarse con ADFS',
      ],
    },
  },
  tolvar: { signInStep: 'tolvar' },
};
