import type { EntityName } from '~/core/store/entityBodies';
import {
  clearComplementaryMaterials,
  loadComplementaryMaterials,
} from '../environment/complementaryMaterials';
import {
  loadCompetitionCustomBackground,
  selectCompetitionCustomBackground,
} from '../environment/customBackground';
import { loadCompetition, selectCompetition } from '../environment/environment';
import { loadCompetitionMenuItems } from '../environment/menu';
import { loadCompetitionSettings } from '../environment/settings';
import {
  loadUserCompetition,
  loadUserCompetitions,
  selectUserCompetition,
} from '../environment/userCompetitions';
import { loadUserRelated, selectUserRelated } from '../environment/userRelated';
import { getGeneralCatchError } from '../http/errors';
import { sameId } from '../legacy';
import { addNotificationWarning } from '../notifications/notices';
import { clearCompetitionRoundAnswer, loadCompetitionRound } from '../round/loads';
import { selectRound } from '../round/selectors';
import { selectCompetitionSettings } from '../settings';
import { type clearEntity, selectEntity } from '../store/entities';
import { selectIsFetching } from '../store/services';
import type { AppThunk, StoreState } from '../store/store';
import { selectReloadParams } from '../store/ui';
import { loadCompetitionTracks, selectCompetitionTracksEntity } from '../tracks/competitionTracks';
import { translateAsync } from '../translation/translate';
import { repeatLoad } from './defineLoad';
import type { ReloadKey } from './reloadKeys';

interface Reload {
  /** how many arguments must have been recorded */
  count: number;
  /** what was loaded; without anything there is nothing to bring up to date. An empty list may get its first row. */
  shown: (state: StoreState) => object | string;
  /** empties what would be out of date meanwhile */
  clear?: () => ReturnType<typeof clearEntity>;
  load: (...params: unknown[]) => AppThunk<Promise<void>>;
}

/** One row, with its number of arguments held against the load's own. */
function reload<Args extends unknown[]>(
  count: Args['length'],
  load: (...args: Args) => AppThunk<Promise<void>>,
  shown: Reload['shown'],
  clear?: Reload['clear'],
): Reload {
  return { count, load: load as Reload['load'], shown, clear };
}

const RELOADS: Record<ReloadKey, Reload> = {
  competition: reload(2, loadCompetition, (state) => selectCompetition(state)),
  competitionCustomBackground: reload(2, loadCompetitionCustomBackground, selectCompetitionCustomBackground),
  competitionMenuItems: reload(2, loadCompetitionMenuItems, (state) =>
    selectEntity(state, 'competitionMenuItems'),
  ),
  competitionRound: reload(5, loadCompetitionRound, selectRound, clearCompetitionRoundAnswer),
  competitionSettings: reload(3, loadCompetitionSettings, (state) => selectCompetitionSettings(state)),
  competitionSettingsInEditor: reload(3, loadCompetitionSettings, (state) =>
    selectCompetitionSettings(state, true),
  ),
  competitionTracks: reload(3, loadCompetitionTracks, selectCompetitionTracksEntity),
  complementaryMaterials: reload(
    2,
    loadComplementaryMaterials,
    (state) => selectEntity(state, 'complementaryMaterials'),
    clearComplementaryMaterials,
  ),
  userCompetition: reload(3, loadUserCompetition, selectUserCompetition),
  userCompetitions: reload(2, loadUserCompetitions, (state) => selectEntity(state, 'userCompetitions')),
  userRelated: reload(3, loadUserRelated, selectUserRelated),
};

/** What a save may have changed: what has a row here, and any other entity. */
export type Reloadable = ReloadKey | EntityName;

const rowOf = (key: Reloadable): Reload =>
  (RELOADS as Partial<Record<Reloadable, Reload>>)[key] ?? {
    count: 0,
    shown: (state) => selectEntity(state, key as EntityName) as object,
    load: () => repeatLoad(key as EntityName),
  };

/** Runs the last load of a kind again, with its arguments, after a save has changed the data. */
export const reloadData =
  (key: Reloadable): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      const { count, shown, clear, load } = rowOf(key);
      const state = getState();
      const params = selectReloadParams(state, key);
      // What is still on its way was asked for before the change.
      const isKnown = Object.keys(shown(state)).length > 0 || selectIsFetching(state, key as EntityName);
      if (params.length !== count || !isKnown) return;
      if (clear) dispatch(clear());
      await dispatch(load(...params));
    } catch (error) {
      dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.loadfailed'))));
      getGeneralCatchError(error);
    }
  };

/** Whether the module that would be loaded again is this attempt. */
export const isReloadRoundAttempt = (state: StoreState, attemptId: string | number): boolean =>
  sameId(selectReloadParams(state, 'competitionRound')[4], attemptId);
