import type { FieldValues } from 'react-hook-form';
import { isSettingChanged } from '../settings/settingChanges';

const isBlank = (value: unknown) => String(value ?? '').trim() === '';

/**
 * Whether people sign in with an authenticator app. An administrator must then be able to approve new ones.
 */
export const usesAuthenticator = (values: FieldValues) =>
  values.enable_two_factor_authentication__enabled === true &&
  String(values.enable_two_factor_authentication__value).includes('TOTP');

/**
 * Returns the error if nobody could approve authenticator apps. Settings that are stored like that must not
 * block other changes.
 */
export function missingApprovers(values: FieldValues, stored: FieldValues) {
  if (!usesAuthenticator(values) || !isBlank(values.enable_two_factor_authentication_admins__value)) return;
  const isChanged = ['enable_two_factor_authentication', 'enable_two_factor_authentication_admins'].some(
    (id) => isSettingChanged(id, values, stored),
  );
  return isChanged ? 'vyx.admin.InstanceForm.NoApprovers' : undefined;
}

/**
 * These settings apply as long as they have a value, even when switched off. Switching one off therefore
 * clears its value.
 */
const IN_FORCE_BY_VALUE = ['redirect_to_url_after_auto_register', 'url_title'];

/**
 * Corrects the form's values before a save: a setting that needs a value, for example, is switched off
 * without one.
 */
export function settle(values: FieldValues, stored: FieldValues): FieldValues {
  const approvers = values.enable_two_factor_authentication_admins__value;
  const settled = { ...values };
  if (usesAuthenticator(values)) settled.enable_two_factor_authentication_admins__enabled = true;
  else if (values.enable_two_factor_authentication_admins__enabled || !isBlank(approvers)) {
    settled.enable_two_factor_authentication_admins__enabled = false;
    settled.enable_two_factor_authentication_admins__value = '';
  }
  if (values.scheduled_lock__enabled && isBlank(values.scheduled_lock__value)) {
    settled.scheduled_lock__enabled = false;
    settled.scheduled_lock__value = null;
  }
  if (values.support_chat_token_riridoVid__enabled && isBlank(values.support_chat_token_riridoVid__value))
    settled.support_chat_token_riridoVid__enabled = false;
  for (const id of IN_FORCE_BY_VALUE) {
    if (stored[`${id}__enabled`] && !values[`${id}__enabled`]) settled[`${id}__value`] = '';
  }
  return settled;
}
