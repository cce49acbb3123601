import type { ComponentType } from 'react';
import type { LoginTextKey } from '~/data/loginTexts';
import { lazyScreen } from '~/shell/lazyScreen';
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
  | 'mfa'
  | 'totp'
  | 'tolvar'
  | 'ownPage'
  | 'sleekplan';

/** A sign-in whose key opens nothing until the second factor has passed. */
export interface MfaChallenge {
  key: string;
  client_id?: string;
  device?: string;
  /** where the code goes; empty when the person has no address yet */
  email: string;
  /** name of the app that shows the code, where the company has chosen one */
  authenticator?: string;
}

/** Who signs in, as far as the steps have found out. */
export interface SignInPerson {
  customerId: string;
  login: string;
  userId: string;
  challenge?: MfaChallenge;
  /** what the company's own systems were asked: they may know people by another name than the service does */
  atCompany?: TypedAtCompany;
}

export interface TypedAtCompany {
  login: string;
  /** known to the company's directory, and not to the system that knows everybody else */
  is_employee?: boolean;
}

/** The ways out of a step. They do nothing once the person has left the step. */
export interface StepWays {
  /** on to another step, or to a part of one */
  goTo: (step: LoginStep, person?: Partial<SignInPerson>, view?: string) => void;
  /** to the step before, as the browser's own Back does */
  goBack: () => void;
  /** to the step with which the company's people begin */
  startAgain: (person?: Partial<SignInPerson>) => void;
  /** in, with a sign-in key; `redirectUri` gets it when it may */
  enter: (key: string, redirectUri?: string) => Promise<void>;
}

export interface StepProps extends StepWays {
  instance: SignInInstance;
  person: SignInPerson;
  /** the part of the step that is shown, for those that have several */
  view?: string;
}

interface StepRow {
  /** left out where the step has a title of its own */
  title?: LoginTextKey;
  Step: ComponentType<StepProps>;
}

const changePassword = () => import('./LoginFormChangePassword');

/** Every step of the sign-in. Each leads on by itself; those that few people see are loaded then. */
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
