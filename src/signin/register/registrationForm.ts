import type { companyRules } from '~/data/companyRules';

export type RegistrationRules = NonNullable<NonNullable<(typeof companyRules)[string]>['registration']>;

export interface RegistrationForm {
  name: string;
  password: string;
  ConfirmPassword: string;
  /** without its domain where that is chosen */
  email: string;
  domain: string;
  document: string;
  gender: string;
  language_id: string;
  groups: string;
  perfilMarelto: '' | 'Sim' | 'Não';
}

export const emailOf = ({ email, domain }: RegistrationForm, { usesEmailDomain }: RegistrationRules) =>
  usesEmailDomain ? `${email}@${domain}` : email.trim();

const PLAYER = 2;
const MANAGER = 3;

/** The person as the service takes them. */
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
    password: form.password,
    language_id: rules.asksNoLanguage && rules.asksTrade ? 'pt-BR' : form.language_id,
    gender: rules.sendsNoGender ? '' : form.gender,
    tracks: trackIds.map((track_id) => ({ track_id, game_profile_id })),
    groups: [Number(form.groups)],
    autoRegister: !isKnown && !rules.needsNoApproval,
  };
}
