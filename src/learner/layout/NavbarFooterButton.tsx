import { classNames } from '~/shell/ui/classNames';
import { Icon } from '~/shell/ui/Icon';
import { Label } from '~/shell/ui/Label';
import { MenuTarget } from '../menu/MenuTarget';
import type { OfferedItem } from '../menu/menuEntries';
import { useIsAppMode } from './useIsAppMode';

interface NavbarFooterButtonProps {
  item: OfferedItem;
  /** how many buttons share the bar's width */
  maxButton: number;
}

export function NavbarFooterButton({ item, maxButton }: NavbarFooterButtonProps) {
  const isAppMode = useIsAppMode();
  const { icon, label, navbarFooterId } = item.entry;
  return (
    <MenuTarget
      item={item}
      id={navbarFooterId}
      className={classNames('NavbarFooterButton fill-light', isAppMode && 'NavbarFooterButton--app-mode')}
      currentClassName="bg-color-2"
      style={{ flexBasis: `${100 / maxButton}%` }}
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
