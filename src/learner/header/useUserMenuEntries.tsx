/*
 * Builds the entries of the user menu and holds the steps for signing out. The hook reads
 * settings, route and editor mode, lists each possible entry with its condition, and returns those
 * whose condition holds. Entries either navigate, dispatch an action or report through `open`
 * which dialog the caller should show. The exit entry passes through `passWork`, then `leave`,
 * then `signOut`, and the first two can put a question before the sign-out.
 */
import { useLocation, useNavigate, useParams } from 'react-router';
import { typedAddress } from '~/core/addresses/addresses';
import { placeOf } from '~/core/addresses/pages';
import { wouldLoseRecords } from '~/core/device/deviceRecords';
import { nativeShell } from '~/core/device/nativeShell';
import { deviceStorage } from '~/core/device/storage';
import { isExclusiveAppBuild } from '~/core/session/instanceHost';
import { logout } from '~/core/session/logout';
import { hasOpenWork } from '~/core/session/openWork';
import {
  selectAllowUserDeleteAccount,
  selectCompetitionSetting,
  selectCompetitionSettingEnabled,
  selectInstanceSettingEnabled,
  selectUrlToRedirectAfterLeaving,
} from '~/core/settings';
import { type AppThunk, type StoreState, useAppDispatch, useAppSelector } from '~/core/store/store';
import { startTour } from '~/core/store/ui';
import { selectCanSeeEditorMode, selectIsEditorModeEnabled, toggleEditorMode } from '~/core/user/editorMode';
import { askToLeave } from '~/shell/leaving/askToLeave';
import { passWork } from '~/shell/leaving/heldWork';
import { Label } from '~/shell/ui/display/Label';
import { isUploading } from '~/shell/ui/inputs/uploads';
import { addressOf, type Place } from '../places';
import type { MenuEntry } from './DropdownMenuItem';
import { selectHasOtherLanguage } from './languages';

/**
 * `signOut` hands this address to `logout`, and `leave` uses it to tell whether the person will be
 * led to an exit page at all.
 */
const selectExitPage = (state: StoreState) => typedAddress(selectUrlToRedirectAfterLeaving(state));

/** Signs out, and leads to the company's exit page or to the sign-in form. */
export const signOut = (): AppThunk<Promise<void>> => (dispatch, getState) =>
  dispatch(logout(selectExitPage(getState())));

/** Signs out, but asks first if that would end an upload, or lose answers on the way to the exit page. */
const leave = (): AppThunk => (dispatch, getState) => {
  // The continuation that `askToLeave` receives, so signing out waits for the answer to the
  // question.
  const go = () => dispatch(signOut());
  // An upload is checked first and has its own text, so at most one of the two questions is asked
  // here. Without an exit page, records on the device alone cause no question.
  if (isUploading()) dispatch(askToLeave(go, 'vyx.ui.stilluploading'));
  // People with open work have just been asked the same question.
  else if (selectExitPage(getState()) && wouldLoseRecords() && !hasOpenWork()) dispatch(askToLeave(go));
  else go();
};

/**
 * Both the company and the environment must allow the profile. The company's setting must be
 * exactly true, so a value that is not known yet hides the entry.
 */
const hasProfile = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_my_profile_view') === true &&
  selectCompetitionSettingEnabled(state, 'enable_viewing_my_profile_in_environment');

/** Administrators who are signed in as another person must not delete that person's account. */
const mayDeleteAccount = (state: StoreState) =>
  selectAllowUserDeleteAccount(state) !== null && deviceStorage.getItem('spyMode') !== 'true';

/**
 * Names the dialog to show; undefined means none.
 */
type Opening = 'languages' | 'deleteAccount' | 'appUpdate' | undefined;

/** Entries of the user menu for this person on this page. */
export function useUserMenuEntries(open: (what: Opening) => void): MenuEntry[] {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const { competitionId } = useParams();
  const canOpenProfile = useAppSelector(hasProfile);
  const canDeleteAccount = useAppSelector(mayDeleteAccount);
  const hasLanguages = useAppSelector(selectHasOtherLanguage);
  const hasMaterials = useAppSelector(
    (state) => selectCompetitionSetting(state, 'show_custom_menu')?.enabled,
  );

  const canSeeEditorMode = useAppSelector(selectCanSeeEditorMode);
  const isEditing = useAppSelector(selectIsEditorModeEnabled);

  // Returns a click handler rather than navigating at once. It resets the open dialog before it
  // leaves, and keeps the current environment in the address.
  const go = (place: Place) => () => {
    open(undefined);
    navigate(addressOf(place, { competitionId }));
  };
  // The order here is the order in the menu. The first element of a row may be any value, as only
  // its truthiness counts: without a native shell, the condition for updates is undefined and the
  // entry is dropped.
  const rows: [isOffered: unknown, label: string, icon: string, onClick: () => void][] = [
    [canOpenProfile, 'vyx.ui.myprofile', 'user', go('home')],
    [hasLanguages, 'vyx.ui.changelanguage', 'globe', () => open('languages')],
    [pathname !== '/menu', 'vyx.ui.changecompetition', 'exchange-alt', go('environments')],
    [hasMaterials, 'vyx.ui.complementarymaterial', 'book-open', go('materials')],
    [
      canSeeEditorMode,
      isEditing ? 'vyx.ui.LeaveAdministrativeArea' : 'vyx.ui.ActivateAdministrativeArea',
      'tools',
      () => {
        // These entries open no dialog, so they clear one that is still open before they act.
        open(undefined);
        dispatch(toggleEditorMode());
      },
    ],
    [
      true,
      'vyx.ui.help',
      'question-circle',
      () => {
        open(undefined);
        dispatch(startTour());
      },
    ],
    [canDeleteAccount, 'vyx.HeaderMenu.deleteAccount', 'trash-alt', () => open('deleteAccount')],
    [
      nativeShell()?.updates && !isExclusiveAppBuild(),
      'vyx.ui.checkupdates',
      'retweet',
      () => open('appUpdate'),
    ],
    [true, 'vyx.ui.exit', 'sign-out-alt', () => passWork(placeOf('/loginform'), () => dispatch(leave()))],
  ];
  // The label's id also serves as the key, so two offered rows must not share a label. The editor
  // entry changes its key together with its text when the mode is switched.
  return rows
    .filter(([isOffered]) => isOffered)
    .map(([, label, icon, onClick]) => ({ key: label, label: <Label id={label} />, icon, onClick }));
}
