import type { EntityName } from '~/core/store/entityBodies';
import { sameId } from '../legacy';
import { logFailure } from '../log';
import { addNotificationWarning } from '../notifications/notices';
import { clearEntity, selectEntity } from '../store/entities';
import { selectIsFetching } from '../store/services';
import type { AppThunk, StoreState } from '../store/store';
import { selectReloadParams } from '../store/ui';
import { translateAsync } from '../translation/translate';
import { repeatLoad } from './defineLoad';

/**
 * Removes the reply to the learner's last answer once the module has been reloaded, because selectors prefer
 * that reply although it is older. If the reply were removed earlier, the module would show its first
 * activity again until the reload.
 */
const preferNewer =
  (before: StoreState): AppThunk =>
  (dispatch, getState) => {
    const isSame = (name: EntityName) => selectEntity(getState(), name) === selectEntity(before, name);
    if (!isSame('competitionRound') && isSame('competitionRoundAnswer'))
      dispatch(clearEntity('competitionRoundAnswer'));
  };

/** Loads data again after a save has changed them, if any screen has needed them. */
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
      logFailure(error);
    }
  };

/** Whether a reload of the learner's module would load this attempt. */
export const isReloadRoundAttempt = (state: StoreState, attemptId: string | number): boolean =>
  sameId(selectReloadParams(state, 'competitionRound')[4], attemptId);
