/*
 * Describes a list of attempts with deletion and builds two components from it through recordList.
 * Both share the loading, columns and actions in LIST and differ only in the selector that picks
 * attempts from the store. Rows pass through readRow before they are shown, and remove gets such
 * rows back when an administrator deletes some.
 */
import { sameId } from '~/core/legacy';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { Translate } from '~/core/translation/translate';
import { ATTEMPT_STATUSES } from '~/data/attemptStatuses';
import { MAX_TAKE } from '~/data/listConstants';
import { DELETE_BUTTON, type TraceOf } from '../../kit/list/actions';
import { type RecordList, recordList } from '../../kit/list/recordList';
import type { ListFilters } from '../../kit/list/useListFilters';
import {
  type AttemptRow,
  canBeDeleted,
  deleteAttemptsAsync,
  loadAttempts,
  selectAttempts,
  selectLatestAttempts,
} from './attempts';

/**
 * The row's statusId is the translated text, or the code itself if the translation comes out
 * empty. canBeDeleted must get the original attempt, because it compares codes such as reprovado.
 */
const readRow = (attempt: AttemptRow, t: Translate) => ({
  ...attempt,
  statusId: t(ATTEMPT_STATUSES[attempt.statusId] ?? '') || attempt.statusId,
  canBeSelected: canBeDeleted(attempt),
});
type Row = ReturnType<typeof readRow>;

/**
 * Deletes attempts. If one was the administrator's own, the module's page for learners reloads, because it
 * may be open under this screen.
 */
const remove =
  (rows: Row[], { roundId = '' }: ListFilters, traceOf?: TraceOf<Row>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const ids = rows.map(({ attempId }) => attempId);
    // Awaited so that the reload below is asked for only after the deletion has settled; a
    // rejection here would skip it.
    await dispatch(deleteAttemptsAsync(customerId, userId, roundId, ids, traceOf?.(rows)));
    if (rows.some(({ user }) => sameId(user.userId, userId))) dispatch(reloadData('competitionRound'));
  };

const LIST = {
  label: 'vyx.admin.RoundFormAttempts.Attempts',
  command: 'round/all',
  testId: 'RoundFormAttempts',
  entity: 'attempts',
  reload: ['competitionTracks'],
  // The undefined fills the place of user, so the request names no single person. With loadAll it
  // starts at 0 and takes up to MAX_TAKE attempts; otherwise skip and take are left out.
  load: (customerId, { roundId = '', loadAll }) =>
    loadAll ? loadAttempts(customerId, roundId, undefined, 0, MAX_TAKE) : loadAttempts(customerId, roundId),
  read: readRow,
  id: 'attempId',
  name: 'user.name',
  columns: {
    attempId: { label: '#' },
    'user.name': { label: 'vyx.admin.RoundFormAttempts.User' },
    'user.login': { label: 'vyx.admin.RoundFormAttempts.Login' },
    points: { label: 'vyx.admin.RoundFormAttempts.Score' },
    score: { label: 'vyx.admin.RoundFormAttempts.Approval' },
    statusId: { label: 'vyx.admin.RoundFormAttempts.Status' },
  },
  canLoadAll: true,
  isPaged: true,
  actions: [
    {
      ...DELETE_BUTTON,
      question: 'vyx.admin.RoundFormAttempts.MessageAlertDelete',
      run: remove,
    },
  ],
} satisfies Partial<RecordList<'attempts', Row>>;

/** Learners' attempts at the open module. */
export const RoundAttempts = recordList({ ...LIST, select: selectAttempts });
/** Learners' attempts at the open module, without those for earlier recertifications. */
export const LatestAttempts = recordList({ ...LIST, select: selectLatestAttempts });
