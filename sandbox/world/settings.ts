/** A setting of a company or an environment. */
export interface Setting {
  setting_id: string;
  enabled: boolean;
  /** Numbers, addresses and HTML are stored as text, too. */
  value: string;
}

/**
 * Creates settings from a short form: `true` or `false` for a switch, a text for an enabled setting with this
 * value.
 */
export const settingsOf = (short: Record<string, boolean | string>): Setting[] =>
  Object.entries(short).map(([setting_id, value]) => ({
    setting_id,
    enabled: value !== false,
    value: typeof value === 'string' ? value : '',
  }));

export const sameId = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

export const findSetting = (settings: Setting[], id: string) =>
  settings.find(({ setting_id }) => sameId(setting_id, id));

/** Undefined if the setting is switched off or missing. */
export function enabledValue(settings: Setting[], id: string): string | undefined {
  const setting = findSetting(settings, id);
  return setting?.enabled ? setting.value : undefined;
}

export const isEnabled = (settings: Setting[], id: string) => enabledValue(settings, id) !== undefined;

/** A change sent by a settings form. Some forms name the setting in `setting_id`, others in `settingId`. */
export interface SettingChange {
  setting_id?: string;
  settingId?: string;
  enabled?: boolean;
  value?: string | number | null;
}

export function changeSetting(settings: Setting[], id: string, { enabled, value }: SettingChange) {
  let setting = findSetting(settings, id);
  if (!setting) {
    setting = { setting_id: id, enabled: false, value: '' };
    settings.push(setting);
  }
  if (enabled !== undefined) setting.enabled = Boolean(enabled);
  if (value !== undefined) setting.value = value === null ? '' : String(value);
}
