import { putCompetitionSettingAsync } from '~/core/environment/settings';
import { save } from '~/core/http/saves';
import { loadInstanceSettings } from '~/core/instance/loads';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { reloadData } from '~/core/reload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { saveAll } from '../saveAll';
import type { SettingChange } from './settingChanges';

type Id = string | number;

/** Saves settings of an environment or, without one, of the company; the page beneath follows them at once. */
export const saveSettings =
  (settings: SettingChange[], competitionId?: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const saveOne = ({ setting_id, enabled, value }: SettingChange) => {
      const setting = { setting_id, enabled: Boolean(enabled), value: String(value ?? ''), customerId };
      return competitionId
        ? putCompetitionSettingAsync({ ...setting, competitionId, modifiedBy: userId })
        : save({ url: `/${customerId}/infos/settings/${setting_id}`, method: 'put', data: setting });
    };
    try {
      await dispatch(saveAll(settings.map(saveOne)));
    } finally {
      // Some may have been saved all the same.
      dispatch(competitionId ? reloadData(ReloadKey.competitionSettings) : loadInstanceSettings(customerId));
    }
  };
