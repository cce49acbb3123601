/*
 * Draws the panel beside an environment's pages, with the environment's name, the learner's
 * details and the menu items. A local flag swaps the whole panel for a small button that brings it
 * back, so the choice is lost when the component unmounts. If the learner's standing failed to
 * load, a retry replaces the learner's details, while the menu items are still drawn.
 */
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useParams } from 'react-router';
import { isNativeApp } from '~/core/device/nativeShell';
import { isViewportMobile } from '~/core/device/platform';
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { TryAgain } from '~/shell/loading/TryAgain';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { UserAvatar } from '../identity/UserAvatar';
import { UserInfo } from '../identity/UserInfo';
import { UserRating } from '../identity/UserRating';
import { useIsAppMode } from '../layout/useIsAppMode';
import { loadStanding, selectStandingError } from '../standing';
import { SideMenuItems } from './SideMenuItems';
import './SideMenu.css';

/** Menu beside the content of an environment's pages, with the learner's picture, points and links. */
export function SideMenu() {
  const t = useTranslate();
  const isAppMode = useIsAppMode();
  const { externalAppId, competitionId = '' } = useParams();
  const dispatch = useAppDispatch();
  const error = useAppSelector(selectStandingError);
  // Compactness comes from the store and only adds a class. It is independent of the local flag
  // that hides the panel.
  const isCompact = useAppSelector((state) => state.ui.sideMenuView === 'compact');
  const { name } = useAppSelector(selectUserCompetition);
  const [isShown, setIsShown] = useState(true);
  // One ref serves both toggle buttons. Only one of them is drawn at a time, so after a switch it
  // points to the button that has just appeared.
  const toggleRef = useRef<HTMLButtonElement>(null);

  // The hooks all stand above this point, because the early returns below would otherwise skip
  // some of them, and React needs the same hooks at every render.
  const isPhone = isViewportMobile();
  // On small screens, outside applications need the whole width.
  if (externalAppId && (isPhone || isNativeApp())) return null;

  function toggle() {
    // Moves the focus to the new button, because the pressed one disappears.
    flushSync(() => setIsShown(!isShown));
    // This works only after the synchronous flush. With an ordinary state update, the ref would
    // still hold the old button, which is about to be removed, and the focus would be lost with
    // it.
    toggleRef.current?.focus();
  }

  // Hiding unmounts the learner's details and the items instead of concealing them with a style,
  // so any local state in them starts afresh when the panel returns.
  if (!isShown) {
    return (
      <button
        ref={toggleRef}
        type="button"
        className={classNames(
          'SideMenu__show',
          isAppMode && 'SideMenu__show--app-mode',
          'bg-color-4 fade-in',
        )}
        aria-expanded={false}
        aria-label={t('vyx.ui.showsidemenu')}
        onClick={toggle}
      >
        <Icon name="chevron-right" />
      </button>
    );
  }

  return (
    <section
      className={classNames(
        'SideMenu',
        isAppMode && 'SideMenu--app-mode',
        isCompact && 'SideMenu--compact',
        'fade-in',
      )}
      aria-label={name}
    >
      <div className="SideMenu__header color-light bg-color-4 text-truncate text-bold text-sm">
        <span className="SideMenu__header__name">{name}</span>
        <button
          ref={toggleRef}
          type="button"
          className="SideMenu__header__close"
          aria-expanded
          aria-label={t('vyx.ui.hidesidemenu')}
          onClick={toggle}
        >
          <Icon name="minus" />
        </button>
      </div>
      <div className="SideMenu__body">
        {error ? (
          <div className="SideMenu__failure" role="status">
            <TryAgain
              text={t('vyx.ui.standingloaderror')}
              error={error}
              onRetry={() => dispatch(loadStanding(competitionId))}
            />
          </div>
        ) : (
          <>
            <UserAvatar size={isPhone ? 'mini' : 'medium'} />
            <UserInfo />
            <UserRating />
          </>
        )}
      </div>
      <SideMenuItems />
    </section>
  );
}
