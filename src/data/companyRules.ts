import type { LoginText, LoginTextKey } from './loginTexts';

interface RegistrationRules {
  /**
   * The registration form asks for the e-mail address without its domain, for a domain from a list, and for a
   * CPF number.
   */
  usesEmailDomain?: boolean;
  needsNoApproval?: boolean;
  asksNoGender?: boolean;
  /** The registration sends an empty gender, even if the person chose one. */
  sendsNoGender?: boolean;
  asksNoLanguage?: boolean;
  /** asks whether the person sells or delivers cars, which decides their profile in tracks */
  asksTrade?: boolean;
  /** least number of additional fields that must be filled in, if the company has any */
  leastValues?: number;
  /** ids of the groups that people can choose from */
  groupIds?: number[];
}

/** The company's own sign-in page, at the address `customer/<customerId>/custom_auth/`. */
interface SignInPage {
  /** path in the serverless service that checks the login and password with the company's systems */
  service: string;
  /** caption of the login field */
  login: LoginText;
  /**
   * checkbox for the company's employees, and caption of the login field for them; their logins contain a
   * dot, but no domain
   */
  employee?: { checkbox: LoginText; login: LoginText };
}

/** Exceptions made for single companies. */
interface CompanyRules {
  /** which first sign-in step to show, for a company with a sign-in service of its own */
  signInStep?: 'tolvar';
  signInPage?: SignInPage;
  /** the sign-in form redirects to the company's own sign-in page at once */
  startsOwnSignIn?: boolean;
  registration?: RegistrationRules;
  /**
   * a search among people with a certificate sends the ids of all matching people to the service, even if
   * there are many
   */
  namesAllCertified?: boolean;
  /** new people need an e-mail address */
  needsEmail?: boolean;
  /** the learner's home shows long names of skills in full */
  hasLongSkillNames?: boolean;
  /**
   * the company's yearly report: its name in the list of reports, and its path below the company's address
   */
  scoreReport?: { description: string; path: string };
  /** ids of the reports that are also available as PDF */
  pdfReportIds?: number[];
  /** replaces texts of the sign-in form */
  loginTexts?: Partial<Record<LoginTextKey, LoginText>>;
}

/** The companies with exceptions, by customer id. */
export const companyRules: Partial<Record<string, CompanyRules>> = {
  bromil: { hasLongSkillNames: true },
  dravik: {
    startsOwnSignIn: true,
    signInPage: {
      service: '/webhook/dravik/dravikIntegration/authenticate',
      login: ['Login (Exemplo: joaos)', 'Login (Example: joaos)', 'Login (Ejemplo: joaos)'],
      employee: {
        checkbox: ['Sou colaborador da Dravik', 'I am an employee of Dravik', 'Soy empleado de Dravik'],
        login: ['Login (Exemplo: joao.silva)', 'Login (Example: joao.silva)', 'Login (Ejemplo: joao.silva)'],
      },
    },
  },
  dunmora: {
    pdfReportIds: [12139, 12140, 12146, 12148, 12149, 12151, 12155, 12704, 12942, 13760],
  },
  gravisol: { registration: { asksNoLanguage: true } },
  marelto: {
    needsEmail: true,
    scoreReport: { description: 'Personalizado: Histórico de pontuação', path: 'reports/mareltoScore' },
    registration: {
      usesEmailDomain: true,
      asksNoGender: true,
      sendsNoGender: true,
      asksNoLanguage: true,
      asksTrade: true,
      leastValues: 3,
    },
  },
  mirtale: { registration: { groupIds: [48483, 48484] } },
  pelunda: { registration: { sendsNoGender: true } },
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
  quirsa: { namesAllCertified: true },
  sarnello: {
    scoreReport: {
      description: 'Personalizado: Trilhas Finalizadas - Status Documentos',
      path: 'reports/sarnelloScore',
    },
  },
  vostrel: { registration: { needsNoApproval: true, asksNoGender: true } },
  tolvar: {
    signInStep: 'tolvar',
    signInPage: {
      service: '/webhook/tolvar/tolvarIntegration/authenticate',
      login: [
        'E-mail (Exemplo: nome.sobrenome@tolvar.example)',
        'Email (Example: name.surname@tolvar.example)',
        'Correo electrónico (Ejemplo: nombre.apellido@tolvar.example)',
      ],
    },
  },
};
