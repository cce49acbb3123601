import { putCompetitionSettingAsync } from '~/core/environment/settings';
import { loadInstanceSettings, putInstanceSettingAsync } from '~/core/instance/loads';
import { sameId } from '~/core/legacy';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { reloadData } from '~/core/reload';
import { selectIdentity } from '~/core/store/auth';
import { selectEntity, setEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { selectReloadParams } from '~/core/store/ui';
import { saveAll } from '../saveAll';
import type { SettingChange } from './settingChanges';

type Id = string | number;

/** A setting as the service takes it. */
const recordOf = ({ setting_id, enabled, value }: SettingChange) => ({
  setting_id,
  enabled: Boolean(enabled),
  value: String(value ?? ''),
});

/**
 * Writes a saved setting into the copy that forms compare their values with. A load would do that later, or fail: until
 * then a form that stays open takes the setting's old state for unchanged.
 */
const noteSaved =
  ({ setting_id: settingId, ...saved }: ReturnType<typeof recordOf>, competitionId?: Id): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const name = competitionId ? 'competitionSettings__inEditor' : 'instanceSettings';
    const body = selectEntity(state, name);
    const [, shownId] = selectReloadParams(state, ReloadKey.competitionSettingsInEditor);
    if (!body.results || (competitionId && !sameId(shownId, competitionId))) return;
    const stored = body.results.find((setting) => setting.settingId === settingId);
    const others = body.results.filter((setting) => setting !== stored);
    dispatch(setEntity(name, { ...body, results: [...others, { ...stored, settingId, ...saved }] }));
  };

const saveOne =
  (change: SettingChange, competitionId?: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId: modifiedBy } = selectIdentity(getState());
    const record = recordOf(change);
    await dispatch(
      competitionId
        ? putCompetitionSettingAsync({
            ...record,
            customerId,
            competitionId,
            modifiedBy,
            disableSuccessMessage: true,
          })
        : putInstanceSettingAsync({ ...record, customerId }, { silent: true }),
    );
    dispatch(noteSaved(record, competitionId));
  };

/**
 * Saves settings of an environment or, without one, of the company; the page beneath follows them at once. Whoever saves
 * them tells that all is saved.
 */
export const saveSettings =
  (settings: SettingChange[], competitionId?: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    try {
      await dispatch(saveAll(settings.map((change) => saveOne(change, competitionId))));
    } finally {
      // Some may have been saved all the same.
      dispatch(competitionId ? reloadData(ReloadKey.competitionSettings) : loadInstanceSettings(customerId));
    }
  };
