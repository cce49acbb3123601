import type { PayloadAction } from '@reduxjs/toolkit';
import { isEqual } from 'es-toolkit';
import { createSlice } from './slice';

export type NoticeType = 'error' | 'success' | 'warning' | 'loading' | 'thumb';

export interface ToastNotification {
  /** creation time in epoch milliseconds, unique in the list */
  id: number;
  type: NoticeType;
  message: string;
  /** shown on a second line */
  detail?: string;
  /** address of an achievement's picture */
  thumb?: string;
  /** the notice stays until people close it or sign in */
  isLasting?: boolean;
}

export interface ModalAlert {
  message: string;
  /** a text that people have typed, for them to copy */
  typed?: string;
  /** null for an alert without a question */
  onConfirm: (() => void) | null;
  onDismiss: (() => void) | null;
  /** called in place of `onDismiss` when people close the question without an answer */
  onEscape?: () => void;
  /** label keys of the buttons, for questions that "yes" and "no" do not answer */
  answers?: { confirm: string; dismiss: string };
}

export interface EditorModeState {
  enabled: boolean;
  /** the administrator who has switched the editing mode on; it is off for everybody else */
  userId: string | number;
  /** edge of the page at which the administration's bar stands */
  position: 'side' | 'top';
}

type Filter = Record<string, unknown>;

interface UiState {
  notifications: ToastNotification[];
  alert: ModalAlert | null;
  editorMode: EditorModeState | null;
  /** the open administration screen */
  activeEditorCmd: string | null;
  /** whether the administrator edits interface texts in place */
  labelEditMode: boolean;
  isSubmitting: boolean;
  /** for each load that can be repeated, its latest arguments */
  reloadStack: Record<string, { params: unknown[] }>;
  persistedEditorNav: { tabs: { search: string; tab: unknown }[] };
  listFilters: Filter | null;
  listFiltersRoute: string | null;
  /**
   * timestamps in the addresses of pictures and style sheets, so that browsers reload them after an update
   */
  avatarTimestamp: number | null;
  styleTimestamp: number | null;
  isCameraOn: boolean;
  isTourOpen: boolean;
  /** true while a tour explains the administration's menu, which then stays open */
  isAdminMenuHeld: boolean;
  /** seconds left for the module that the learner is playing */
  roundTimeLeft: number | null;
  renderConfetti: boolean;
  activityBackground: string | null;
  sideMenuView: 'default' | 'compact';
  /** the current theme; null for the company's own colours */
  themeName: string | null;
  /** the company whose styles and scripts this page has loaded */
  pageCompany: string | null;
}

const initialState: UiState = {
  notifications: [],
  alert: null,
  editorMode: null,
  activeEditorCmd: null,
  labelEditMode: false,
  isSubmitting: false,
  reloadStack: {},
  persistedEditorNav: { tabs: [] },
  listFilters: null,
  listFiltersRoute: null,
  avatarTimestamp: null,
  styleTimestamp: null,
  isCameraOn: false,
  isTourOpen: false,
  isAdminMenuHeld: false,
  roundTimeLeft: null,
  renderConfetti: false,
  activityBackground: null,
  sideMenuView: 'default',
  themeName: null,
  pageCompany: null,
};

function set<K extends keyof UiState>(field: K) {
  return (state: UiState, { payload }: PayloadAction<UiState[K]>): UiState => ({
    ...state,
    [field]: payload,
  });
}

/** Creates a reducer that sets a field to `value` or, by default, back to its start value. */
function put<K extends keyof UiState>(field: K, value: UiState[K] = initialState[field]) {
  return (state: UiState): UiState => ({ ...state, [field]: value });
}

const touch =
  (field: keyof UiState & `${string}Timestamp`) =>
  (state: UiState): UiState => ({ ...state, [field]: Date.now() });

