import type { LoginText, LoginTextKey } from './loginTexts';

interface RegistrationRules {
  /** the address is typed without its domain, which is chosen, and the taxpayer's number is asked for */
  usesEmailDomain?: boolean;
  /** new accounts need no approval */
  needsNoApproval?: boolean;
  asksNoGender?: boolean;
  /** the service gets none, whatever is chosen */
  sendsNoGender?: boolean;
  asksNoLanguage?: boolean;
  /** asks for a trade, which decides the part that people play in their tracks */
  asksTrade?: boolean;
  /** how many additional fields and choices must be filled in, where the company has some */
  leastValues?: number;
  /** the only groups to choose from */
  groupIds?: number[];
}

/** What is a company's own on the page where its people sign in, `customer/<its id>/custom_auth/`. */
interface SignInPage {
  /** has the company's systems judge what is typed; below the address of the serverless service */
  service: string;
  /** the caption of what people are known by */
  login: LoginText;
  /** employees, whom other systems know than everybody else, say that they are; their login has a dot, and no domain */
  employee?: { checkbox: LoginText; login: LoginText };
}

/** What single companies have had made for them. */
interface CompanyRules {
  /** the step in which their people prove who they are, where the company has a sign-in service of its own */
  signInStep?: 'tolvar';
  signInPage?: SignInPage;
  /** the sign-in form leaves for the company's own sign-in page at once */
  startsOwnSignIn?: boolean;
  /** how their people register themselves */
  registration?: RegistrationRules;
  /** who has earned certificates is asked for by everybody's id, however many a search has found */
  namesAllCertified?: boolean;
  /** each new person needs an e-mail address */
  needsEmail?: boolean;
  /** the names of their skills are told whole, however long */
  hasLongSkillNames?: boolean;
  /** a report of its own, made anew each year: what the catalogue calls it, and its address below the company's */
  scoreReport?: { description: string; path: string };
  /** ids of the reports that it can also have as PDF */
  pdfReportIds?: number[];
  /** their wording of the sign-in form */
  loginTexts?: Partial<Record<LoginTextKey, LoginText>>;
}

/** By company id; everybody else has none. */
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
