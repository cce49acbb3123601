import type { SettingsFormValues } from '~/core/settings';

/** A setting as it is sent to be saved. */
export interface SettingChange {
  setting_id: string;
  enabled: unknown;
  value: unknown;
}

const FIELD = /__(enabled|value)$/;

/**
 * The settings that a form has changed, each to be saved by itself. Both sides name a setting's two fields by its id
 * with "__enabled" and "__value"; what the form leaves out stays as it is stored.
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
