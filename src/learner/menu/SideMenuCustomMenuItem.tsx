import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { MenuTarget } from './MenuTarget';
import type { OfferedItem } from './menuEntries';
import { isPicture, menuItemStyle } from './menuItemStyle';
import './SideMenuCustomMenuItem.css';

/** An item of the environment's own menu, in the side menu. */
export function SideMenuCustomMenuItem({ menuItem }: { menuItem: OfferedItem }) {
  const t = useTranslate();
  const { icon, label } = menuItem.entry;
  const type = menuItem.attributes.type || 'none';
  const hasName = !isPicture(menuItem);
  return (
    <MenuTarget
      item={menuItem}
      // Guided tours find an item by the icon's name among its classes.
      className={`SideMenuCustomMenuItem SideMenuCustomMenuItem--${type} ${icon}`}
      style={menuItemStyle(menuItem)}
      label={hasName ? undefined : t(label)}
      direction="right"
      align="center"
    >
      {hasName && (
        <>
          <span className="SideMenuCustomMenuItem__icon">
            <Icon name={icon} />
          </span>
          <Label id={label} />
        </>
      )}
    </MenuTarget>
  );
}
