/*
 * Frames a page's content and, where wanted, puts the side menu before it. The class names are
 * worked out in one hook, which reads the address, the window, the settings and the current track,
 * and has separate branches for phones and for larger screens. The content element can take focus
 * from code, which the link for skipping the menus relies on: it looks the element up by its id
 * "main".
 */
import { type ReactNode, useRef } from 'react';
import { useLocation, useParams } from 'react-router';
import { isNativeApp } from '~/core/device/nativeShell';
import { isViewportMobile } from '~/core/device/platform';
import {
  selectCompetitionSettingEnabled,
  selectExpandedViewEnabled,
  selectInstanceSettingEnabled,
} from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useWindowSize } from '~/shell/theme/WindowSizeProvider';
import { useHiddenEnds } from '~/shell/ui/behaviour/useHiddenEnds';
import { classNames } from '~/shell/ui/display/classNames';
import { SideMenu } from '../menu/SideMenu';
import './Main.css';
import { selectIsTrackHigh, selectIsTrackWide } from './stretchedTrack';
import { useFullScreenClasses } from './useFullScreenClasses';
import { useIsAppMode } from './useIsAppMode';

interface MainProps {
  /**
   * The caller's wish alone is not enough: the environment must also enable "show_side_menu".
   */
  sideMenuVisible?: boolean;
  children: ReactNode;
}

/** Classes of the page's container, section and content, which companies' style sheets use. */
function useLayoutClasses() {
  const { trackId, externalAppId } = useParams();
  const { pathname } = useLocation();
  // Undefined while the window's size is unknown, which counts as not wide below.
  const isWindowWide = useWindowSize()?.isViewportFullScreenMode;
  const isAppMode = useIsAppMode();
  const fullScreenOf = useFullScreenClasses();
  const isNewGeneration = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'enable_new_environment_screen'),
  );
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const isHigh = useAppSelector((state) => selectIsTrackHigh(state, trackId));
  const isWide = useAppSelector((state) => selectIsTrackWide(state, trackId));

  // Either the class or false, which adds nothing to the class list. Pages with a track or an
  // external app in their address get it on container, section and content alike.
  const inherit = Boolean(trackId || externalAppId) && 'Main--height-inherit';
  const isHome = pathname.startsWith('/home') && 'Main--no-height-fixed';

  // A narrow window alone does not lead here: the device must also be the native app or a mobile
  // one. A small desktop window therefore keeps the classes of the second branch.
  if (!isWindowWide && (isNativeApp() || isViewportMobile())) {
    // On phones a high track overrides the expanded view. With both on, the container gets
    // `--expandListHeight` but not `--expandedView`; on larger screens the expanded class stays.
    const isPhoneExpanded = isExpanded && !isHigh;
    return {
      container: classNames(
        'Main__container__mobile',
        isAppMode && 'Main__container__mobile--app-mode',
        isPhoneExpanded && 'Main__container__mobile--expandedView',
        isHigh && 'Main__container__mobile--expandListHeight',
        isWide && 'Main__container__mobile--expandListWidth',
        inherit,
      ),
      section: classNames(
        'Main',
        inherit,
        isHome,
        isPhoneExpanded && 'Main--expandedView',
        isWide && 'expandListWidth',
        isHigh && 'expandListHeightTrack',
      ),
      content: classNames('Main__content', inherit),
    };
  }

  // Stretching follows one of two sources. With the new environment screen, the environment's
  // full-screen settings decide; without it, the track does. For a high track that isn't wide,
  // `stretched('Main')` then gives "Main--expandListHeight".
  const stretched = (block: string) =>
    isNewGeneration
      ? fullScreenOf(block)
      : classNames(isHigh && `${block}--expandListHeight`, isWide && `${block}--expandListWidth`);
  return {
    container: classNames(
      'Main__container',
      isExpanded && 'Main__container--expandedView',
      stretched('Main__container'),
      inherit,
    ),
    section: classNames(
      'Main',
      stretched('Main'),
      inherit,
      isHome,
      isExpanded && 'Main--expandedView',
      isWide && 'expandListWidth',
    ),
    content: classNames('Main__content', stretched('Main__content'), inherit),
  };
}

/**
 * A component of its own, so that the hook watching the element is mounted and unmounted together
 * with it. In `Main`, the hook would run even without a menu.
 */
function SideMenuPlace() {
  const ref = useRef<HTMLDivElement>(null);
  // Passed on as a data attribute, through which the style sheet can react to it.
  const more = useHiddenEnds(ref);
  return (
    <div ref={ref} id="Main__side-menu--hidden" className="Main__side-menu text-truncate" data-more={more}>
      <SideMenu />
    </div>
  );
}

/** The page below the headers: the content, with the side menu beside it or, on phones, above it. */
export function Main({ sideMenuVisible, children }: MainProps) {
  const classes = useLayoutClasses();
  const hasSideMenu = useAppSelector((state) => selectCompetitionSettingEnabled(state, 'show_side_menu'));
  return (
    <div className={classes.container}>
      <section className={classes.section}>
        {sideMenuVisible && hasSideMenu && <SideMenuPlace />}
        <main id="main" className={classes.content} tabIndex={-1}>
          {children}
        </main>
      </section>
    </div>
  );
}
