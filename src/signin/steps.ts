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
  | 'sleekplan';

/** A sign-in whose key opens nothing until the second factor has passed. */
export interface MfaChallenge {
  key: string;
  client_id?: string;
  device?: string;
  /** where the code goes; empty when the person has no address yet */
  email: string;
}

/** Who signs in, as far as the steps have found out. */
export interface SignInPerson {
  customerId: string;
  login: string;
  userId: string;
  challenge?: MfaChallenge;
}

export interface StepProps {
  instance: SignInInstance;
  person: SignInPerson;
  goTo: (step: LoginStep, person?: Partial<SignInPerson>) => void;
}

interface StepRow {
  /** left out where the step has a title of its own */
  title?: LoginTextKey;
  Step: ComponentType<StepProps>;
}

const changePassword = () => import('./LoginFormChangePassword');

/** Every step of the sign-in. Each leads on by itself with `goTo`; those that few people see are loaded then. */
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
  sleekplan: {
    title: 'Boas-vindas',
    Step: lazyScreen(() => import('./special/LoginFormAuthSleekplan'), 'LoginFormAuthSleekplan'),
  },
};
