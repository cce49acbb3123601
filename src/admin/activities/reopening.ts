import { loadCompetitionSettings } from '~/core/environment/settings';
import { selectCompetitionSettings, selectInstanceSettingEnabled } from '~/core/settings';
import type { AppThunk, StoreState } from '~/core/store/store';
import { roundRow } from '../rounds/roundRow';
import { loadActivitiesRelationships, selectRelationships } from './activities';

type Id = string | number;

const hasScreensV2 = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_new_environment_screen');

const isOnInEnvironment = (state: StoreState) =>
  selectCompetitionSettings(state, true).reopen_attempts_when_activity_content_is_changes?.enabled === true;

/**
 * Loads whether administrators may clear learners' attempts. In companies with the classic environment
 * editor, at least one of the activity's environments must allow that.
 */
export const loadReopening =
  (customerId: Id, activityId: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (hasScreensV2(getState())) return;
    await dispatch(loadActivitiesRelationships(customerId, activityId));
    const places = selectRelationships(getState(), activityId);
    for (const competitionId of new Set(places.map((place) => place.competitionId))) {
      await dispatch(loadCompetitionSettings(customerId, competitionId, true));
      if (isOnInEnvironment(getState())) return;
    }
  };

/** Whether administrators may clear learners' attempts after an activity has changed. */
export const mayReopenAttempts = (state: StoreState): boolean =>
  hasScreensV2(state)
    ? roundRow.find(state)?.reopen_attempts_when_activity_content_changes === true
    : isOnInEnvironment(state);
