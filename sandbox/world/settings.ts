/** A switch of an instance or of an environment. */
export interface Setting {
  setting_id: string;
  enabled: boolean;
  /** numbers, addresses and markup travel as text too */
  value: string;
}

/** Settings written short: `true` or `false` for a bare switch, a text for one that is on with a value. */
export const settingsOf = (short: Record<string, boolean | string>): Setting[] =>
  Object.entries(short).map(([setting_id, value]) => ({
    setting_id,
    enabled: value !== false,
    value: typeof value === 'string' ? value : '',
  }));

export const sameId = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

export const findSetting = (settings: Setting[], id: string) =>
  settings.find(({ setting_id }) => sameId(setting_id, id));

/** The setting's value while it is switched on. */
export function enabledValue(settings: Setting[], id: string): string | undefined {
  const setting = findSetting(settings, id);
  return setting?.enabled ? setting.value : undefined;
}

export const isEnabled = (settings: Setting[], id: string) => enabledValue(settings, id) !== undefined;

/** What a settings form sends for one switch; either spelling of the id is in use. */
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
