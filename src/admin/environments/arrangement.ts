import { sortBy } from 'es-toolkit';
import type { SettingsMap } from '~/core/settings';
import type { CompetitionSettingId } from '~/data/settingIds';
import type { FormElement } from '../kit/form/elements';
import type { EnvironmentValues } from './environments';

export type EnvironmentTab = 'general' | 'groups' | 'tracks' | 'modules' | 'appearance' | 'resources';

/**
 * An element of an environment's editor, such as a field. `at` holds its group's position in the tab, and its
 * position within the group.
 */
export interface PlacedRow {
  at: [group?: number, place?: number];
  /** translation key of the group's heading */
  group?: string;
  element: FormElement<EnvironmentValues, EnvironmentTab>;
}

/**
 * Headings of the groups of fields, each with the switches that must be on for the heading to be shown. The
 * service decides which group a field belongs to.
 */
const GROUP_HEADINGS: Record<string, ('enable_gamification_itens__enabled' | 'enable_ranking__enabled')[]> = {
  'vyx.admin.CompetitionFormV2.GamificationSection': [],
  'vyx.admin.CompetitionFormV2.AvatarSection': ['enable_gamification_itens__enabled'],
  'vyx.admin.CompetitionFormV2.PointsSection': ['enable_gamification_itens__enabled'],
  'vyx.admin.CompetitionFormV2.CoinsSection': ['enable_gamification_itens__enabled'],
  'vyx.admin.CompetitionFormV2.AchievementsSection': ['enable_gamification_itens__enabled'],
  'vyx.admin.CompetitionFormV2.RankingSection': ['enable_gamification_itens__enabled'],
  'vyx.admin.CompetitionFormV2.RankingGroupSection': [
    'enable_gamification_itens__enabled',
    'enable_ranking__enabled',
  ],
  'vyx.admin.CompetitionFormV2.RankingIndividualSection': [
    'enable_gamification_itens__enabled',
    'enable_ranking__enabled',
  ],
  'vyx.admin.CompetitionFormV2.RankingCustomSection': [
    'enable_gamification_itens__enabled',
    'enable_ranking__enabled',
  ],
};

const nameOf = ({ element }: PlacedRow) => ('name' in element ? String(element.name) : '');

/**
 * Moves a field to the group and position that the service has chosen for its setting, and takes over the
 * service's help text.
 */
function placedBy(settings: SettingsMap<CompetitionSettingId>, row: PlacedRow): PlacedRow {
  const id = nameOf(row).replace(/__(enabled|value)$/, '') as CompetitionSettingId;
  const { groupConfig, groupOrderConfig, orderConfig, help } = settings[id] ?? {};
  return {
    at: [groupOrderConfig ?? row.at[0], orderConfig ?? row.at[1]],
    group: groupConfig || row.group,
    element: help ? ({ ...row.element, help } as PlacedRow['element']) : row.element,
  };
}

/** Sorts the fields by group and position, and puts the heading above each group. */
export function arrange(
  rows: PlacedRow[],
  settings: SettingsMap<CompetitionSettingId>,
): PlacedRow['element'][] {
  const last = Number.POSITIVE_INFINITY;
  const ordered = sortBy(
    rows.map((row) => placedBy(settings, row)),
    [({ at }) => at[0] ?? last, ({ at }) => at[1] ?? last],
  );
  return ordered.flatMap(({ group, element }, place) => {
    const shownWith = group && group !== ordered[place - 1]?.group && GROUP_HEADINGS[group];
    if (!shownWith) return element;
    const prerequisites = shownWith.map((field) => ({ field, value: true }));
    return [
      {
        tab: element.tab,
        heading: group,
        isPart: shownWith.length > 0,
        prerequisites,
      } as PlacedRow['element'],
      element,
    ];
  });
}
