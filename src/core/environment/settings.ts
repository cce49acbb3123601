import { query } from '../http/queries';
import { save } from '../http/saves';
import { defineLoad } from '../loads/defineLoad';
import { ReloadKey } from '../loads/reloadKeys';
import { clearEntity, copyOf } from '../store/entities';

type Id = string | number;

export const loadCompetitionSettings = defineLoad({
  request: (customerId: Id, competitionId: Id, inEditor?: boolean) => ({
    name: copyOf('competitionSettings', inEditor),
    url: `/${customerId}/competitions/${competitionId}/settings`,
    isPersistent: !inEditor,
    shouldUseOfflineData: !inEditor,
  }),
  reload: ([customerId, competitionId, inEditor = false]) => [
    inEditor ? ReloadKey.competitionSettingsInEditor : ReloadKey.competitionSettings,
    customerId,
    competitionId,
    inEditor,
  ],
});

export const clearCompetitionSettings = (inEditor = false) =>
  clearEntity(copyOf('competitionSettings', inEditor));

/** One setting as the service sends it, beside the store. */
export const loadCompetitionSettingsAsync = (customerId: Id, competitionId: Id, settingId: string) =>
  query<{ result: { setting_id: string; enabled: boolean; value: string } }>({
    url: `/${customerId}/competitions/${competitionId}/settings/${settingId}`,
  });

type SettingName = { setting_id: string } | { settingId: string };

type SettingSave = SettingName & {
  customerId: Id;
  competitionId: Id;
  enabled?: boolean;
  value?: string | number | null;
  /** id of the person who changes it */
  modifiedBy?: Id;
  disableSuccessMessage?: boolean;
};

export function putCompetitionSettingAsync(setting: SettingSave) {
  const { customerId, competitionId, disableSuccessMessage: silent } = setting;
  const settingId = 'setting_id' in setting ? setting.setting_id : setting.settingId;
  const url = `/${customerId}/competitions/${competitionId}/settings/${settingId}`;
  return save({ url, method: 'put', data: setting }, { silent });
}
