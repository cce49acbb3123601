import { loadInstanceSettings } from '~/core/instance/loads';
import { putInstanceSettingAsync } from '~/core/instance/saves';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { putCompetitionSettingAsync } from '../environments/environmentSaves';
import { saveAll } from '../kit/saveAll';
import type { SettingChange } from './settingChanges';

type Id = string | number;

const recordOf = ({ setting_id, enabled, value }: SettingChange) => ({
  setting_id,
  enabled: Boolean(enabled),
  value: value === null ? null : String(value ?? ''),
});

const saveOne =
  (change: SettingChange, competitionId?: Id): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId, userId: modifiedBy } = selectIdentity(getState());
    const setting = { ...recordOf(change), customerId, disableSuccessMessage: true };
    return dispatch(
      competitionId
        ? putCompetitionSettingAsync({
            ...setting,
            value: setting.value ?? '',
            competitionId,
            modifiedBy,
          })
        : putInstanceSettingAsync(setting, { silent: true }),
    );
  };

/**
 * Saves settings of an environment or, without one, of the company. Reloads them for the page under the open
 * screen. Callers show the notice of success.
 */
export const saveSettings =
  (settings: SettingChange[], competitionId?: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    try {
      await dispatch(saveAll(settings.map((change) => saveOne(change, competitionId))));
    } finally {
      // Reloads the settings even after a failure, because some of them may have been saved.
      dispatch(competitionId ? reloadData('competitionSettings') : loadInstanceSettings(customerId));
    }
  };
