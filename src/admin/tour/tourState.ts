import type { AppThunk, StoreState } from '~/core/store/store';
import { selectCanSeeEditorMode } from '~/core/user/editorMode';
import { selectUserPermissionIds } from '~/core/user/permissions';
import type { EditorCommand } from '~/data/editorCommands';
import { isScreenOffered } from '../rights';
import { screenInUse } from '../screensV2';
import {
  type AnyStage,
  isPage,
  LAST_STAGE,
  showsMenu,
  TOUR_STAGES,
  type TourPlace,
  type TourStage,
} from './stages';
import { areRecordsKnown, isComplete, recordOf, reopenStage } from './tourRecords';

const mayUse = (state: StoreState, command: EditorCommand) =>
  selectCanSeeEditorMode(state) && isScreenOffered(state, screenInUse(state, command));

function isThere(state: StoreState, place: TourPlace): boolean {
  return isPage(place) || mayUse(state, place);
}

/** Whether this administrator can see the place and the menu that a stage explains. */
export const isStageOffered = (state: StoreState, stage: TourStage) =>
  isThere(state, stage.place) &&
  (!stage.leadsTo || mayUse(state, stage.leadsTo)) &&
  (!showsMenu(stage) || selectCanSeeEditorMode(state));

const isOver = (state: StoreState, stage: number) => recordOf(state, stage)?.visible === false;

const isSeen = (state: StoreState, stage: number) =>
  isOver(state, stage) && isComplete(recordOf(state, stage));

/** Whether this administrator has completed all offered stages, even if one is being shown again. */
export const hasSeenTour = (state: StoreState) =>
  TOUR_STAGES.every((row) => !isStageOffered(state, row) || isComplete(recordOf(state, row.stage)));

/** The stage with which the tour continues when people start it by hand; `undefined` if all were seen. */
export const selectNextStage = (state: StoreState): TourStage | undefined =>
  TOUR_STAGES.find((row) => isStageOffered(state, row) && !isSeen(state, row.stage));

/** Stages that start by themselves at a place. While the progress is unknown, none does. */
export function waitingStages(state: StoreState, place: TourPlace): TourStage[] {
  if (!areRecordsKnown(state)) return [];
  return TOUR_STAGES.filter(
    (row) =>
      (row.place === place || screenInUse(state, row.place as EditorCommand) === place) &&
      !isOver(state, row.stage) &&
      isStageOffered(state, row),
  );
}

/**
 * Whether the guided tour still has a stage to show on the page or screen `place`, or on a screen that people
 * open from there.
 */
export const isUnexplained = (state: StoreState, place: TourPlace): boolean =>
  waitingStages(state, place).length > 0 ||
  TOUR_STAGES.some((row) => row.by === place && waitingStages(state, row.place).length > 0);

export function selectCurrentStage(state: StoreState, place: TourPlace): AnyStage | undefined {
  const [first] = waitingStages(state, place);
  if (first || !areRecordsKnown(state)) return first;
  // While the administrator's rights are loading, stages may be missing, so the tour must not end yet.
  const areAllKnown = selectUserPermissionIds(state).length > 0;
  const isLastDue = areAllKnown && !selectNextStage(state) && !isOver(state, LAST_STAGE.stage);
  return isLastDue ? LAST_STAGE : undefined;
}

/** Offers stages again that were closed early, and returns the one to continue with. */
export const resumeTour = (): AppThunk<TourStage | undefined> => (dispatch, getState) => {
  for (const { stage } of TOUR_STAGES) {
    if (isOver(getState(), stage) && !isSeen(getState(), stage)) dispatch(reopenStage(stage));
  }
  return selectNextStage(getState());
};
