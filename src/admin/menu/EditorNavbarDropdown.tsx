/*
 * Draws the administration's menu from the rows that `menuRowsOf` selects, with the footer's links
 * below. Choices from the rows and from the footer both go through `choose`, which reports the
 * event, tells the parent through `onChoose` and then runs the action. A row's command first
 * passes through `screenInUse`, so that the reported name and the opened screen match.
 */
import { groupBy } from 'es-toolkit';
import { shallowEqual } from 'react-redux';
import { adminAccessEvent } from '~/core/statistics/analytics';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { classNames } from '~/shell/ui/display/classNames';
import { screenInUse } from '../screensV2';
import { AlertOnboarding } from '../tour/AlertOnboarding';
import './EditorNavbarDropdown.css';
import { EditorNavbarDropdownItem } from './EditorNavbarDropdownItem';
import { MenuFooter } from './MenuFooter';
import { eventOf, type MenuRow, menuRowsOf } from './menuRows';

interface EditorNavbarDropdownProps {
  /** true for the menu in a side bar, which is always open */
  side: boolean;
  onChoose: () => void;
}

/** The administration's menu, with links to help. */
export function EditorNavbarDropdown({ side, onChoose }: EditorNavbarDropdownProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  // `menuRowsOf` filters into a new array on each call. Its elements are constant objects, so
  // `shallowEqual` recognises an unchanged list; without it, each store update would render the
  // menu again.
  const rows = useAppSelector(menuRowsOf, shallowEqual);
  const place = side ? 'side' : 'top';

  /** Reports the choice to product analytics before acting on it. */
  const choose = (event: string, action: () => void) => {
    dispatch(adminAccessEvent(`Menu Admin - ${event}`));
    onChoose();
    action();
  };
  // A thunk gives access to the store's state at the moment of the click. If `screenInUse` returns
  // `trackV2/all` for `track/all`, the event is `Menu Admin - Trilhas` and `trackV2/all` opens.
  const openArea = (command: EditorCommand) =>
    dispatch((_, getState) => {
      const screen = screenInUse(getState(), command);
      choose(eventOf(screen), () => openEditor(screen));
    });
  const renderRow = ({ label, command, id }: MenuRow) => (
    <AlertOnboarding key={command} leadsTo={command} position="right" className="menuADM">
      <EditorNavbarDropdownItem id={id} label={t(label)} onClick={() => openArea(command)} />
    </AlertOnboarding>
  );
  // Rows with the same `groupId` share one element with that id: `report/all` and `analytics/home`
  // both stand in `step5_menu`. A row without a `groupId` is grouped under its own command and
  // drawn without a wrapper. Groups appear in the order of their first row.
  return (
    <nav
      className={classNames('EditorNavbarDropdown', `EditorNavbarDropdown--${place}`, 'text-noselect')}
      aria-label={t('vyx.admin.editorNavBarDropdown.Manage')}
    >
      <div
        data-testid="EditorNavbarDropdown__Menu"
        className={classNames(
          'EditorNavbarDropdown__menu text-sm text-semibold',
          side ? 'EditorNavbarDropdown__menu--side' : 'fade-in',
        )}
      >
        {rows.length > 0 && (
          <div className="EditorNavbarDropdown__Menu__Content">
            {Object.entries(groupBy(rows, ({ groupId, command }) => groupId ?? command)).map(
              ([key, group]) =>
                group[0]?.groupId ? (
                  <div key={key} id={key}>
                    {group.map(renderRow)}
                  </div>
                ) : (
                  group.map(renderRow)
                ),
            )}
            <hr className="Divider" />
          </div>
        )}
        <div className={`EditorNavbarDropdown__Footer__${place}`}>
          <MenuFooter choose={choose} />
        </div>
      </div>
    </nav>
  );
}
