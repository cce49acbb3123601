/*
 * Defines the editor for the menus of one environment. Its load and the catalogue fill the store,
 * `read` turns them and the environment's settings into form values, and `store` sends the entries
 * of all menus back in one request. Two things are saved apart from that: the switch for own
 * menus, which then notes its value in the form, and the settings that newly chosen entries need,
 * which `also` adds to a save.
 */
import { uniq } from 'es-toolkit';
import { useFormContext } from 'react-hook-form';
import { save } from '~/core/requests/saves';
import { selectCompetitionSettingsFormValues } from '~/core/settings';
import { selectEntity } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { MENU_GROUPS } from '~/data/menus';
import { settingsOfEnvironment } from '../environments/record';
import { RecordSelect } from '../kit/choices/RecordSelect';
import { recordEditor } from '../kit/editors/recordEditor';
import { useFormActions } from '../kit/form/formActions';
import { SettingToggle } from '../settings/SettingToggle';
import { saveSettings } from '../settings/saveSettings';
import { menuPanel } from './MenuPanel';
import {
  itemsOfMenu,
  itemsRequest,
  itemsToStore,
  loadEditedMenuItems,
  loadMenuItemCatalogue,
  type MenuValues,
  missingSettingOf,
} from './menuItems';

interface EnvironmentMenus extends MenuValues {
  competition_id: string;
  /**
   * whether the environment has menus of its own; its switch saves a change at once, without a press on
   * Confirm
   */
  hasOwnMenus: boolean;
  /** whether the environment's settings show a side menu; only then can people edit its entries */
  showsSideMenu: boolean;
}

/**
 * Counts chosen entries only: `check` lets four pass and refuses a fifth.
 */
const MAX_AT_TOP = 4;

/** Settings that newly chosen entries need but that are still off, with their stored values. */
function missingSettings(menus: EnvironmentMenus, state: StoreState) {
  // The menu panels depend on `hasOwnMenus`, so without it no choice made in them may switch a
  // setting on.
  if (!menus.hasOwnMenus) return [];
  const stored = selectCompetitionSettingsFormValues(state);
  // Both flags are needed. An entry that was chosen and then removed keeps `isNewChoice` but has
  // no `status`, and one chosen before the form was opened has no `isNewChoice`, so its setting is
  // left alone.
  const chosen = Object.values(MENU_GROUPS).flatMap((group) =>
    menus[group]
      .filter(({ status, isNewChoice }) => status && isNewChoice)
      .map(({ menu_item_id }) => menu_item_id),
  );
  // An entry can be chosen in several menus: "blog" in the top and the left menu still gives one
  // setting. Ids that need nothing yield an empty list and drop out. The stored value is sent
  // along, so that only `enabled` changes.
  return uniq(chosen)
    .flatMap((id) => missingSettingOf(id, state) ?? [])
    .map((setting_id) => ({ setting_id, enabled: true, value: stored[`${setting_id}__value`] }));
}

function MenuOwner() {
  const t = useTranslate();
  // The panels' prerequisites look at the form's value, not at the stored setting, so the toggle
  // has to pass its new state on.
  const { noteStored } = useFormActions();
  // `getValues` doesn't subscribe to changes, which is enough here: the environment is shown in a
  // disabled field.
  const competitionId = useFormContext<EnvironmentMenus>().getValues('competition_id');
  return (
    <div className="FormEngine__Field">
      <RecordSelect
        of="competitionId"
        label={t('vyx.admin.MenuManagementForm.Environment')}
        value={competitionId}
        disabled
      />
      <SettingToggle
        settingName="enable_competition_menu_management"
        competitionId={competitionId}
        label={t('vyx.admin.MenuManagementForm.OwnMenus')}
        onChange={(hasOwnMenus) => noteStored({ hasOwnMenus })}
      />
    </div>
  );
}

/**
 * Shared by all three panels; the left menu also asks for `showsSideMenu`.
 */
const inForce = { field: 'hasOwnMenus', value: true } as const;

/** Edits the entries of an environment's menus: their choice, order and look. */
export default recordEditor<'competitionMenuItems__inEditor', EnvironmentMenus>({
  form: 'editorMenuManagementForm',
  block: 'MenuManagementForm',
  entity: 'competitionMenuItems__inEditor',
  load: loadEditedMenuItems,
  find: (state) => selectEntity(state, 'competitionMenuItems__inEditor'),
  param: 'competitionId',
  path: 'competitions',
  id: 'competition_id',
  parts: [settingsOfEnvironment],
  needs: [
    { entity: 'competitionMenuItemCatalogue', load: (customerId) => loadMenuItemCatalogue(customerId) },
  ],
  // The record itself is ignored, because `itemsOfMenu` takes the entries from the state and adds
  // those of the catalogue. That is why the catalogue is among `needs`: if it were missing, there
  // would be no further entries to choose from.
  read(_, state, { competitionId = '' }) {
    const settings = selectCompetitionSettingsFormValues(state);
    return {
      competition_id: competitionId,
      hasOwnMenus: settings.enable_competition_menu_management__enabled === true,
      showsSideMenu: settings.show_side_menu__enabled === true,
      top_menu: itemsOfMenu(state, 'top_menu'),
      left_menu: itemsOfMenu(state, 'left_menu'),
      bottom_menu_app: itemsOfMenu(state, 'bottom_menu_app'),
    };
  },
  start: {},
  elements: [
    { component: MenuOwner },
    { ...menuPanel('top_menu'), prerequisites: [inForce] },
    { ...menuPanel('left_menu'), prerequisites: [inForce, { field: 'showsSideMenu', value: true }] },
    { ...menuPanel('bottom_menu_app'), prerequisites: [inForce] },
  ],
  // `top_menu` also holds the entries that are merely available, so its plain length would be too
  // high.
  check: ({ top_menu }) =>
    top_menu.filter(({ status }) => status).length > MAX_AT_TOP
      ? 'vyx.admin.MenuManagementForm.TooManyAtTop'
      : undefined,
  // Uses the same address as the load of the entries. The data covers every menu, with the stored
  // entries for those that weren't changed, not just the edited ones.
  store: (_, values, { state, customerId }, notices) =>
    save(
      {
        ...itemsRequest(customerId, values.competition_id),
        method: 'put',
        data: itemsToStore(values, state),
      },
      notices,
    ),
  // An empty list means that no settings are saved beside the menus.
  also: (values, { state }) => {
    const missing = missingSettings(values, state);
    return missing.length > 0 ? [saveSettings(missing, values.competition_id)] : [];
  },
  reload: ['competitionMenuItems'],
});
