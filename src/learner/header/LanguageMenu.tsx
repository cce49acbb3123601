/*
 * Builds the language page out of the same dropdown as the user menu, with a way back as its first
 * entry. It is mounted already expanded, so the focus moves to that entry at once.
 */
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { selectUser } from '~/core/user/user';
import { Label } from '~/shell/ui/display/Label';
import { DropdownMenu, type DropdownMenuProps } from './DropdownMenu';
import { changeLanguage, selectLanguages } from './languages';

interface LanguageMenuProps extends Pick<DropdownMenuProps, 'anchorRef'> {
  onBack: () => void;
  onClose: () => void;
}

/** Second page of the user menu, with the languages. The person's own language is ticked. */
export function LanguageMenu({ anchorRef, onBack, onClose }: LanguageMenuProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const languages = useAppSelector(selectLanguages);
  const current = useAppSelector((state) => selectUser(state).languageId);

  // Without isChosen, this entry stays a plain menu item, whereas each language has true or false
  // and becomes a radio item.
  const back = {
    key: 'back',
    label: <Label id="vyx.ui.changelanguage" />,
    icon: 'chevron-left',
    onClick: onBack,
  };
  const choices = languages.map(({ languageId, description }) => ({
    key: languageId,
    label: description,
    icon: languageId === current ? 'check' : undefined,
    isChosen: languageId === current,
    onClick: () => {
      // Closing comes first, so the focus is back on the menu's button before the language starts
      // to change.
      onClose();
      dispatch(changeLanguage(languageId));
    },
  }));
  return (
    <DropdownMenu
      anchorRef={anchorRef}
      label={t('vyx.ui.changelanguage')}
      customClass="OptionMenu"
      expanded
      items={[back, ...choices]}
    />
  );
}
