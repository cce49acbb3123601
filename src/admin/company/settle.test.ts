/*
 * Checks how `settle` corrects a form's values before a save. The table covers corrections that
 * follow from the values alone, and the last test covers those that also depend on what was
 * stored.
 */
import { expect, test } from 'vitest';
import { settle } from './settle';

const TWO_FACTORS = 'enable_two_factor_authentication';
const APPROVERS = `${TWO_FACTORS}_admins`;
const approvedBy = (value: string, enabled = true) => ({
  [`${APPROVERS}__enabled`]: enabled,
  [`${APPROVERS}__value`]: value,
});
const method = (value: string, enabled = true) => ({
  [`${TWO_FACTORS}__enabled`]: enabled,
  [`${TWO_FACTORS}__value`]: value,
});

// The third item of a row holds just the fields that should change, so an empty object means that
// the values pass through as they are.
test.each([
  ['an app keeps who approves it', { ...method('TOTP Microsoft Authenticator'), ...approvedBy('a@x') }, {}],
  [
    'an app has approvals',
    { ...method('TOTP Google Authenticator'), ...approvedBy('a@x', false) },
    approvedBy('a@x'),
  ],
  ['codes by e-mail need no approval', { ...method('OTP'), ...approvedBy('a@x') }, approvedBy('', false)],
  ['nor does a password alone', { ...method('TOTP', false), ...approvedBy('a@x') }, approvedBy('', false)],
  ['who never had them gets none', method('OTP'), {}],
  [
    'a lock without hours is off',
    { scheduled_lock__enabled: true, scheduled_lock__value: '  ' },
    { scheduled_lock__enabled: false, scheduled_lock__value: null },
  ],
  [
    'a chat without its token is off',
    { support_chat_token_riridoVid__enabled: true, support_chat_token_riridoVid__value: '' },
    { support_chat_token_riridoVid__enabled: false },
  ],
])('values are completed before a save: %s', (_, values, settled) => {
  // Nothing is stored here, so the rule that empties values on switching off cannot apply.
  expect(settle(values, {})).toEqual({ ...values, ...settled });
});

test('switching off a setting that works by its value empties the value', () => {
  const title = (enabled: boolean, value: string) => ({
    url_title__enabled: enabled,
    url_title__value: value,
  });
  // The stored switch makes the difference: going from on to off empties 'Escola', while a setting
  // that was already off keeps it.
  expect(settle(title(false, 'Escola'), title(true, 'Escola'))).toEqual(title(false, ''));
  expect(settle(title(false, 'Escola'), title(false, 'Escola'))).toEqual(title(false, 'Escola'));
});
