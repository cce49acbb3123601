/*
 * Draws one menu entry with the learners' own menu components, from attributes that may not be
 * saved yet. The group decides between the header's and the side menu's component, and `inert`
 * keeps the entry from being clicked or focused.
 */
import { useTranslate } from '~/core/translation/translate';
import type { MenuGroupId } from '~/data/menus';
import { HeaderCustomMenuItem } from '~/learner/header/HeaderCustomMenuItem';
import '~/learner/header/Header.css';
import { entryOf } from '~/learner/menu/menuEntries';
import { SideMenuCustomMenuItem } from '~/learner/menu/SideMenuCustomMenuItem';
import type { EditedItem, ItemAttributes } from './menuItems';

interface MenuItemPreviewProps {
  item: EditedItem;
  group: MenuGroupId;
  attributes: ItemAttributes;
}

/** Shows a menu entry as learners will see it. */
export function MenuItemPreview({ item, group, attributes }: MenuItemPreviewProps) {
  const t = useTranslate();
  const entry = entryOf(item.menu_item_id);
  // Without a known entry for this id there is nothing to draw, so the preview is left out,
  // heading included.
  if (!entry) return null;
  const { menu_item_id, name: menu_item_name } = item;
  // The look comes from the `attributes` passed in, not from `item.attributes`, which may be
  // older. `status` is true whatever the item says.
  const menuItem = { menu_item_id, menu_item_name, menu_group_id: group, status: true, attributes, entry };
  const isAtTop = group === 'top_menu';
  return (
    <div className="MenuItemPreview">
      <p className="text-bold">{t('vyx.admin.menuManagementFormCustomizeSettings.previewButton')}:</p>
      <div className={isAtTop ? 'MenuItemPreview__top' : 'MenuItemPreview__side'} inert>
        {isAtTop ? (
          <HeaderCustomMenuItem menuItem={menuItem} />
        ) : (
          <SideMenuCustomMenuItem menuItem={menuItem} />
        )}
      </div>
    </div>
  );
}
