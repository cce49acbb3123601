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
 * Writes a setting into the copy that forms compare their values with. A load would do that later, or fail: until then a
 * form that stays open takes the setting's old state for unchanged. Without a record nobody knows its state.
 */
const noteStored =
  (settingId: string, record?: ReturnType<typeof recordOf>, competitionId?: Id): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const name = competitionId ? 'competitionSettings__inEditor' : 'instanceSettings';
    const body = selectEntity(state, name);
    const [, shownId] = selectReloadParams(state, ReloadKey.competitionSettingsInEditor);
    if (!body.results || (competitionId && !sameId(shownId, competitionId))) return;
    const stored = body.results.find((setting) => setting.settingId === settingId);
    const results = body.results.filter((setting) => setting !== stored);
    if (record) results.push({ ...stored, settingId, enabled: record.enabled, value: record.value });
    dispatch(setEntity(name, { ...body, results }));
  };

const saveOne =
  (change: SettingChange, competitionId?: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId: modifiedBy } = selectIdentity(getState());
    const record = recordOf(change);
    const disableSuccessMessage = true;
    const request = competitionId
      ? putCompetitionSettingAsync({
          ...record,
          customerId,
          competitionId,
          modifiedBy,
          disableSuccessMessage,
        })
      : putInstanceSettingAsync({ ...record, customerId }, { silent: true });
    try {
      await dispatch(request);
      dispatch(noteStored(record.setting_id, record, competitionId));
    } catch (error) {
      // The service may have saved what it gave no answer to. The company's settings are loaded again in any case.
      if (competitionId) dispatch(noteStored(record.setting_id, undefined, competitionId));
      throw error;
    }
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
