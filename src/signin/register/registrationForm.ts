import { isEmailAddress } from '~/core/texts/emailAddress';
import { loginLanguage } from '~/core/translation/loginText';
import type { companyRules } from '~/data/companyRules';
import type { RegistrationData } from './registrationData';

export type RegistrationRules = NonNullable<NonNullable<(typeof companyRules)[string]>['registration']>;

export interface RegistrationForm {
  name: string;
  password: string;
  ConfirmPassword: string;
  /**
   * only the part before the @ if people choose one of the company's domains; the whole address if they typed
   * another domain
   */
  email: string;
  domain: string;
  document: string;
  gender: string;
  language_id: string;
  groups: string;
  perfilMarelto: '' | 'Sim' | 'Não';
}

const emailOf = ({ email, domain }: RegistrationForm, { usesEmailDomain }: RegistrationRules) =>
  usesEmailDomain ? `${email.trim()}@${domain}` : email.trim();

/** Whether people typed a domain that the company doesn't have. */
export const hasOtherDomain = ({ email }: RegistrationForm, { usesEmailDomain }: RegistrationRules) =>
  usesEmailDomain === true && email.includes('@');

/**
 * Whether the e-mail address is invalid. Without a chosen domain it is incomplete, so it is not checked yet.
 */
export const isEmailWrong = (form: RegistrationForm, rules: RegistrationRules) =>
  hasOtherDomain(form, rules) ||
  ((form.domain !== '' || !rules.usesEmailDomain) && !isEmailAddress(emailOf(form, rules)));

/**
 * Moves the domain of a typed e-mail address into the field `domain`, if the company offers that domain. Call
 * this after typing has ended.
 */
export function takeDomain(
  form: RegistrationForm,
  { usesEmailDomain }: RegistrationRules,
  domains: string[],
): RegistrationForm {
  const [email = '', typed] = form.email.trim().split('@');
  const known = domains.length ? domains : [form.domain];
  const domain = known.find((one) => one.toLowerCase() === typed?.toLowerCase());
  return usesEmailDomain && domain ? { ...form, email, domain } : form;
}

/** Fills the form with the data that the company already has. */
export function startForm(
  known: RegistrationData['known'],
  { usesEmailDomain }: RegistrationRules,
): RegistrationForm {
  const [name = '', domain = ''] = known?.email?.split('@') ?? [];
  return {
    name: known?.name ?? '',
    password: '',
    ConfirmPassword: '',
    email: (usesEmailDomain ? name : known?.email) ?? '',
    domain,
    document: known?.document ?? '',
    gender: known?.gender ?? '',
    language_id: known?.language_id ?? loginLanguage(),
    groups: String(known?.groups[0]?.group_id ?? ''),
    perfilMarelto: '',
  };
}

const PLAYER = 2;
const MANAGER = 3;

export function userToSend(
  form: RegistrationForm,
  rules: RegistrationRules,
  { trackIds, isKnown }: { trackIds: number[]; isKnown: boolean },
) {
  const email = emailOf(form, rules);
  const game_profile_id = form.perfilMarelto === 'Não' ? MANAGER : PLAYER;
  return {
    name: form.name.trim(),
    email,
    login: email,
    status: isKnown || rules.needsNoApproval === true,
    external_code: null,
    document: form.document,
    // People who activate an existing account keep their password if they type no new one.
    ...(form.password && { password: form.password }),
    language_id: rules.asksNoLanguage && rules.asksTrade ? 'pt-BR' : form.language_id,
    gender: rules.sendsNoGender ? '' : form.gender,
    tracks: trackIds.map((track_id) => ({ track_id, game_profile_id })),
    groups: form.groups ? [Number(form.groups)] : [],
    autoRegister: !isKnown && !rules.needsNoApproval,
  };
}
