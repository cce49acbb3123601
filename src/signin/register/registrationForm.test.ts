/*
 * Checks the user that `userToSend` builds from one form under the rules of four companies. The
 * rules come from the real `companyRules`, so changing a company there can fail its row here.
 */
import { expect, it } from 'vitest';
import { companyRules } from '~/data/companyRules';
import { type RegistrationForm, userToSend } from './registrationForm';

const FORM: RegistrationForm = {
  name: 'Rui Paz',
  password: 'Aprender#1',
  ConfirmPassword: 'Aprender#1',
  email: 'rui@company.example',
  domain: '',
  document: '',
  gender: 'M',
  language_id: 'en-US',
  groups: '12',
  perfilMarelto: '',
};

const WAITS = { status: false, autoRegister: true };
const MANAGER = [{ track_id: 1, game_profile_id: 3 }];

// In the last row, name and domain are joined into the login, and the answer `Não` yields game
// profile 3. The language becomes `pt-BR` although the form says `en-US`.
it.each([
  ['aurora', {}, { ...WAITS, gender: 'M', language_id: 'en-US', groups: [12] }],
  ['vostrel', {}, { status: true, autoRegister: false }],
  ['pelunda', {}, { ...WAITS, gender: '' }],
  [
    'marelto',
    { email: 'rui', domain: 'marelto.example', perfilMarelto: 'Não' } as const,
    { ...WAITS, gender: '', language_id: 'pt-BR', login: 'rui@marelto.example', tracks: MANAGER },
  ],
])('%s registers people by its own rules', (customerId, entered, expected) => {
  const rules = companyRules[customerId]?.registration ?? {};
  const user = userToSend({ ...FORM, ...entered }, rules, { trackIds: [1], isKnown: false });
  // Compares just the listed properties, so each row names what matters for its company.
  expect(user).toMatchObject(expected);
});
