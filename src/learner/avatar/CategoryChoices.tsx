/*
 * Offers one avatar category as two radio groups, colours and items, and keeps no state of its
 * own. The worn item comes from the store, and a choice goes to the editor through `editorRef`,
 * which dispatches it to the store. The changed store then moves the checked button. While the ref
 * is null, a choice does nothing.
 */
import type { RefObject } from 'react';
import type { AvatarChoices } from '~/core/avatar/avatarCatalogue';
import { type AvatarCatalogueItem, toAvatarItem } from '~/core/avatar/avatarItem';
import { selectAvatarCategoryItem } from '~/core/avatar/avatarLayers';
import { sameId } from '~/core/legacy';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { colorNames } from './colorName';
import type { AvatarEditing } from './ProfilePictureEditor';

/** Id of the choice that removes the category's item. */
const NONE = 'remove';

interface CategoryChoicesProps {
  category: AvatarChoices;
  editorRef: RefObject<AvatarEditing | null>;
}

/** A category's items and colours. Radio buttons let people try on items with the arrow keys. */
export function CategoryChoices({ category, editorRef }: CategoryChoicesProps) {
  const t = useTranslate();
  const { idCategory, description, items, colors } = category;
  const worn = useAppSelector((state) => selectAvatarCategoryItem(state, idCategory));
  // An empty category and a worn item with the key "remove" both count as bare. Where this is
  // false, `worn` is certain to be set, which the code below relies on.
  const isBare = !worn || worn.key === NONE;
  // Runs parallel to `colors`, so both lists must be read at the same place.
  const names = colorNames(colors, t);

  // The "remove" entry is listed among the items but is never worn itself: it empties the
  // category. The editor ignores this for "roupa".
  function wear(item: AvatarCatalogueItem) {
    if (item.key === NONE) editorRef.current?.remove(idCategory);
    else editorRef.current?.applyItem(toAvatarItem(category, item));
  }
  return (
    <>
      <fieldset className="AvatarEditor__colors" disabled={isBare}>
        <legend>{t('vyx.avata.colors')}</legend>
        {colors.map((color, place) => {
          // Letter case is ignored, so a worn "4A2B1C" checks the button for "4a2b1c".
          const isSelected = !isBare && worn.color?.toLowerCase() === color.toLowerCase();
          return (
            <label
              key={color}
              className={classNames('AvatarColor', isSelected && 'AvatarColor--selected')}
              style={{ backgroundColor: `#${color}` }}
              title={names[place]}
            >
              <input
                type="radio"
                name={`color ${idCategory}`}
                checked={isSelected}
                aria-label={names[place]}
                onChange={() => editorRef.current?.changeItemColor(idCategory, color)}
              />
            </label>
          );
        })}
      </fieldset>
      <fieldset className="AvatarEditor__items">
        <legend>{description}</legend>
        {items.map((item) => {
          // A bare category checks the "remove" entry, if the list has one.
          const isSelected = isBare ? item.key === NONE : sameId(worn.idItem, item.idItem);
          return (
            <label
              key={item.idItem}
              className={classNames('AvatarItem', isSelected && 'AvatarItem--selected')}
              title={item.name}
            >
              <input
                type="radio"
                name={`item ${idCategory}`}
                checked={isSelected}
                onChange={() => wear(item)}
              />
              <img src={`${item.itemPath}${item.key}_thumb.png`} alt={item.name || item.key} loading="lazy" />
            </label>
          );
        })}
      </fieldset>
    </>
  );
}
