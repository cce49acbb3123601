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
  /** number of the load's arguments; fewer mean that it has not run yet */
  count: number;
  /** data in the store; if there is none, nothing is reloaded */
  shown: (state: StoreState) => object | string;
  /** removes data that is outdated until the load ends */
  clear?: () => ReturnType<typeof clearEntity>;
  load: (...params: unknown[]) => AppThunk<Promise<void>>;
}

/** Describes a reload. The type of `load` checks `count`. */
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

/** Data that a save can reload: the keys above, or any other entity. */
export type Reloadable = ReloadKey | EntityName;

const rowOf = (key: Reloadable): Reload =>
  (RELOADS as Partial<Record<Reloadable, Reload>>)[key] ?? {
    count: 0,
    shown: (state) => selectEntity(state, key as EntityName) as object,
    load: () => repeatLoad(key as EntityName),
  };

/** Repeats the last load of some data after a save has changed it. */
export const reloadData =
  (key: Reloadable): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      const { count, shown, clear, load } = rowOf(key);
      const state = getState();
      const params = selectReloadParams(state, key);
      // A running load also counts: it began before the change, so its result may be outdated.
      const isKnown = Object.keys(shown(state)).length > 0 || selectIsFetching(state, key as EntityName);
      if (params.length !== count || !isKnown) return;
      if (clear) dispatch(clear());
      await dispatch(load(...params));
    } catch (error) {
      dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.loadfailed'))));
      getGeneralCatchError(error);
    }
  };

/** Whether reloading `competitionRound` would load this attempt. */
export const isReloadRoundAttempt = (state: StoreState, attemptId: string | number): boolean =>
  sameId(selectReloadParams(state, 'competitionRound')[4], attemptId);
