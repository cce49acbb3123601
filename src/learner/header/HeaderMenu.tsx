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

type Open = 'entries' | 'languages' | 'deleteAccount' | 'appUpdate';

/** The menu behind the button at the end of the header: the learner's own matters, and the way out. */
export function HeaderMenu() {
  const t = useTranslate();
  const isAppMode = useIsAppMode();
  const customFooter = useAppSelector(selectCustomFooter);
  const [open, setOpen] = useState<Open>();
  const buttonRef = useRef<HTMLButtonElement>(null);

  const isExpanded = open === 'entries' || open === 'languages';

  /** The button takes the focus first: what had it goes away, and a dialog gives it back there. */
  function choose(next?: Open) {
    buttonRef.current?.focus();
    setOpen(next);
  }
  const close = () => choose();
  const entries = useUserMenuEntries(choose);

  useWayOut(close, { isOpen: isExpanded });

  const footer = customFooter && <HtmlContent html={customFooter} />;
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
