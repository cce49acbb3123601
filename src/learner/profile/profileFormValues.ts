import { maskitoTransform } from '@maskito/core';
import { pickBy } from 'es-toolkit';
import { isValidCpf } from '~/core/texts/cpf';
import { isEmailAddress } from '~/core/texts/emailAddress';
import { CPF_MASK } from '~/shell/ui/inputs/masks';
import type { Profile } from './profileData';

export interface ProfileForm {
  password: string;
  ConfirmPassword: string;
  email: string;
  document: string;
  gender: string;
  language_id: string;
}

/**
 * Whether the person's document is a CPF, the Brazilian tax number. People from abroad have other documents,
 * which can't be changed here.
 */
export const hasCpf = ({ record: { document } }: Profile) =>
  !document || /^\d{11}$/.test(document.replace(/[.\s-]/g, ''));

export const startForm = (profile: Profile, languageNow = profile.record.language_id): ProfileForm => {
  const { email, document, gender } = profile.record;
  return {
    password: '',
    ConfirmPassword: '',
    email: email ?? '',
    document: hasCpf(profile) ? maskitoTransform(document ?? '', CPF_MASK) : (document ?? ''),
    gender: gender ?? '',
    language_id: languageNow,
  };
};

/** Checks only changed fields, because invalid or missing data from the company must not block the form. */
export function faultsOf(profile: Profile, form: ProfileForm) {
  const start = startForm(profile);
  const isNew = (field: 'email' | 'document') => form[field] !== '' && form[field] !== start[field];
  return {
    email: isNew('email') && !isEmailAddress(form.email),
    document: isNew('document') && hasCpf(profile) && !isValidCpf(form.document),
    ConfirmPassword: form.password !== form.ConfirmPassword,
  };
}

/** The changed fields, without the password. */
export const changesIn = (start: ProfileForm, { password, ConfirmPassword, ...data }: ProfileForm) =>
  pickBy(data, (value, field) => value !== start[field]);

/** The service expects the whole record, not only the changes. */
export const recordToSend = ({ record, track }: Profile, changes: Partial<ProfileForm>) => ({
  ...record,
  ...changes,
  groups: record.groups.map(({ group_id }) => group_id),
  tracks: [track],
});
