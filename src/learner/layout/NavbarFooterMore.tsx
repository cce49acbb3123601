/*
 * Collects the items left over from the bottom bar in a menu that opens upwards from a "more"
 * button. The button uses the same classes as its neighbours. An item's `opens` value decides what
 * its row does: run an action, open a further list or go to a page. With seven items, the bar
 * keeps four and three arrive here.
 */
import { useNavigate, useParams } from 'react-router';
import { useAppDispatch } from '~/core/store/store';
import { Dropdown } from '~/shell/ui/dialogs/Dropdown';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { ChoiceDropdown } from '../menu/ChoiceDropdown';
import { runItem } from '../menu/MenuTarget';
import type { OfferedItem } from '../menu/menuEntries';
import { addressOf } from '../places';
import { useIsAppMode } from './useIsAppMode';

const nameOf = ({ entry }: OfferedItem) => <Label id={entry.label} />;

/** Menu with the items that don't fit the bottom bar. */
export function NavbarFooterMore({ items }: { items: OfferedItem[] }) {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { competitionId } = useParams();
  const isAppMode = useIsAppMode();
  const button = (
    <div
      id="NavbarFooter__more"
      className={classNames('NavbarFooterButton fill-light', isAppMode && 'NavbarFooterButton--app-mode')}
    >
      <Icon name="ellipsis-h" />
      <span className="NavbarFooterButton__icon-label text-sm">
        <Label id="vyx.ui.more" />
      </span>
    </div>
  );
  const menuItems = items.map((item) => {
    const name = nameOf(item);
    const { opens } = item.entry;
    // The text case must come first, because `in` throws an error on a string.
    if (typeof opens === 'string') return { label: name, onClick: () => dispatch(runItem(item)) };
    if ('list' in opens) {
      // This row has no click handler, since the nested dropdown reacts to the press itself.
      return { label: <ChoiceDropdown list={opens.list} direction="left" button={name} /> };
    }
    return { label: name, onClick: () => navigate(addressOf(opens.place, { competitionId })) };
  });
  return <Dropdown button={button} menuItems={menuItems} direction="up" align="end" />;
}
