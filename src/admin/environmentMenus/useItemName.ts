import { useAppSelector } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { selectTextLanguage, useTranslate } from '~/core/translation/translate';
import { entryOf } from '~/learner/menu/menuEntries';
import type { EditedItem } from './menuItems';

/**
 * Translates the name of a menu entry. The service only has Portuguese names, so other languages use the
 * texts of the learners' menu.
 */
export function useItemName() {
  const t = useTranslate();
  const isPortuguese = useAppSelector(selectTextLanguage) === PT_BR;
  return ({ menu_item_id, name }: EditedItem): string => {
    const label = entryOf(menu_item_id)?.label;
    return isPortuguese || !label ? name : t(label);
  };
}
