import type { SettingsFormValues } from '~/core/settings';
import { isSame } from '../kit/form/isSame';

export interface SettingChange {
  setting_id: string;
  enabled: unknown;
  value: unknown;
}

const FIELD = /__(enabled|value)$/;

/**
 * Finds the settings that a form has changed. Each setting has two form fields, named after its id with
 * "__enabled" and "__value". A field that the form lacks keeps its stored value.
 */
export function changedSettings(
  stored: SettingsFormValues,
  values: Record<string, unknown>,
): SettingChange[] {
  const all: Record<string, unknown> = { ...stored, ...values };
  const changed = Object.keys(values).filter((field) => FIELD.test(field) && values[field] !== stored[field]);
  return [...new Set(changed.map((field) => field.replace(FIELD, '')))].map((setting_id) => ({
    setting_id,
    enabled: all[`${setting_id}__enabled`],
    value: all[`${setting_id}__value`],
  }));
}

/** Whether people have changed a setting's switch or its value. */
export const isSettingChanged = (
  setting_id: string,
  values: Record<string, unknown>,
  stored: SettingsFormValues,
): boolean =>
  [`${setting_id}__enabled`, `${setting_id}__value`].some((field) => !isSame(values[field], stored[field]));
