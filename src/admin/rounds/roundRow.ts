import { sameId } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { selectResult, selectResults } from '~/core/store/entities';
import type { AppDispatch, AppThunk, StoreState } from '~/core/store/store';
import { readDate } from '~/core/time/dates';
import { selectTranslate, translateAsync } from '~/core/translation/translate';
import { nextOrder, proposeDefaultName } from '../kit/defaultName';
import { switchedOff, type Together } from '../kit/editors/mergeChanges';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import { defineRecordLoad, type SideLoad } from '../kit/editors/useRecordLoads';
import { DRAW_FIELDS } from './activities/drawRules';
import { loadRoundActivities } from './activities/roundActivityLinks';
import { loadAttempts } from './attempts/attempts';
import { closingLoss } from './period';
import { SWITCHES } from './roundCleaning';
import {
  loadRoundAcknowledgement,
  loadRoundFeedback,
  loadRoundNotRecurrent,
  loadRoundRecurrent,
  ROUND_KINDS,
} from './roundRecords';
import { mayManageAttempts, mayManageRounds } from './roundRights';
import { isActive, loadAllRounds, reprocessingRoundLateAttemptsAsync } from './rounds';
import type { RoundValues } from './roundValues';

const NAME = 'vyx.admin.General.Module';

const loadTrackOfRound = defineRecordLoad('track__inEditor', 'tracks');

const loadOthers =
  (customerId: string, competitionId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(translateAsync(NAME));
    await dispatch(loadAllRounds(customerId, { competitionId, status: 'all' }));
  };

const ofStored = <Start extends AppThunk<Promise<void>>>(
  entity: SideLoad['entity'],
  load: (customerId: string, roundId: string) => Start,
) => ({
  entity,
  load: (customerId: string, { roundId }: Record<string, string>) =>
    roundId ? load(customerId, roundId) : undefined,
});

/**
 * Loads the environment's other modules, also inactive ones, and the track, on which the fields for pictures
 * depend.
 */
export const needsOfRound: SideLoad[] = [
  {
    entity: 'roundsAll',
    load: (customerId, { competitionId }) =>
      competitionId ? loadOthers(customerId, competitionId) : undefined,
  },
  {
    entity: 'track__inEditor',
    load: (customerId, { trackId }) => (trackId ? loadTrackOfRound(customerId, trackId) : undefined),
  },
];

/**
 * Requests a module as each of the special kinds (individual goal, thanking colleagues, feedback), because
 * the page's address doesn't tell the kind. At most one request returns a record.
 */
export const specialKinds = [
  ofStored('roundRecurrent', loadRoundRecurrent),
  ofStored('roundAcknowledgements', loadRoundAcknowledgement),
  ofStored('roundFeedbacks', loadRoundFeedback),
];

/**
 * Loads the attempts only for administrators who may delete attempts, since the service refuses all others.
 */
const loadKnownAttempts =
  (customerId: string, roundId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (mayManageAttempts(getState())) await dispatch(loadAttempts(customerId, roundId));
  };

/** Data that the editors need beside the module. */
export const needsOfEditor = [
  ...needsOfRound,
  ofStored('roundActivities', loadRoundActivities),
  ofStored('attempts', loadKnownAttempts),
];

const KINDS = ['recurrents', 'feedbacks', 'acknowledgements', 'notRecurrents'] as const;

const openKind = (state: StoreState) => KINDS.find((kind) => selectResult(state, ROUND_KINDS[kind].entity));

export const hasRoundInEditor = (state: StoreState) => openKind(state) !== undefined;
/** Kind of the open module. New modules have the kind for ordinary activities. */
export const kindInEditor = (state: StoreState) => openKind(state) ?? 'notRecurrents';

/**
 * Whether the administrator may edit the open module's general settings. For an individual goal
 * (`recurrents`), the editor of its activity changes them instead.
 */
export const mayEditGeneral = (state: StoreState) =>
  mayManageRounds(state) && kindInEditor(state) !== 'recurrents';

/** An unused name for a new module, and the place behind the track's other modules. */
export function nameAndPlace(state: StoreState, trackId: string | undefined) {
  const others = selectResults(state, 'roundsAll').filter(
    (round) => isActive(round) && sameId(round.trackId, trackId),
  );
  const names = others.map(({ name }) => name);
  return { name: proposeDefaultName(selectTranslate(state)(NAME), names), order: nextOrder(others) };
}

export const storedRound = (state: StoreState) =>
  selectResult(state, ROUND_KINDS[kindInEditor(state)].entity) as RoundValues | undefined;

/** How the editors of modules load, find and save a module. */
export const roundRow = {
  entity: 'roundNotRecurrent',
  load: loadRoundNotRecurrent,
  parts: specialKinds,
  param: 'roundId',
  id: 'round_id',
  within: 'trackId',
  together: ((versions) => [DRAW_FIELDS, ...switchedOff(SWITCHES, versions)]) as Together<RoundValues>,
  findNew: {
    by: 'name',
    list: (customerId: string, { track_id: trackId }: RoundValues) =>
      loadAllRounds(customerId, { trackId, status: 'all' }),
  },
  path: (_: RoundValues, { state }: { state: StoreState }) => ROUND_KINDS[kindInEditor(state)].path,
  find: (state: StoreState) => selectResult(state, ROUND_KINDS[kindInEditor(state)].entity),
  losses: (round: RoundValues, { state }: SaveContext) =>
    round.is_link_module_type ? [] : closingLoss(round, storedRound(state)),
  gone: {
    why: 'vyx.admin.RoundForm.MessageAlertWarning',
    description: 'vyx.admin.RoundForm.MessageAlertWarningDescription',
    back: 'vyx.admin.RoundForm.Back',
  },
  reload: ['competitionRound', 'competitionTracks'],
} as const;

/**
 * If a module now ends later than before, some late attempts are in time, so the service grades them again in
 * the background.
 */
export const reprocessIfLater = (round: RoundValues, { state, customerId, userId }: SaveContext) => {
  const before = storedRound(state);
  const isLater = before && readDate(round.end_date ?? '') > readDate(before.end_date ?? '');
  if (!isLater || !round.enable_reprocessing_late_attempts) return [];
  const { round_id = 0, track_id } = round;
  const request = reprocessingRoundLateAttemptsAsync(customerId, round_id, track_id, userId);
  return [async (dispatch: AppDispatch) => void dispatch(request).catch(logFailure)];
};
