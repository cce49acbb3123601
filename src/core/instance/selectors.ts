/*
 * Declares the response bodies of the company's appearance and settings, and derives from the
 * store what the page shows. The selectors fill gaps with defaults or empty strings, so that
 * components needn't handle missing fields. Those that build new objects are memoised.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { SystemSettingId } from '~/data/settingIds';
import { bySettingId, type InstanceSetting } from '../settings';
import { selectEntity, selectResult, selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

interface InstanceColor {
  key: string;
  value: string;
}

export interface InstanceLogo {
  logoId?: string;
  /** address of the company's logo, despite the field's name */
  name?: string;
  profileLogo?: string;
  backgroundLogin?: string;
  faviconInstance?: string;
}

/**
 * Merges these entries into the store's own interface, which gives `selectResult` and its siblings
 * their types by entity name.
 */
declare module '../store/entityBodies' {
  interface EntityBodies {
    instanceColors: ResultBody<{ colors?: InstanceColor[] }>;
    instanceColors__inEditor: ResultBody<{ colors?: InstanceColor[] }>;
    instanceLogo: ResultBody<InstanceLogo>;
    instanceCustomJs: ResultBody<{ custom_js_text?: string }>;
    instanceSystemSettings: ListBody<InstanceSetting>;
  }
}

/**
 * Used key by key: a company that sends only `color1` as "ff0000" still gets `color2` as "18cbfa".
 * The keys also define the `InstanceColors` type.
 */
const DEFAULT_COLORS = {
  color1: '00c2f5',
  color2: '18cbfa',
  color3: '30d4ff',
  color4: '6adffe',
  color5: 'a5eafd',
  color6: 'e0f6fc',
  color7: 'eafcff',
  colorlight: 'fbfeff',
  colordark: '007a99',
};

export type InstanceColors = typeof DEFAULT_COLORS;

/** The company's colours, or the default ones. Each has three or six hexadecimal digits. */
export const instanceColorsOf = (colors: InstanceColor[] | undefined): InstanceColors =>
  colors?.length
    ? { ...DEFAULT_COLORS, ...Object.fromEntries(colors.map(({ key, value }) => [key, value])) }
    : DEFAULT_COLORS;

/**
 * Returns the same object until the stored list changes, so subscribers don't render again after
 * unrelated store updates.
 */
export const selectInstanceColors = createSelector(
  [(state: StoreState) => selectResult(state, 'instanceColors')?.colors],
  instanceColorsOf,
);

/**
 * Renames two fields on the way: `name` becomes `logoInstance` and `backgroundLogin` becomes
 * `backgroundInstance`.
 */
export const selectInstanceLogos = createSelector(
  [(state: StoreState) => selectResult(state, 'instanceLogo')],
  (logo) => ({
    logoId: logo?.logoId ?? '',
    logoInstance: logo?.name ?? '',
    profileLogo: logo?.profileLogo ?? '',
    backgroundInstance: logo?.backgroundLogin ?? '',
    faviconInstance: logo?.faviconInstance ?? '',
  }),
);

/** HTML that the company adds to every page; undefined until it has loaded. */
export function selectInstanceCustomJs(state: StoreState): string | undefined {
  // An empty string means that the settings arrived without a script, which callers can tell from
  // undefined, where there is no result yet.
  const { result } = selectEntity(state, 'instanceCustomJs');
  return result && (result.custom_js_text ?? '');
}

export const selectInstanceSystemSettings = createSelector(
  [(state: StoreState) => selectResults(state, 'instanceSystemSettings')],
  bySettingId<SystemSettingId>,
);
