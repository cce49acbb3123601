/*
 * Lists the company's rankings and offers to add, edit and delete them. `recordList` receives the
 * whole description: how to load the rows, how `read` prepares them for the columns, and which
 * commands open the editor. Deleting runs `remove`, which prepares one change per selected row and
 * passes them together to `saveAll`.
 */
import { loadCustomGroupRankings } from '~/core/environment/customRankings';
import { logFailure } from '~/core/log';
import { saveRecord } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { changeStored } from '../kit/changeStored';
import { DELETE_BUTTON, type TraceOf } from '../kit/list/actions';
import { recordList } from '../kit/list/recordList';
import type { ListFilters } from '../kit/list/useListFilters';
import { saveAll } from '../kit/saveAll';
import { type CustomRankingRecord, loadCustomGroupRanking } from './customRankings';

interface Row {
  custom_group_ranking_id: number;
  name: string;
  competition?: { name: string };
  /**
   * Not part of the loaded ranking: `read` adds it in the current language.
   */
  ranking_type_label: string;
}

/** Deletes rankings by switching them off: the service keeps them. */
const remove =
  (rows: Row[], _: ListFilters, traceOf?: TraceOf<Row>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const url = `/${customerId}/customGroupRankings`;
    const deletions = rows.map((row) => {
      const id = row.custom_group_ranking_id;
      // Loads the full record before saving, since the row may be outdated. If someone has renamed
      // the ranking after the list was loaded, the new name is kept and `status` alone changes.
      return changeStored<{ result?: CustomRankingRecord }, CustomRankingRecord>({
        load: loadCustomGroupRanking(customerId, id),
        find: ({ result }) => result,
        change: () => ({ status: false }),
        save: (ranking) => saveRecord(url, id, { ...ranking, customerId }, { trace: traceOf?.([row]) }),
      });
    });
    // The error ends here, so the returned promise resolves even if a deletion fails. Callers
    // cannot tell the outcome from it.
    await dispatch(saveAll(deletions)).catch(logFailure);
  };

export default recordList<'customGroupRankings__inEditor', Row>({
  label: 'vyx.admin.AchievementForm.customRanking',
  command: 'customGroupRanking/all',
  testId: 'CustomRankingList',
  entity: 'customGroupRankings__inEditor',
  // An empty environment filter becomes undefined, so that it does not count as an id.
  load: (customerId, { competitionId, search }) =>
    loadCustomGroupRankings(customerId, { competitionId: competitionId || undefined, search }, true),
  reload: ['customGroupRankings'],
  // A ranking without a type is labelled as one of groups, which matches the default in
  // `readCustomRanking`.
  read: (ranking, t) => ({
    ...ranking,
    ranking_type_label: t(
      ranking.ranking_type === 'user'
        ? 'vyx.admin.AchievementForm.rankingTypeUser'
        : 'vyx.admin.AchievementForm.rankingTypeGroup',
    ),
  }),
  id: 'custom_group_ranking_id',
  name: 'name',
  columns: {
    custom_group_ranking_id: { label: '#' },
    name: { label: 'vyx.admin.AchievementList.Name' },
    'competition.name': { label: 'vyx.admin.CustomRankingList.competitionName' },
    ranking_type_label: { label: 'vyx.admin.AchievementForm.rankingType' },
  },
  narrowedBy: ['competitionId'],
  add: { command: 'customGroupRanking/add' },
  edit: {
    command: 'customGroupRanking/edit',
    params: { custom_group_ranking_id: 'custom_group_ranking_id' },
  },
  actions: [
    {
      ...DELETE_BUTTON,
      question: 'vyx.admin.AchievementList.Confirm',
      run: remove,
    },
  ],
});
