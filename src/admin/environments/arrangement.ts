import { sortBy } from 'es-toolkit';
import type { SettingsMap } from '~/core/settings';
import type { CompetitionSettingId } from '~/data/settingIds';
import type { FormElement } from '../kit/form/elements';
import type { EnvironmentValues } from './environments';

export type EnvironmentTab = 'general' | 'groups' | 'tracks' | 'modules' | 'appearance' | 'resources';

/** An element with its place in the tab: that of its group, and within it. */
export interface PlacedRow {
  at: [group?: number, place?: number];
  /** key of the heading that begins its group */
  group?: string;
  element: FormElement<EnvironmentValues, EnvironmentTab>;
}

/** Headings that the service may ask for, with what must be on for them to show. */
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

/** The row as the service places it: a setting may name its group, its place and its help. */
function placedBy(settings: SettingsMap<CompetitionSettingId>, row: PlacedRow): PlacedRow {
  const id = nameOf(row).replace(/__(enabled|value)$/, '') as CompetitionSettingId;
  const { groupConfig, groupOrderConfig, orderConfig, help } = settings[id] ?? {};
  return {
    at: [groupOrderConfig ?? row.at[0], orderConfig ?? row.at[1]],
    group: groupConfig || row.group,
    element: help ? ({ ...row.element, help } as PlacedRow['element']) : row.element,
  };
}

/** The elements in their order, with the headings of groups that the service has made. */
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
