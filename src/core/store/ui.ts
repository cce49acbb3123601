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
  /** picture address of an achievement */
  thumb?: string;
}

export interface ModalAlert {
  message: string;
  /** null for an alert that only informs */
  onConfirm: (() => void) | null;
  onDismiss: (() => void) | null;
  /** takes the place of `onDismiss` when the question is left without an answer */
  onEscape?: () => void;
  /** keys of what the buttons say, where yes and no are no answers */
  answers?: { confirm: string; dismiss: string };
}

export interface EditorModeState {
  enabled: boolean;
  /** who turned it on; for other people it counts as off */
  userId: string | number;
  /** where the editor bar sits */
  position: 'side' | 'top';
}

type Filter = Record<string, unknown>;

export interface UiState {
  notifications: ToastNotification[];
  alert: ModalAlert | null;
  editorMode: EditorModeState | null;
  /** the administration screen that is open */
  activeEditorCmd: string | null;
  /** the administrator edits interface texts in place */
  labelEditMode: boolean;
  isSubmitting: boolean;
  /** arguments of the last load of each kind that can be run again */
  reloadStack: Record<string, { params: unknown[] }>;
  persistedEditorNav: { tabs: { search: string; tab: unknown }[] };
  listFilters: Filter | null;
  listFiltersRoute: string | null;
  /** change with every update, so that pictures and style sheets reload */
  avatarTimestamp: number | null;
  logoTimestamp: number | null;
  competitionBackgroundTimestamp: number | null;
  thumbTimestamp: number | null;
  styleTimestamp: number | null;
  isCameraOn: boolean;
  isTourOpen: boolean;
  /** the administration's menu stays open, for a tour that explains it */
  isAdminMenuHeld: boolean;
  /** seconds left of the module being played */
  roundTimeLeft: number | null;
  renderConfetti: boolean;
  activityBackground: string | null;
  isDisableButtonModal: boolean;
  isConfirmModalButtonVisible: boolean;
  sideMenuView: 'default' | 'compact';
  /** theme in force; null where the instance's own colours hold */
  themeName: string | null;
  /** the company that this page belongs to, whose look it wears and whose own script may have been on it */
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
  logoTimestamp: null,
  competitionBackgroundTimestamp: null,
  thumbTimestamp: null,
  styleTimestamp: null,
  isCameraOn: false,
  isTourOpen: false,
  isAdminMenuHeld: false,
  roundTimeLeft: null,
  renderConfetti: false,
  activityBackground: null,
  isDisableButtonModal: false,
  isConfirmModalButtonVisible: true,
  sideMenuView: 'default',
  themeName: null,
  pageCompany: null,
};

/** A reducer that stores its payload in one field. */
function set<K extends keyof UiState>(field: K) {
  return (state: UiState, { payload }: PayloadAction<UiState[K]>): UiState => ({
    ...state,
    [field]: payload,
  });
}

/** A reducer that puts one field back to its start value, or to the given one. */
function put<K extends keyof UiState>(field: K, value: UiState[K] = initialState[field]) {
  return (state: UiState): UiState => ({ ...state, [field]: value });
}

const touch =
  (field: keyof UiState & `${string}Timestamp`) =>
  (state: UiState): UiState => ({ ...state, [field]: Date.now() });

const uiSlice = createSlice('ui', initialState, {
  /** The same said again takes the place of the earlier one, which would only pile up. */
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
  /** without anything, both are forgotten */
  setListFilters: (
    state: UiState,
    { payload }: PayloadAction<{ value: Filter; route: string } | undefined>,
  ): UiState => ({
    ...state,
    listFilters: payload?.value ?? null,
    listFiltersRoute: payload?.route ?? null,
  }),
  updateAvatarTimestamp: touch('avatarTimestamp'),
  updateLogoTimestamp: touch('logoTimestamp'),
  updateCompetitionBackgroundTimestamp: touch('competitionBackgroundTimestamp'),
  updateThumbTimestamp: touch('thumbTimestamp'),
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
  setDisableButtonModal: set('isDisableButtonModal'),
  setConfirmModalButtonVisible: set('isConfirmModalButtonVisible'),
  changeSideMenuView: set('sideMenuView'),
  setThemeName: set('themeName'),
  resetTheme: put('themeName'),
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
  updateLogoTimestamp,
  updateCompetitionBackgroundTimestamp,
  updateThumbTimestamp,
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
  setDisableButtonModal,
  setConfirmModalButtonVisible,
  changeSideMenuView,
  setThemeName,
  resetTheme,
  setPageCompany,
} = uiSlice.actions;

const { alertShown, loadNoted } = uiSlice.actions;

export const showAlert = (alert: Pick<ModalAlert, 'message'> & Partial<ModalAlert>) =>
  alertShown({ onConfirm: null, onDismiss: null, ...alert });

/** Notes how a load was last run, so that a save can run it again. */
export const addReloadStack = (key: string, params: unknown[] = []) => loadNoted({ key, params });
export const uiReducer = uiSlice.reducer;

type WithUi = { ui: UiState };

/** For actions. A component reads the one field that it shows: the slice changes with every tick of a clock. */
export const selectUi = (state: WithUi) => state.ui;
export const selectPersistedEditorTab = (state: WithUi, search: string) =>
  state.ui.persistedEditorNav.tabs.find((entry) => entry.search === search)?.tab;

const NO_PARAMS: unknown[] = [];
export const selectReloadParams = (state: WithUi, key: string) =>
  state.ui.reloadStack[key]?.params ?? NO_PARAMS;
