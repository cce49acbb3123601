/*
 * Describes the administrators' list of achievements as data in `LIST` and renders it.
 * `useRecordList` turns that description into rows and filters, which the component hands on to
 * `EditorDefaultList`. Without an environment, the status filter goes along in the request. With
 * one, the request carries nothing but the environment, so `isWanted` narrows the loaded rows here
 * by status and search.
 */
import { useMemo } from 'react';
import { containsIgnoringAccents } from '~/core/texts/texts';
import type { Translate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import type { ListFilters } from '../kit/list/useListFilters';
import { loadAchievements, loadAchievementsByCompetition } from './achievementRecords';

interface Row {
  achievementId: number;
  name: string;
  description: string;
  status: boolean;
  statusLabel: string;
}

const LIST: RecordList<'achievements', Row> = {
  label: 'vyx.admin.AchievementList.Achievement',
  plural: 'vyx.admin.editorNavBar.Achievements',
  command: 'achievement/all',
  testId: 'AchievementList',
  entity: 'achievements',
  // The fallback 'active' stands here and again in `isWanted`; both must stay equal, or the
  // default list would differ with and without an environment.
  load: (customerId, { competitionId, achievementStatus = 'active', loadAll }) =>
    competitionId
      ? loadAchievementsByCompetition(customerId, competitionId)
      : loadAchievements(customerId, { take: loadAll ? MAX_TAKE : undefined, status: achievementStatus }),
  reload: ['competitionAchievements', 'userAchievement'],
  // Keeps `status` as a boolean, because `isWanted` compares it; the column shows the translated
  // `statusLabel` instead.
  read: (achievement, t: Translate) => ({
    ...achievement,
    statusLabel: t(
      achievement.status ? 'vyx.admin.AchievementList.Active' : 'vyx.admin.AchievementList.Inactive',
    ),
  }),
  id: 'achievementId',
  name: 'name',
  columns: {
    achievementId: { label: '#' },
    name: { label: 'vyx.admin.AchievementList.Name' },
    description: { label: 'vyx.admin.AchievementList.Description' },
    statusLabel: { label: 'vyx.admin.AchievementList.Status' },
  },
  narrowedBy: ['competitionId', 'achievementStatus'],
  search: 'vyx.admin.EditorDefaultList.FilterNameOrDescription',
  add: { command: 'achievement/add' },
  edit: { command: 'achievement/edit', params: { achievementId: 'achievementId' } },
  remove: {
    question: 'vyx.admin.AchievementList.Confirm',
    loss: 'vyx.admin.AchievementList.DeletionLoss',
    path: 'achievements',
    param: 'achievementIds',
  },
};

/**
 * The service ignores all other filters when it lists the achievements of one environment, so they are
 * applied here.
 */
const isWanted =
  ({ achievementStatus = 'active', search = '' }: ListFilters) =>
  ({ status, name, description }: Row) =>
    (achievementStatus === 'all' || status === (achievementStatus === 'active')) &&
    [name, description].some((text) => containsIgnoringAccents(text, search));

export default function AchievementList() {
  // For an environment, 'all' keeps both kinds of rows, 'active' those whose `status` is true, and
  // any other value those whose `status` is false.
  const list = useRecordList(LIST);
  const { filters } = list;
  const rows = useMemo(
    () => (filters.competitionId ? list.rows.filter(isWanted(filters)) : list.rows),
    [list.rows, filters],
  );
  // `rows` has to follow the spread, otherwise the rows in `list` would replace the narrowed ones.
  // The request for one environment has no `take`, hence there is nothing more to load.
  return <EditorDefaultList<Row> {...list} rows={rows} canLoadAll={!filters.competitionId} />;
}
