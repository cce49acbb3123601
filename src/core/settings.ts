import { createSelector } from '@reduxjs/toolkit';
import { type CompetitionSettingId, type InstanceSettingId, STAFF_SETTINGS } from '~/data/settingIds';
import { copyOf, selectEntity, selectResults } from './store/entities';
import type { StoreState } from './store/store';

/** A setting of a company or an environment, with a switch and a value. */
export interface InstanceSetting {
  settingId: string;
  enabled: boolean;
  value: string;
  /** label key of the help text; missing in some responses, like the next three fields */
  help?: string;
  groupConfig?: string;
  groupOrderConfig?: number;
  orderConfig?: number;
  /**
   * place in the classic settings editor; fields with `Config` in their name are for the V2 editor
   */
  group?: string;
  groupOrder?: number;
  order?: number;
  tabConfig?: number;
  orderGroupConfig?: number;
}

declare module './store/entityBodies' {
  interface EntityBodies {
    instanceSettings: ListBody<InstanceSetting>;
    instanceSettings__inEditor: ListBody<InstanceSetting>;
    competitionSettings: ListBody<InstanceSetting>;
    competitionSettings__inEditor: ListBody<InstanceSetting>;
  }
}

export type SettingsMap<Id extends string> = Partial<Record<Id, InstanceSetting>>;
/**
 * Values of a settings form. Each setting has two: one under its id with "__enabled" behind it, one with
 * "__value".
 */
export type SettingsFormValues = Record<string, boolean | string>;

export const bySettingId = <Id extends string>(settings: InstanceSetting[]) =>
  Object.fromEntries(settings.map((setting) => [setting.settingId, setting])) as SettingsMap<Id>;

const toFormValues = (settings: InstanceSetting[]): SettingsFormValues =>
  Object.fromEntries(
    settings.flatMap(({ settingId, enabled, value }) => [
      [`${settingId}__enabled`, enabled],
      [`${settingId}__value`, value],
    ]),
  );

const instanceList = (state: StoreState) => selectResults(state, 'instanceSettings');
const editedInstanceList = (state: StoreState) => selectResults(state, 'instanceSettings__inEditor');
const learnerList = (state: StoreState) => selectResults(state, 'competitionSettings');
const editorList = (state: StoreState) => selectResults(state, 'competitionSettings__inEditor');

export const selectInstanceSettingsEntity = (state: StoreState) => selectEntity(state, 'instanceSettings');
export const selectInstanceSettings = createSelector([instanceList], bySettingId<InstanceSettingId>);
export const selectInstanceSettingsFormValues = createSelector([editedInstanceList], toFormValues);

export const selectInstanceSetting = (
  state: StoreState,
  settingId: InstanceSettingId,
): InstanceSetting | null => selectInstanceSettings(state)[settingId] ?? null;

/** The setting if it is switched on. */
export function selectEnabledSetting(
  state: StoreState,
  settingId: InstanceSettingId,
): InstanceSetting | null {
  const setting = selectInstanceSetting(state, settingId);
  return setting?.enabled ? setting : null;
}

export const selectInstanceSettingEnabled = (state: StoreState, settingId: InstanceSettingId): true | null =>
  selectEnabledSetting(state, settingId) && true;

export const selectCompetitionSettingsEntity = (state: StoreState, inEditor = false) =>
  selectEntity(state, copyOf('competitionSettings', inEditor));

const learnerSettings = createSelector([learnerList], bySettingId<CompetitionSettingId>);
const editorSettings = createSelector([editorList], bySettingId<CompetitionSettingId>);

export const selectCompetitionSettings = (
  state: StoreState,
  inEditor = false,
): SettingsMap<CompetitionSettingId> => (inEditor ? editorSettings(state) : learnerSettings(state));

export const selectCompetitionSetting = (
  state: StoreState,
  settingId: CompetitionSettingId,
  inEditor = false,
): InstanceSetting | null => selectCompetitionSettings(state, inEditor)[settingId] ?? null;

export const selectCompetitionSettingEnabled = (
  state: StoreState,
  settingId: CompetitionSettingId,
): boolean => selectCompetitionSetting(state, settingId)?.enabled === true;

export const selectCompetitionSettingsFormValues = createSelector([editorList], toFormValues);

/**
 * HTML for the footer of learners' screens. Show it with the component `HtmlContent`, which removes scripts.
 */
export const selectCustomFooter = (state: StoreState): string | null =>
  selectEnabledSetting(state, 'custom_footer_show')?.value || null;

export const selectExpandedViewEnabled = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_expanded_view');

/** The page to open after signing out, if the company has chosen one. */
export const selectUrlToRedirectAfterLeaving = (state: StoreState): string | null =>
  selectEnabledSetting(state, 'url_to_redirect_after_leaving')?.value || null;

export const selectAllowUserDeleteAccount = (state: StoreState) =>
  selectEnabledSetting(state, 'allow_user_delete_their_account');

export const selectProgressInMenu = (state: StoreState) =>
  selectEnabledSetting(state, 'enable_progress_in_menu');

const FEATURE_SETTING_IDS = STAFF_SETTINGS.filter((id) => id !== 'enable_flag_to_show_ranking_on_my_profile');

/**
 * Settings that switch on optional features, such as certain types of activity or the support chat. Includes
 * those that are off.
 */
export const selectInstanceFeatureSettings = createSelector(
  [selectInstanceSettings],
  (settings): SettingsMap<InstanceSettingId> =>
    Object.fromEntries(FEATURE_SETTING_IDS.flatMap((id) => (settings[id] ? [[id, settings[id]]] : []))),
);
