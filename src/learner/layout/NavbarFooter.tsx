import { selectBottomAppMenuItems, selectCustomMenuEnabled } from '~/core/environment/menu';
import { selectCompetitionSetting, selectInstanceSettingEnabled } from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/classNames';
import { fixedItem, offeredItems } from '../menu/menuEntries';
import './NavbarFooter.css';
import { NavbarFooterButton } from './NavbarFooterButton';
import { NavbarFooterMore } from './NavbarFooterMore';
import { useIsAppMode } from './useIsAppMode';

/** More buttons than these are too narrow for a thumb. */
const MOST_BUTTONS = 5;

const isOn = (state: StoreState, settingId: string) =>
  selectCompetitionSetting(state, settingId)?.enabled === true;

const showsRanking = (state: StoreState) =>
  isOn(state, 'enable_group_ranking') || isOn(state, 'enable_user_ranking');

/** On the new environment screen each environment decides about its store, before it the company. */
const showsStore = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_new_environment_screen')
    ? isOn(state, 'enable_orvane_store')
    : selectInstanceSettingEnabled(state, 'enable_orvane_store') === true;

/** The bar of a phone, under the thumb: the environment's own menu, or the places that every environment has. */
export function NavbarFooter() {
  const t = useTranslate();
  const isAppMode = useIsAppMode();
  const hasOwnMenu = useAppSelector(selectCustomMenuEnabled);
  const ownItems = useAppSelector(selectBottomAppMenuItems);
  const hasRanking = useAppSelector(showsRanking);
  const hasStore = useAppSelector(showsStore);

  const fixedIds = ['profile', 'mission', hasRanking && 'ranking', 'achievement', hasStore && 'store_items'];
  const fixedItems = fixedIds.filter((id) => id !== false).map(fixedItem);
  const items = offeredItems(hasOwnMenu ? ownItems : fixedItems);
  // One place alone is the one where the learner is.
  if (items.length < 2) return null;

  const kept = items.length > MOST_BUTTONS ? items.slice(0, MOST_BUTTONS - 1) : items;
  const others = items.slice(kept.length);
  const maxButton = Math.min(items.length, MOST_BUTTONS);
  return (
    <nav
      className={classNames('NavbarFooter bg-color-3 color-light', isAppMode && 'NavbarFooter--app-mode')}
      aria-label={t('vyx.ui.environmentmenu')}
    >
      {kept.map((item) => (
        <NavbarFooterButton key={item.menu_item_id} item={item} maxButton={maxButton} />
      ))}
      {others.length > 0 && <NavbarFooterMore items={others} maxButton={maxButton} />}
    </nav>
  );
}
