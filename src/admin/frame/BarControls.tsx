/*
 * Draws the button that opens the administration's menu, the menu itself and the button that
 * leaves the editor mode, all within one click-outside area. The menu shows when the local choice
 * or the store's hold asks for it, while clicks, the way out and a chosen entry change only the
 * local choice. With `side`, the menu is drawn without its button, whatever those two flags say.
 */
import { useRef, useState } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { toggleEditorMode } from '~/core/user/editorMode';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { ClickOutside } from '~/shell/ui/dialogs/ClickOutside';
import { Icon } from '~/shell/ui/display/Icon';
import { EditorNavbarDropdown } from '../menu/EditorNavbarDropdown';

/**
 * Buttons that open the administration's menu and switch the editor mode off. In a side bar, the menu is
 * always open.
 */
export function BarControls({ side }: { side: boolean }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [isChosen, setIsOpen] = useState(false);
  const isHeld = useAppSelector((state) => state.ui.isAdminMenuHeld);
  // While the store holds the menu, a click sets the choice to `!isOpen`, which is false, and the
  // menu stays open because false || true is true.
  const isOpen = isChosen || isHeld;
  const buttonRef = useRef<HTMLButtonElement>(null);

  /**
   * Focuses the menu's button before the menu disappears, so that a dialog opened from the menu can return
   * the focus there.
   */
  function close() {
    // A side bar doesn't draw this button, so the ref is null there and this step does nothing.
    buttonRef.current?.focus();
    setIsOpen(false);
  }
  // Follows `isChosen` rather than `isOpen`, because `close` can't end the store's hold.
  useWayOut(close, { isOpen: isChosen });

  return (
    <ClickOutside onClickOutside={() => setIsOpen(false)}>
      <div className="EditorNavbar__controls">
        <div className="EditorNavbar__more text-sm color-light">
          {!side && (
            <>
              <button
                ref={buttonRef}
                type="button"
                data-testid="EditorNavbarDropdown__BtnManage"
                className="EditorNavbarDropdown__button"
                aria-expanded={isOpen}
                onClick={() => setIsOpen(!isOpen)}
              >
                <Icon name={isOpen ? 'chevron-down' : 'chevron-right'} size="sm" />
                <span className="text-semibold">{t('vyx.admin.editorNavBarDropdown.Manage')}</span>
              </button>
              {isOpen && <EditorNavbarDropdown side={false} onChoose={close} />}
            </>
          )}
          <button
            type="button"
            className="EditorNavbar__button text-sm color-light"
            aria-label={t('vyx.admin.editorNavBar.Exit')}
            title={t('vyx.admin.editorNavBar.Exit')}
            onClick={() => dispatch(toggleEditorMode())}
          >
            <Icon name="times" />
          </button>
        </div>
        {side && <EditorNavbarDropdown side onChoose={close} />}
      </div>
    </ClickOutside>
  );
}
