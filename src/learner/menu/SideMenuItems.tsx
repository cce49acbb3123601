/*
 * Draws the lower part of the side menu in one of two forms. If the environment has its own menu,
 * the left menu's items are listed after unknown, unusable and hidden ones are removed; otherwise
 * there are up to two fixed buttons, for the store and the achievements. Both forms attach the
 * same ref to their container, from which the value of its data-more attribute is obtained.
 */
import { useRef } from 'react';
import { useNavigate, useParams } from 'react-router';
import { isViewportMobile } from '~/core/device/platform';
import { selectCustomMenuEnabled, selectIsStoreOff, selectLeftMenuItems } from '~/core/environment/menu';
import { selectCompetitionSetting } from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { useHiddenEnds } from '~/shell/ui/behaviour/useHiddenEnds';
import { Button } from '~/shell/ui/buttons/Button';
import { Label } from '~/shell/ui/display/Label';
import { selectStorePlace } from '../avatar/avatarType';
import { addressOf, type Place } from '../places';
import { useBottomBarItems } from './bottomBar';
import { offeredItems } from './menuEntries';
import { SideMenuCustomMenuItem } from './SideMenuCustomMenuItem';

/** Achievements are shown unless the environment's setting disables them. */
const areAchievementsOff = (state: StoreState) =>
  selectCompetitionSetting(state, 'enable_achievements')?.enabled === false;

/** Items of the side menu: those of the environment's own menu, or store and achievements. */
export function SideMenuItems() {
  const t = useTranslate();
  const { competitionId } = useParams();
  const hasOwnMenu = useAppSelector(selectCustomMenuEnabled);
  const isStoreOff = useAppSelector(selectIsStoreOff);
  const areAchievementsHidden = useAppSelector(areAchievementsOff);
  const storePlace = useAppSelector(selectStorePlace);
  // This hook runs on large screens too, because hooks must not be called conditionally. Its
  // result counts only on phones.
  const inBottomBar = useBottomBarItems().map(({ menu_item_id }) => menu_item_id);
  const ref = useRef<HTMLDivElement>(null);
  const more = useHiddenEnds(ref);
  const hidden = [
    areAchievementsHidden && 'achievement',
    // On phones, the side menu shows only items missing from the bottom bar.
    ...(isViewportMobile() ? inBottomBar : []),
  ];
  // On a phone whose bar holds mission and ranking, a left menu of mission, blog and ranking
  // shrinks to blog. A bar with nothing but mission is reported as empty, so mission then stays
  // here. When achievements are enabled, the list holds false in their place, which matches no
  // item's id.
  const items = offeredItems(useAppSelector(selectLeftMenuItems)).filter(
    ({ menu_item_id }) => !hidden.includes(menu_item_id),
  );

  // The setting alone decides the form. An own menu whose items were all filtered out does not
  // fall back on the fixed buttons.
  if (hasOwnMenu) {
    return (
      <nav ref={ref} className="SideMenu__footer" data-more={more} aria-label={t('vyx.ui.sidemenu')}>
        {items.map((item) => (
          <div key={item.menu_item_id} className="SideMenu__CustomMenu">
            <SideMenuCustomMenuItem menuItem={item} />
            <EditorShortcut place={`menu:${item.menu_item_id}`} facts={{ competitionId }} />
          </div>
        ))}
      </nav>
    );
  }
  // Each button keeps its column number when the other is absent, so the ids and classes of the
  // achievements button do not depend on the store.
  return (
    <div ref={ref} className="SideMenu__footer" data-more={more}>
      {!isStoreOff && <FixedButton column={1} name="store" label="vyx.ui.storeitems" place={storePlace} />}
      {!areAchievementsHidden && (
        <FixedButton column={2} name="achievement" label="vyx.ui.achievements" place="achievements" />
      )}
    </div>
  );
}

/**
 * The column and the name become part of element ids, so both must differ between the buttons.
 */
function FixedButton(props: { column: 1 | 2; name: string; label: string; place: Place }) {
  const navigate = useNavigate();
  const { competitionId } = useParams();
  const block = `SideMenu__footer__col${props.column}`;
  return (
    <div id={`${block}_id`} className={block}>
      <Button
        id={`SideMenu__footer__btn-${props.name}`}
        look="outlined"
        size="small"
        grow="true"
        clickHandler={() => navigate(addressOf(props.place, { competitionId }))}
      >
        <Label id={props.label} />
      </Button>
    </div>
  );
}
