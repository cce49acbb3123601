/*
 * Draws the bar at the top of the page. The route, the app mode, the full-screen state and two
 * user settings choose the class names, while the props decide about the logo and the search
 * field. The parts inside receive no props, so each gets what it needs by itself.
 */
import { useLocation } from 'react-router';
import { isNativeApp } from '~/core/device/nativeShell';
import { isTouchDevice } from '~/core/device/platform';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { selectEditorModePosition, selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { classNames } from '~/shell/ui/display/classNames';
import { useFullScreenClasses } from '../layout/useFullScreenClasses';
import { useIsAppMode } from '../layout/useIsAppMode';
import { HeaderChecklist } from './HeaderChecklist';
import { HeaderEditor } from './HeaderEditor';
import { HeaderLogo } from './HeaderLogo';
import { HeaderMenu } from './HeaderMenu';
import { HeaderNotification } from './HeaderNotification';
import './MainHeader.css';
import { SearchBar } from './SearchBar';

interface MainHeaderProps {
  /** Shows the logo, for pages without `Header`, which otherwise contains it. */
  logoVisible: boolean;
  searchVisible: boolean;
}

/** The header of companies that have enabled the search. */
export function MainHeader({ logoVisible, searchVisible }: MainHeaderProps) {
  // Only the exact path /home counts as home below. It fills the background and shows the logo
  // even if `logoVisible` is false; a path such as /home/x does neither.
  const { pathname } = useLocation();
  const isAppMode = useIsAppMode();
  const fullScreenOf = useFullScreenClasses();
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  // The editor-mode class needs both the mode and a position. While the mode is on but the
  // position is still empty, the header keeps its normal look.
  const editorPosition = useAppSelector(selectEditorModePosition);
  // Either sign is enough, so a desktop browser on a touch device counts as a phone here too. It
  // only leaves out `HeaderEditor`; the other parts stay.
  const isPhone = isTouchDevice() || isNativeApp();
  const isHome = pathname === '/home';
  return (
    <header
      className={classNames(
        'MainHeader__container',
        isHome && 'MainHeader__container--backgroundFilled',
        isEditing && editorPosition && 'MainHeader__container--editorModeEnabled',
        isAppMode && 'MainHeader__container--app-mode',
      )}
    >
      <div
        className={classNames(
          'MainHeader',
          fullScreenOf('MainHeader'),
          isExpanded && 'MainHeader--expandedView',
        )}
      >
        <div className={classNames('MainHeader__logo', logoVisible && 'MainHeader__logo--activity')}>
          {(logoVisible || isHome) && <HeaderLogo />}
        </div>
        {searchVisible && <SearchBar />}
        {!isPhone && <HeaderEditor />}
        <HeaderChecklist />
        <HeaderNotification />
        <HeaderMenu />
      </div>
    </header>
  );
}
