/*
 * Draws the administration bar and, inside it, the screen that the address names. Nothing is drawn
 * while the editor's rights are loading. If they can't be loaded, the bar appears with a way to
 * ask again, but without a screen. A screen is mounted only when the rights are known and the
 * address holds a command.
 */
import { useEffect } from 'react';
import { selectEditorModePosition, setEditorMode } from '~/core/editorMode';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { loadCustomerTokenSync } from '~/core/user/customerToken';
import { useEditorBarPosition } from '~/shell/theme/useEditorBarPosition';
import { classNames } from '~/shell/ui/classNames';
import { Icon } from '~/shell/ui/Icon';
import { AddressedScreen } from './AddressedScreen';
import './EditorNavbar.css';
import { RightsFailure } from './RightsFailure';
import { useAddressedScreen } from './useAddressedScreen';
import { useEditorRights } from './useEditorRights';

/** The administration over every page: its bar, and the screen that the address names. */
export function EditorNavbar() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { status, askAgain } = useEditorRights();
  const position = useEditorBarPosition() ?? 'top';
  // Kept apart from `position`, which only decides how the bar is drawn: this stored value is what
  // the exit button passes on when it ends the editor mode.
  const storedPosition = useAppSelector(selectEditorModePosition) ?? 'top';
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const command = useAddressedScreen();
  useEffect(() => {
    dispatch(loadCustomerTokenSync(customerId));
  }, [dispatch, customerId]);

  // Must stay below the hooks, which React needs in the same order on each render. The effect
  // above therefore runs even while the rights are still loading and no bar is drawn.
  if (status === 'loading') return null;
  return (
    <header
      data-testid="EditorNavbar"
      className={classNames(
        'EditorNavbar',
        isExpanded ? 'EditorNavbar--expandedView' : 'EditorNavbar--defaultView',
        `EditorNavbar--${position}`,
      )}
    >
      <div className="EditorNavbar__title text-sm color-light">{t('vyx.admin.editorNavBar.EnableEdit')}</div>
      {status === 'failed' && <RightsFailure onRetry={askAgain} />}
      <div className="EditorNavbar__more text-sm color-light">
        <button
          type="button"
          className="EditorNavbar__button text-sm color-light"
          aria-label={t('vyx.admin.editorNavBar.Exit')}
          onClick={() => dispatch(setEditorMode(false, userId, storedPosition))}
        >
          <Icon name="times" />
        </button>
      </div>
      {command && status === 'known' && <AddressedScreen command={command} />}
    </header>
  );
}
