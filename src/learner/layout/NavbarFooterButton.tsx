/*
 * Draws one button of the bottom bar from the item's entry. `MenuTarget` receives the whole item
 * and wraps the icon and label.
 */
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { MenuTarget } from '../menu/MenuTarget';
import type { OfferedItem } from '../menu/menuEntries';
import { useIsAppMode } from './useIsAppMode';

/**
 * Lists open upwards, because the bar lies at the bottom of the screen and leaves no room below.
 */
export function NavbarFooterButton({ item }: { item: OfferedItem }) {
  const isAppMode = useIsAppMode();
  const { icon, label, navbarFooterId } = item.entry;
  return (
    <MenuTarget
      item={item}
      id={navbarFooterId}
      className={classNames('NavbarFooterButton fill-light', isAppMode && 'NavbarFooterButton--app-mode')}
      currentClassName="bg-color-2"
      direction="up"
      align="center"
    >
      <Icon name={icon} />
      <span className="NavbarFooterButton__icon-label text-sm">
        <Label id={label} />
      </span>
    </MenuTarget>
  );
}
