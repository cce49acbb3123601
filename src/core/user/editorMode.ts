import { deviceStorage } from '../device/storage';
import { logFailure } from '../log';
import { selectInstanceSettingEnabled } from '../settings';
import { selectSession } from '../store/auth';
import type { AppThunk, StoreState } from '../store/store';
import { type EditorModeState, editorModeChanged } from '../store/ui';
import { selectIsAdmin, selectIsUserFromOrvaneTeam } from './user';

const STORAGE_KEY = 'editorMode';

export const setEditorMode =
  (enabled: boolean, userId: EditorModeState['userId'], position: EditorModeState['position']): AppThunk =>
  (dispatch) => {
    const mode = { enabled, userId, position };
    deviceStorage.setItem(STORAGE_KEY, JSON.stringify(mode));
    dispatch(editorModeChanged(mode));
  };

/** Switches the administration's editor mode on or off, as it was at the last visit. */
export const loadStoredEditorMode = (): AppThunk => (dispatch) => {
  try {
    const stored = deviceStorage.getItem(STORAGE_KEY);
    if (stored) dispatch(editorModeChanged(JSON.parse(stored) as EditorModeState));
  } catch (error) {
    logFailure(error);
  }
};

const OFF: Partial<EditorModeState> = {};

const selectEditorMode = (state: StoreState): Partial<EditorModeState> => state.ui.editorMode ?? OFF;
export const selectEditorModePosition = (state: StoreState) => selectEditorMode(state).position;

/**
 * Whether the editor mode is on. Only counts for the person who turned it on, while they are an
 * administrator.
 */
export function selectIsEditorModeEnabled(state: StoreState): boolean {
  const { enabled, userId } = selectEditorMode(state);
  return enabled === true && userId === selectSession(state).userId && selectIsAdmin(state);
}

/** Whether the page offers the administration to the signed-in person. */
export const selectCanSeeEditorMode = (state: StoreState) =>
  selectIsAdmin(state) &&
  (selectIsUserFromOrvaneTeam(state) ||
    selectInstanceSettingEnabled(state, 'enable_new_version_of_administrative_area') === true);

/** Turns the editor mode on or off. Its menu bar stays at the same edge of the page. */
export const toggleEditorMode = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const { userId = '' } = selectSession(state);
  dispatch(
    setEditorMode(!selectIsEditorModeEnabled(state), userId, selectEditorModePosition(state) ?? 'top'),
  );
};

export const turnEditorModeOn = (): AppThunk => (dispatch, getState) => {
  if (!selectIsEditorModeEnabled(getState())) dispatch(toggleEditorMode());
};

/** Moves the administration's menu bar from the side of the page to the top, or back. */
export const moveEditorBar = (): AppThunk => (dispatch, getState) => {
  const { enabled = false, userId = '', position } = selectEditorMode(getState());
  dispatch(setEditorMode(enabled, userId, position === 'side' ? 'top' : 'side'));
};
