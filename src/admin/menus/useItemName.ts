import { useAppSelector } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { selectTextLanguage, useTranslate } from '~/core/translation/translate';
import { entryOf } from '~/learner/menu/menuEntries';
import type { EditedItem } from './menuItems';

/** What an entry is called in the person's language: the service's name is Portuguese, the others read the menu's text. */
export function useItemName() {
  const t = useTranslate();
  const isPortuguese = useAppSelector(selectTextLanguage) === PT_BR;
  return ({ menu_item_id, name }: EditedItem): string => {
    const label = entryOf(menu_item_id)?.label;
    return isPortuguese || !label ? name : t(label);
  };
}