const uiSlice = createSlice('ui', initialState, {
  /** A repeated notice replaces the earlier one. */
  notificationRaised: (state: UiState, { payload }: PayloadAction<ToastNotification>): UiState => ({
    ...state,
    notifications: [
      ...state.notifications.filter((notice) => !isEqual({ ...notice, id: payload.id }, payload)),
      payload,
    ],
  }),
  notificationDismissed: (state: UiState, { payload }: PayloadAction<number>): UiState => ({
    ...state,
    notifications: state.notifications.filter((notice) => notice.id !== payload),
  }),
  clearNotifications: put('notifications'),
  alertShown: set('alert'),
  dismissAlert: put('alert'),
  editorModeChanged: set('editorMode'),
  setActiveEditor: set('activeEditorCmd'),
  resetActiveEditor: put('activeEditorCmd'),
  setLabelEditMode: set('labelEditMode'),
  setSubmitting: set('isSubmitting'),
  loadNoted: (state: UiState, { payload }: PayloadAction<{ key: string; params: unknown[] }>): UiState => ({
    ...state,
    reloadStack: { ...state.reloadStack, [payload.key]: { params: payload.params } },
  }),
  addPersistedEditorTabs: (
    state: UiState,
    { payload }: PayloadAction<{ search: string; tab: unknown }>,
  ): UiState => {
    const others = state.persistedEditorNav.tabs.filter(({ search }) => search !== payload.search);
    return { ...state, persistedEditorNav: { tabs: [...others, payload] } };
  },
  clearPersistedEditorTabs: put('persistedEditorNav'),
  /** clears filters and route if called without a payload */
  setListFilters: (
    state: UiState,
    { payload }: PayloadAction<{ value: Filter; route: string } | undefined>,
  ): UiState => ({
    ...state,
    listFilters: payload?.value ?? null,
    listFiltersRoute: payload?.route ?? null,
  }),
  updateAvatarTimestamp: touch('avatarTimestamp'),
  updateStyleTimestamp: touch('styleTimestamp'),
  startCamera: put('isCameraOn', true),
  endCamera: put('isCameraOn'),
  startTour: put('isTourOpen', true),
  endTour: put('isTourOpen'),
  holdAdminMenu: put('isAdminMenuHeld', true),
  releaseAdminMenu: put('isAdminMenuHeld'),
  setRoundTimeLeft: set('roundTimeLeft'),
  clearRoundTimeLeft: put('roundTimeLeft'),
  setRenderConfetti: set('renderConfetti'),
  setActivityBackground: set('activityBackground'),
  clearActivityBackground: put('activityBackground'),
  changeSideMenuView: set('sideMenuView'),
  setThemeName: set('themeName'),
  setPageCompany: set('pageCompany'),
});

export const {
  notificationRaised,
  notificationDismissed,
  clearNotifications,
  dismissAlert,
  editorModeChanged,
  setActiveEditor,
  resetActiveEditor,
  setLabelEditMode,
  setSubmitting,
  addPersistedEditorTabs,
  clearPersistedEditorTabs,
  setListFilters,
  updateAvatarTimestamp,
  updateStyleTimestamp,
  startCamera,
  endCamera,
  startTour,
  endTour,
  holdAdminMenu,
  releaseAdminMenu,
  setRoundTimeLeft,
  clearRoundTimeLeft,
  setRenderConfetti,
  setActivityBackground,
  clearActivityBackground,
  changeSideMenuView,
  setThemeName,
  setPageCompany,
} = uiSlice.actions;

const { alertShown, loadNoted } = uiSlice.actions;

export const showAlert = (alert: Pick<ModalAlert, 'message'> & Partial<ModalAlert>) =>
  alertShown({ onConfirm: null, onDismiss: null, ...alert });

/** Remembers the arguments of a load, so that a save can repeat it. */
export const addReloadStack = (key: string, params: unknown[] = []) => loadNoted({ key, params });
export const uiReducer = uiSlice.reducer;

type WithUi = { ui: UiState };

/**
 * Returns the whole state of the interface, for actions only. Components should select single fields, because
 * this state changes every second while a clock runs.
 */
export const selectUi = (state: WithUi) => state.ui;
export const selectPersistedEditorTab = (state: WithUi, search: string) =>
  state.ui.persistedEditorNav.tabs.find((entry) => entry.search === search)?.tab;

const NO_PARAMS: unknown[] = [];
export const selectReloadParams = (state: WithUi, key: string) =>
  state.ui.reloadStack[key]?.params ?? NO_PARAMS;
