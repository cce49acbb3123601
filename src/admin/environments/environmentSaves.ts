import type { CompetitionRecord } from '~/core/environment/environment';
import type { CompetitionMenuItem } from '~/core/environment/menu';
import { FILE_PATIENCE_MS } from '~/core/http/httpClients';
import { traceAdded } from '~/core/requests/findAdded';
import { type SaveNotices, save, saveRecord } from '~/core/requests/saves';
import { DEFAULT_MENUS } from '~/data/defaultMenus';
import { MAX_TAKE } from '~/data/listConstants';
import { MENU_GROUPS, type MenuGroupId } from '~/data/menus';

type Id = string | number;

interface CompetitionSave extends Partial<CompetitionRecord> {
  customerId: Id;
  disableSuccessMessage?: boolean;
}

/** Creates an environment, or updates the one with the given id. Resolves to the saved record. */
export const postOrPutCompetitionAsync = (record: CompetitionSave, notices?: SaveNotices) => {
  const { customerId, competition_id, disableSuccessMessage: silent } = record;
  return saveRecord<CompetitionRecord>(
    `/${customerId}/competitions`,
    competition_id,
    record,
    notices ?? { silent },
  );
};

/**
 * Finds a new environment in the list if the response to its creation was lost. `what` tells this request
 * from others, such as a copy of another environment.
 */
export const traceNewEnvironment = (customerId: Id, what: object) =>
  traceAdded(
    {
      list: { url: `/${customerId}/competitions`, params: { skip: 0, take: MAX_TAKE, status: 'all' } },
      id: 'competition_id',
    },
    what,
  );

export const duplicateCompetitionAsync = (customerId: Id, competitionId: Id) =>
  save(
    {
      url: `/${customerId}/competitions/${competitionId}/duplicate`,
      method: 'post',
      timeout: FILE_PATIENCE_MS,
    },
    { trace: traceNewEnvironment(customerId, { competitionId }) },
  );

type SettingName = { setting_id: string } | { settingId: string };

type SettingSave = SettingName & {
  customerId: Id;
  competitionId: Id;
  enabled?: boolean;
  value?: string | number | null;
  /** id of the person who changes the setting */
  modifiedBy?: Id;
  disableSuccessMessage?: boolean;
};

export function putCompetitionSettingAsync(setting: SettingSave) {
  const { customerId, competitionId, disableSuccessMessage: silent } = setting;
  const settingId = 'setting_id' in setting ? setting.setting_id : setting.settingId;
  const url = `/${customerId}/competitions/${competitionId}/settings/${settingId}`;
  return save({ url, method: 'put', data: setting }, { silent });
}

/** The menu items of an environment that has stored none. */
export const defaultMenuItems = (type: string): CompetitionMenuItem[] =>
  Object.entries(DEFAULT_MENUS).flatMap(([group, items]) =>
    items.map(([menu_item_id, menu_item_name], index) => ({
      menu_group_id: group as MenuGroupId,
      menu_item_id,
      menu_item_name,
      status: true,
      ...(group === MENU_GROUPS.BOTTOM_MENU_APP && { visible: true }),
      attributes: [
        { key: 'type', value: type },
        { key: 'order', value: String(index + 1) },
      ],
    })),
  );

interface NewMenus {
  customerId: Id;
  competitionId: Id;
  /** true if the environment's page shows the menu without the theme's pictures */
  newScreenVersion?: boolean;
  disableSuccessMessage?: boolean;
}

export const postInitialCompetitionMenuItems = (menus: NewMenus) =>
  save(
    {
      url: `/${menus.customerId}/competitions/${menus.competitionId}/menu/items`,
      method: 'put',
      params: { languageId: 'pt-BR' },
      data: defaultMenuItems(menus.newScreenVersion ? 'none' : 'theme'),
    },
    { silent: menus.disableSuccessMessage },
  );
