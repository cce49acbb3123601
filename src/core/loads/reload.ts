import type { EntityName } from '~/core/store/entityBodies';
import { getGeneralCatchError } from '../http/errors';
import { sameId } from '../legacy';
import { addNotificationWarning } from '../notifications/notices';
import { clearEntity, selectEntity } from '../store/entities';
import { selectIsFetching } from '../store/services';
import type { AppThunk, StoreState } from '../store/store';
import { selectReloadParams } from '../store/ui';
import { translateAsync } from '../translation/translate';
import { repeatLoad } from './defineLoad';

/**
 * Once the module is reloaded, removes the reply to the last answer, which players read first although it is
 * older. Removing it earlier would take learners back to the first activity.
 */
const preferNewer =
  (before: StoreState): AppThunk =>
  (dispatch, getState) => {
    const isSame = (name: EntityName) => selectEntity(getState(), name) === selectEntity(before, name);
    if (!isSame('competitionRound') && isSame('competitionRoundAnswer'))
      dispatch(clearEntity('competitionRoundAnswer'));
  };

/** Repeats the last load of an entity after a save has changed its data, unless no screen has needed it. */
export const reloadData =
  (name: EntityName): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    // A load that is still running also needs repeating: it began before the change, so its result may be
    // outdated.
    const isKnown =
      Object.keys(selectEntity(state, name) as object).length > 0 || selectIsFetching(state, name);
    if (!isKnown) return;
    try {
      await dispatch(repeatLoad(name));
      if (name === 'competitionRound') dispatch(preferNewer(state));
    } catch (error) {
      dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.loadfailed'))));
      getGeneralCatchError(error);
    }
  };

/** Whether reloading `competitionRound` would load this attempt. */
export const isReloadRoundAttempt = (state: StoreState, attemptId: string | number): boolean =>
  sameId(selectReloadParams(state, 'competitionRound')[4], attemptId);
