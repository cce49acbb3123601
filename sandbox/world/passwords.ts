/*
 * Checks a new password against an instance's settings and then stores it on the account. Both
 * checks throw before anything is written, so a refused password leaves the account as it was. An
 * empty password is refused under any settings, while the strength rules and the ban on reuse
 * apply only with `enable_strong_password`.
 */
import { refuseAccount } from '../kit/refusal';
import type { Instance } from './instance';
import type { Account } from './people';
import { isEnabled } from './settings';

const REMEMBERED = 10;

/** Rules for strong passwords, each with its error message. */
const STRONG_PASSWORD: [RegExp, string][] = [
  [/^.{8,20}$/s, 'A senha deve ter entre 8 e 20 caracteres.'],
  [/\d/, 'A senha deve possuir ao menos um número.'],
  [/(?=.*\p{Lu})(?=.*\p{Ll})/su, 'A senha deve possuir letras maiúsculas e minúsculas.'],
  [/[^\p{L}\d\s]/u, 'A senha deve possuir ao menos um caractere especial.'],
];

export function checkPasswordRules({ settings }: Instance, password: string) {
  if (!password) throw refuseAccount('Informe a nova senha.');
  if (!isEnabled(settings, 'enable_strong_password')) return;
  const broken = STRONG_PASSWORD.find(([rule]) => !rule.test(password));
  if (broken) throw refuseAccount(broken[1]);
}

/** Sets a new password and clears all flags that ask for one. */
export function setPassword(instance: Instance, account: Account, password: string) {
  checkPasswordRules(instance, password);
  // Must be built before `password` is overwritten below, because the current password goes in
  // front of the older ones. With 10 older ones, the last drops out. The list is also kept while
  // the setting is off, so switching it on takes earlier passwords into account.
  const used = [account.password, ...account.previous_passwords].slice(0, REMEMBERED);
  if (isEnabled(instance.settings, 'enable_strong_password') && used.includes(password)) {
    throw refuseAccount('A senha deve ser diferente das últimas 10 senhas cadastradas.');
  }
  Object.assign(account, { previous_passwords: used, password, temporary_password: undefined });
  account.must_change_password = false;
  account.is_password_expired = false;
}
