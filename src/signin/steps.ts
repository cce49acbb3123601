import type { ComponentType } from 'react';
import type { LoginTextKey } from '~/data/loginTexts';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { LoginFormAuth } from './LoginFormAuth';
import { LoginFormCustomer } from './LoginFormCustomer';
import { LoginFormResetPassword, ResetPasswordSent } from './LoginFormResetPassword';
import type { SignInInstance } from './useSignInInstance';

export type LoginStep =
  | 'customer'
  | 'auth'
  | 'resetpassword'
  | 'resetsent'
  | 'changepassword'
  | 'passwordexpired'
  | 'login'
  | 'mfa'
  | 'totp'
  | 'tolvar'
  | 'ownPage'
  | 'sleekplan';

/** A sign-in that waits for the second factor: until then `key` opens no session. */
export interface MfaChallenge {
  key: string;
  client_id?: string;
  device?: string;
  /** e-mail address for the code; empty if the person has none yet */
  email: string;
  /** name of the authenticator app, if the company uses one */
  authenticator?: string;
}

/** The person who is signing in, as far as known. */
export interface SignInPerson {
  customerId: string;
  login: string;
  userId: string;
  challenge?: MfaChallenge;
  /** credentials for the company's own systems, as the person typed them */
  atCompany?: TypedAtCompany;
}

export interface TypedAtCompany {
  login: string;
  /** the person is an employee; companies may keep employees in a system of their own */
  is_employee?: boolean;
}

/** Functions that leave a step of the sign-in. They do nothing once another step is shown. */
export interface StepWays {
  /** opens another step, or another view of a step */
  goTo: (step: LoginStep, person?: Partial<SignInPerson>, view?: string) => void;
  /** opens the previous step, like the browser's Back */
  goBack: () => void;
  /** opens the company's first step */
  startAgain: (person?: Partial<SignInPerson>) => void;
  /**
   * signs in to this application with a sign-in key, or sends the key to `redirectUri` if `keyReceiver`
   * permits that address
   */
  enter: (key: string, redirectUri?: string) => Promise<void>;
}

export interface StepProps extends StepWays {
  instance: SignInInstance;
  person: SignInPerson;
  /** view that the step shows, such as "help" in the step "totp"; undefined for the step's first view */
  view?: string;
}

interface StepRow {
  /** undefined if the step shows its own title */
  title?: LoginTextKey;
  Step: ComponentType<StepProps>;
}

const changePassword = () => import('./LoginFormChangePassword');

/** Steps that few people see are loaded on demand. */
export const STEPS: Record<LoginStep, StepRow> = {
  customer: { title: 'Boas-vindas', Step: LoginFormCustomer },
  auth: { title: 'Boas-vindas', Step: LoginFormAuth },
  resetpassword: { title: 'Redefinir-senha', Step: LoginFormResetPassword },
  resetsent: { title: 'Redefinir-senha', Step: ResetPasswordSent },
  changepassword: {
    title: 'Crie-nova-senha',
    Step: lazyScreen(changePassword, 'LoginFormChangePassword'),
  },
  passwordexpired: {
    title: 'Crie-nova-senha',
    Step: lazyScreen(changePassword, 'LoginFormPasswordExpired'),
  },
  login: { Step: lazyScreen(() => import('./secondFactor/LoginNeeded'), 'LoginNeeded') },
  mfa: {
    Step: lazyScreen(
      () => import('./secondFactor/LoginFormMultiFactorAuthentication'),
      'LoginFormMultiFactorAuthentication',
    ),
  },
  totp: { Step: lazyScreen(() => import('./secondFactor/LoginFormTOTP'), 'LoginFormTOTP') },
  tolvar: {
    title: 'Boas-vindas',
    Step: lazyScreen(() => import('./special/LoginFormAuthTolvar'), 'LoginFormAuthTolvar'),
  },
  ownPage: {
    title: 'Boas-vindas',
    Step: lazyScreen(() => import('./special/OwnPageForm'), 'OwnPageForm'),
  },
  sleekplan: {
    title: 'Boas-vindas',
    Step: lazyScreen(() => import('./special/LoginFormAuthSleekplan'), 'LoginFormAuthSleekplan'),
  },
};
