/*
 * Lays out the header bar and decides which links it offers in the open environment. The links
 * come either from the environment's own menu or from the two fixed buttons, never from both. Both
 * kinds pass through offeredItems, and the fixed ranking button has to satisfy showsRanking as
 * well. Outside an environment there are no links, whatever the caller requests.
 */
import { Fragment } from 'react';
import { useParams } from 'react-router';
import { selectCustomMenuEnabled, selectTopMenuItems } from '~/core/environment/menu';
import { selectCompetitionSettingEnabled, selectExpandedViewEnabled } from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { selectIsAdmin, selectIsUserFromOrvaneTeam } from '~/core/user/user';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { classNames } from '~/shell/ui/display/classNames';
import { Label } from '~/shell/ui/display/Label';
import { useFullScreenClasses } from '../layout/useFullScreenClasses';
import { useIsAppMode } from '../layout/useIsAppMode';
import { hasAnyRanking } from '../menu/bottomBar';
import { MenuTarget } from '../menu/MenuTarget';
import { fixedItem, offeredItems } from '../menu/menuEntries';
import './Header.css';
import { HeaderChecklist } from './HeaderChecklist';
import { HeaderCustomMenuItem } from './HeaderCustomMenuItem';
import { HeaderEditor } from './HeaderEditor';
import { HeaderLogo } from './HeaderLogo';
import { HeaderMenu } from './HeaderMenu';
import { HeaderNotification } from './HeaderNotification';

/**
 * Administrators and the Orvane team see the ranking without further checks. For others, the
 * setting that reserves it for managers hides it, even where the environment has rankings.
 */
function showsRanking(state: StoreState, competitionId?: string): boolean {
  if (selectIsAdmin(state) || selectIsUserFromOrvaneTeam(state)) return true;
  const isForManagers = selectCompetitionSettingEnabled(state, 'enable_user_ranking_only_to_manager');
  return !isForManagers && hasAnyRanking(state, competitionId);
}

interface HeaderProps {
  navButtonsVisible?: boolean;
  /** False if `MainHeader`, above this header, contains the user menu. */
  hasUserMenu?: boolean;
}

/** Header with the logo, links to the environment's pages and the user menu. */
export function Header({ navButtonsVisible, hasUserMenu }: HeaderProps) {
  // App mode and expanded view are independent of each other, so their classes can occur together.
  const isAppMode = useIsAppMode();
  const fullScreenOf = useFullScreenClasses();
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  return (
    <header
      className={classNames(
        'Header__container',
        isExpanded ? 'Header__container--expandedView' : 'Header__container--defaultView',
        isAppMode && 'Header__container--app-mode',
        'bg-color-3 color-light',
      )}
    >
      <div className={classNames('Header', fullScreenOf('Header'), isExpanded && 'Header--expandedView')}>
        <div className="Header__col1 Header__logo">
          <HeaderLogo />
        </div>
        {navButtonsVisible && <HeaderNavigation />}
        <div className="Header__col4" />
        <div className="Header__col5" />
        <div className="Header__col6">
          {hasUserMenu && (
            <>
              <HeaderEditor />
              <HeaderChecklist />
              <HeaderNotification />
              <HeaderMenu />
            </>
          )}
        </div>
      </div>
    </header>
  );
}

/**
 * The item names are passed to fixedItem, and ranking is also compared by name below, so a renamed
 * item has to change in both places.
 */
const FIXED_BUTTONS = [
  { item: 'mission', column: 'Header__col2', id: 'Header__btn-mission' },
  { item: 'ranking', column: 'Header__col3', id: 'Header__btn-leaderboard' },
];

/**
 * Picks the environment's own menu or the fixed buttons, and renders nothing if neither applies.
 */
function HeaderNavigation() {
  const t = useTranslate();
  const { competitionId } = useParams();
  const hasOwnMenu = useAppSelector(selectCustomMenuEnabled);
  const ownItems = offeredItems(useAppSelector(selectTopMenuItems));
  const hasRanking = useAppSelector((state) => showsRanking(state, competitionId));
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // on each render.
  if (!competitionId) return null;

  if (hasOwnMenu) {
    // An own menu without offered items leaves the place empty; it does not fall back to the fixed
    // buttons. Returning null also avoids an empty navigation landmark for screen readers.
    if (ownItems.length === 0) return null;
    return (
      <nav className="Header__col__customMenu" aria-label={t('vyx.ui.environmentmenu')}>
        {ownItems.map((item) => (
          <Fragment key={item.menu_item_id}>
            <HeaderCustomMenuItem menuItem={item} />
            <EditorShortcut place={`menu:${item.menu_item_id}`} facts={{ competitionId }} />
          </Fragment>
        ))}
      </nav>
    );
  }
  return (
    <nav className="Header__navigation" aria-label={t('vyx.ui.environmentmenu')}>
      {FIXED_BUTTONS.map(({ item, column, id }) => {
        // The list holds one item, so offered is undefined if that item is filtered out, and the
        // button is skipped. With mission offered and no ranking, for example, only the
        // Header__col2 button appears.
        const [offered] = offeredItems([fixedItem(item)]);
        if (!offered || (item === 'ranking' && !hasRanking)) return null;
        return (
          <div key={item} className={column}>
            <MenuTarget id={id} item={offered} className="Button Button--grow text-bold">
              <Label id={offered.entry.label} />
            </MenuTarget>
          </div>
        );
      })}
    </nav>
  );
}
