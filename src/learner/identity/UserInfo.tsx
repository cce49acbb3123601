/*
 * Shows who the learner is: their name, a link to the profile where the company enables it, and
 * the names of their groups. Everything comes from the store, the name and parent group from one
 * selector and the group itself from another. The window's width decides whether the name is
 * shortened, while the tooltip keeps it in full.
 */
import { Link } from 'react-router';
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { selectUserRelated } from '~/core/environment/userRelated';
import { selectCompetitionSetting, selectInstanceSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { useIsWindowUpTo } from '~/shell/theme/WindowSizeProvider';
import { classNames } from '~/shell/ui/display/classNames';
import { Label } from '~/shell/ui/display/Label';
import { useIsAppMode } from '../layout/useIsAppMode';
import { addressOf } from '../places';
import './UserInfo.css';

/** Largest window width at which names are shortened. */
const SHORT_NAMES_MAX_WIDTH = 499;

export function UserInfo() {
  const isAppMode = useIsAppMode();
  // At a width of 499 the name is cut by `shorten` with a limit of 16; at 500 it is shown whole.
  const isNarrow = useIsWindowUpTo(SHORT_NAMES_MAX_WIDTH);
  // The empty default gives `shorten` and the tooltip a string even while the store has no name.
  const { userId, name = '', groupParentName } = useAppSelector(selectUserRelated);
  const { groupName } = useAppSelector(selectUserCompetition);
  const hasProfile = useAppSelector((state) => selectInstanceSettingEnabled(state, 'enable_my_profile_view'));
  const showsParent = useAppSelector(
    (state) => selectCompetitionSetting(state, 'enable_parent_group')?.enabled,
  );
  return (
    <div
      className={classNames(
        'UserInfo',
        groupParentName && 'UserInfo--with-parent',
        isAppMode && 'UserInfo--app-mode',
      )}
    >
      <EditorShortcut place="user" facts={{ userId }} />
      <div className="UserInfo__username text-truncate text-bold text-lg color-dark" title={name}>
        {isNarrow ? shorten(name, 16) : name}{' '}
        {hasProfile && (
          <Link className="text-xs ml-5 text-noselect pointer" to={addressOf('home')}>
            <Label id="vyx.all.seeProfile" />
          </Link>
        )}
      </div>
      {showsParent && <div className="UserInfo__groupname text-truncate text-sm">{groupParentName}</div>}
      <div className="UserInfo__groupname text-truncate text-sm">{groupName}</div>
    </div>
  );
}
