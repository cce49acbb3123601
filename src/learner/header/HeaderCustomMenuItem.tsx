/*
 * Renders one link of the environment's own menu, either with its name as text or as a picture.
 * The element id comes from the label key with its dots replaced, so a key a.b gives step-a_b.
 */
import { useTranslate } from '~/core/translation/translate';
import { Label } from '~/shell/ui/display/Label';
import { MenuTarget } from '../menu/MenuTarget';
import type { OfferedItem } from '../menu/menuEntries';
import { isPicture, menuItemStyle } from '../menu/menuItemStyle';

/** An item of the environment's own menu, in the header. */
export function HeaderCustomMenuItem({ menuItem }: { menuItem: OfferedItem }) {
  const t = useTranslate();
  const { label } = menuItem.entry;
  const type = menuItem.attributes.type || 'none';
  // A picture shows no text, so MenuTarget then receives the translated name as its label.
  const hasName = !isPicture(menuItem);
  return (
    <MenuTarget
      item={menuItem}
      // Guided tours find an item by this id.
      id={`step-${label.replaceAll('.', '_')}`}
      className={`HeaderCustomMenuItem HeaderCustomMenuItem--${type}`}
      style={menuItemStyle(menuItem)}
      label={hasName ? undefined : t(label)}
      align="center"
    >
      {hasName && (
        <span className="HeaderCustomMenuItem__Btn">
          <Label id={label} />
        </span>
      )}
    </MenuTarget>
  );
}
