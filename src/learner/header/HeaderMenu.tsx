/*
 * Keeps one value that says which part of the user menu is open: the entries, the languages, or
 * one of two dialogs. Since there is a single value, opening one part closes the previous one.
 * Entries, menus and dialogs change it through choose, which also takes care of the focus.
 */
import { useRef, useState } from 'react';
import { selectCustomFooter } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { ClickOutside } from '~/shell/ui/dialogs/ClickOutside';
import { classNames } from '~/shell/ui/display/classNames';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { Icon } from '~/shell/ui/display/Icon';
import { useIsAppMode } from '../layout/useIsAppMode';
import { AppUpdateModal } from './AppUpdateModal';
import { DeleteAccountModal } from './DeleteAccountModal';
import { DropdownMenu } from './DropdownMenu';
import './HeaderMenu.css';
import { LanguageMenu } from './LanguageMenu';
import { useUserMenuEntries } from './useUserMenuEntries';

/**
 * Undefined, the initial value, means that nothing is open.
 */
type Open = 'entries' | 'languages' | 'deleteAccount' | 'appUpdate';

/** The user menu, with the learner's own pages and the sign-out. */
export function HeaderMenu() {
  const t = useTranslate();
  const isAppMode = useIsAppMode();
  const customFooter = useAppSelector(selectCustomFooter);
  const [open, setOpen] = useState<Open>();
  const buttonRef = useRef<HTMLButtonElement>(null);

  // The dialogs do not count as expanded, so a click outside or the way out handled below does not
  // act on them here; they close through their own onClose.
  const isExpanded = open === 'entries' || open === 'languages';

  /**
   * Focuses the menu's button before the menu disappears, so that a dialog can return the focus there when it
   * closes.
   */
  function choose(next?: Open) {
    // The focused entry is about to be removed from the page, and the focus would be lost with it.
    // A menu that opens next takes the focus over in its own effect.
    buttonRef.current?.focus();
    setOpen(next);
  }
  // Calling choose without an argument keeps anything a caller passes from being taken for the
  // next part.
  const close = () => choose();
  const entries = useUserMenuEntries(choose);

  useWayOut(close, { isOpen: isExpanded });

  const footer = customFooter && <HtmlContent html={customFooter} />;
  // A click outside sets the state directly instead of calling close, so the focus is not pulled
  // back to the button from the place that was clicked.
  return (
    <ClickOutside onClickOutside={() => isExpanded && setOpen(undefined)}>
      <div className={classNames('HeaderMenu', isAppMode && 'HeaderMenu--app-mode')}>
        <button
          ref={buttonRef}
          type="button"
          className="HeaderMenu__button"
          aria-haspopup="menu"
          aria-expanded={isExpanded}
          aria-label={t('vyx.ui.usermenu')}
          onClick={() => choose(isExpanded ? undefined : 'entries')}
        >
          <Icon name="bars" />
        </button>
        {open === 'languages' ? (
          <LanguageMenu anchorRef={buttonRef} onBack={() => choose('entries')} onClose={close} />
        ) : (
          <DropdownMenu
            anchorRef={buttonRef}
            label={t('vyx.ui.usermenu')}
            customClass="OptionMenu"
            expanded={isExpanded}
            items={entries}
            footerMessage={footer}
          />
        )}
        {open === 'deleteAccount' && <DeleteAccountModal onClose={close} />}
        {open === 'appUpdate' && <AppUpdateModal onClose={close} />}
      </div>
    </ClickOutside>
  );
}
