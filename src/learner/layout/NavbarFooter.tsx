import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { useBottomBarItems } from '../menu/bottomBar';
import './NavbarFooter.css';
import { NavbarFooterButton } from './NavbarFooterButton';
import { NavbarFooterMore } from './NavbarFooterMore';
import { useIsAppMode } from './useIsAppMode';

/** Maximum number, because further buttons would be too narrow for a thumb. */
const MOST_BUTTONS = 5;

/** The bar at the bottom of a phone's screen, with links through the environment. */
export function NavbarFooter() {
  const t = useTranslate();
  const isAppMode = useIsAppMode();
  const items = useBottomBarItems();
  if (items.length === 0) return null;

  const kept = items.length > MOST_BUTTONS ? items.slice(0, MOST_BUTTONS - 1) : items;
  const others = items.slice(kept.length);
  return (
    <nav
      className={classNames('NavbarFooter bg-color-3 color-light', isAppMode && 'NavbarFooter--app-mode')}
      aria-label={t('vyx.ui.environmentmenu')}
    >
      {kept.map((item) => (
        <NavbarFooterButton key={item.menu_item_id} item={item} />
      ))}
      {others.length > 0 && <NavbarFooterMore items={others} />}
    </nav>
  );
}
