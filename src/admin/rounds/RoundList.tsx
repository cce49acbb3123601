/*
 * Lists modules with their filters, bulk deletions, reordering and the dialogs for copying or
 * adding modules. Loaded rounds pass through readRow, which turns them into display rows, then
 * through inTrackOrder and useRecordOrder, which supply the rows on screen. The same RoundList
 * serves as a screen of its own and inside the environment and track editors, where fewer filters
 * are offered. Links and played modules share the list but differ in what can be done with them,
 * so isLink is asked at nearly every step.
 */
import { partition } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { useWatch } from 'react-hook-form';
import { logFailure } from '~/core/log';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppSelector } from '~/core/store/store';
import { type Translate, useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { AuthorHelp } from '../kit/AuthorHelp';
import { DELETE_BUTTON, isInRenewal, type TraceOf } from '../kit/list/actions';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList as ListRow, useRecordList } from '../kit/list/recordList';
import type { ListFilters } from '../kit/list/useListFilters';
import { useRecordOrder } from '../kit/list/useRecordOrder';
import { saveAll } from '../kit/saveAll';
import { isScreenOffered } from '../rights';
import { screenInUse } from '../screensV2';
import type { TrackValues } from '../tracks/tracks';
import { AddExistingRound } from './AddExistingRound';
import { DuplicateRoundToTracks } from './DuplicateRoundToTracks';
import { inTrackOrder, saveRoundOrder } from './roundOrder';
import {
  deleteRoundLinkAsync,
  deleteRoundsAsync,
  deleteRoundsAttemptsAsync,
  isLink,
  loadListedRounds,
  type RoundRow,
} from './rounds';

/**
 * The values chosen for links switch features off through the column rules in LIST: '-' as the
 * activity total doesn't match the rule for opening, and null in the duplicate column doesn't
 * match the rule for the clone icon. An empty string does match it, so played modules get the
 * icon. The id and roundType fields are added for the list and for the editor's address.
 */
const readRow = (round: RoundRow, t: Translate) => ({
  ...round,
  id: round.roundId,
  roundType: isLink(round) ? 'link' : 'round',
  roundTypeLabel: t(isLink(round) ? 'vyx.admin.RoundList.Link' : 'vyx.admin.RoundList.Round'),
  totalOfActivitiesPerRound: isLink(round) ? '-' : round.totalOfActivitiesPerRound,
  roundStatus: t(round.status ? 'general_yes' : 'general_no'),
  genericButtonDuplicateToTracks: isLink(round) ? null : '',
  helpInRow: {
    colKey: 'name',
    help: (
      <AuthorHelp
        record={{ ...round, createdby: round.createdBy, lastUpdate: round.lastUpdateDate }}
        instead={isLink(round) ? t('vyx.admin.RoundList.NologRecordIsGenerated') : undefined}
      />
    ),
  },
});
type Row = ReturnType<typeof readRow>;

const idsOf = (rows: Row[]) => rows.map(({ roundId }) => roundId);

/**
 * Deletes modules. Those that are only links to another place need a separate request, so one request may
 * succeed although the other fails.
 */
const remove =
  (rows: Row[], _: ListFilters, traceOf?: TraceOf<Row>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // The customer is read when the deletion runs, not when the list is drawn.
    const { customerId } = selectIdentity(getState());
    // Choosing three played modules and two links gives two requests, one with three ids and one
    // with two. A group without rows gets no request.
    const [links, rounds] = partition(rows, isLink);
    // A failure is logged and swallowed here, so the promise still resolves and a caller can't
    // tell from it whether everything was deleted.
    await dispatch(
      saveAll([
        ...(rounds.length ? [deleteRoundsAsync(customerId, idsOf(rounds), traceOf?.(rounds))] : []),
        ...(links.length ? [deleteRoundLinkAsync(customerId, idsOf(links), traceOf?.(links))] : []),
      ]),
    ).catch(logFailure);
  };

/**
 * Unlike remove, this returns the request's own promise, so a failure reaches the caller.
 */
const removeAttempts =
  (rows: Row[]): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    // Links have no attempts, so their ids are left out even though the action's allows rule
    // already turns down a selection that contains one.
    return dispatch(deleteRoundsAttemptsAsync(customerId, idsOf(rows.filter((row) => !isLink(row)))));
  };

/**
 * The column rules compare the values made by readRow, not the loaded ones, so both have to change
 * together. A total of 0 gets label-danger and can still be opened, 5 gets label-light, and the
 * '-' of a link counts as different from 0 and also gets label-light.
 */
const LIST = {
  label: 'vyx.admin.RoundList.LblMission',
  plural: 'vyx.admin.editorNavBar.Missions',
  command: 'round/all',
  testId: 'RoundList',
  entity: 'roundsAll__inList',
  reload: ['competitionTracks', 'roundsAll'],
  read: readRow,
  id: 'roundId',
  name: 'name',
  columns: {
    roundId: { label: '#' },
    trackName: { label: 'vyx.admin.RoundList.Track' },
    order: { label: 'vyx.admin.RoundList.Order' },
    name: { label: 'vyx.admin.RoundList.Name' },
    roundTypeLabel: { label: 'vyx.admin.RoundList.Type' },
    points: { label: 'vyx.admin.RoundList.Score' },
    startDate: { label: 'vyx.admin.RoundList.StartDate', date: 'time' },
    endDate: { label: 'vyx.admin.RoundList.EndDate', date: 'time' },
    roundStatus: { label: 'vyx.admin.RoundList.Status' },
    totalOfActivitiesPerRound: {
      label: 'vyx.admin.RoundList.Activities',
      tooltipOn: 'vyx.admin.RoundList.TotalOfActivities',
      enableAction: [{ open: { notequal: '-' } }],
      customClass: [{ 'label-light': { notequal: 0 }, 'label-danger': { equal: 0 } }],
    },
    genericButtonDuplicateToTracks: {
      iconType: [{ clone: { notequal: null } }],
      tooltipOn: 'vyx.admin.RoundList.CopyToAnotherTrack',
    },
  },
  required: ['competitionId', 'trackId'],
  search: 'vyx.admin.EditorDefaultList.FilterIdOrName',
  switches: [{ name: 'status', value: 'all', label: 'vyx.admin.General.Filters.ShowInactive' }],
  // Without an environment nothing is requested; the track may still be missing at this point.
  load: (customerId, { competitionId, trackId, search, status }) =>
    competitionId ? loadListedRounds(customerId, { competitionId, trackId, search, status }) : undefined,
  actions: [
    {
      ...DELETE_BUTTON,
      question: 'vyx.admin.RoundList.MessageAlertDeleteItem',
      loss: 'vyx.admin.RoundList.DeletionLoss',
      run: remove,
    },
    {
      label: 'vyx.admin.EditorDefaultList.BtnDeleteAttempts',
      icon: 'trash-alt',
      look: 'danger',
      question: 'vyx.admin.RoundList.MessageAlertDeleteMission',
      right: 'AttemptManagement',
      run: removeAttempts,
      // One link or one row in renewal is enough to rule out the action for the whole selection.
      allows: (rows) => !rows.some((row) => isLink(row) || isInRenewal(row)),
    },
  ],
} satisfies Partial<ListRow<'roundsAll__inList', Row>>;

interface RoundListProps extends Pick<ListRow<'roundsAll__inList', Row>, 'within'> {
  /** filters to offer above the list; inside an editor, the open environment or track is fixed */
  narrowedBy?: ('competitionId' | 'trackId')[];
}

/** The modules of a track, in the order in which learners see them. */
export function RoundList({ narrowedBy = ['competitionId', 'trackId'], within }: RoundListProps) {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  // Holds the id of the module being copied, which also keeps the dialog open; undefined closes
  // it.
  const [copied, setCopied] = useState<number>();
  const [isAdding, setIsAdding] = useState(false);
  const add = useAppSelector((state) => screenInUse(state, 'round/add'));
  const edit = useAppSelector((state) => screenInUse(state, 'round/edit'));
  const canAddActivity = useAppSelector((state) => isScreenOffered(state, 'activity/add'));
  // The shared settings come first, so the caller's filters and the commands of the current
  // screens are added on top. EDIT_PARAMS is declared further down, which works because this runs
  // only when the component renders, after the constant has been set.
  const { genericAction, ...list } = useRecordList<'roundsAll__inList', Row>({
    ...LIST,
    narrowedBy,
    within,
    add: { command: add },
    edit: { command: edit, params: EDIT_PARAMS },
  });
  // An empty trackId stands for no chosen track and turns off both reordering and the button for
  // adding an existing module.
  const { competitionId, trackId = '', search } = list.filters as ListFilters;
  // The sorted rows are memoized so that useRecordOrder gets the same array until the loaded rows
  // change. A fresh array on each render would look like new data to any hook that compares by
  // reference.
  const { rows, move } = useRecordOrder({
    rows: useMemo(() => inTrackOrder(list.rows), [list.rows]),
    id: 'roundId',
    // An order belongs to one track, so saving relies on onReorder being withheld while trackId is
    // empty.
    save: (reorder) => saveRoundOrder(trackId, reorder),
    reload: () => reloadData('roundsAll__inList'),
  });
  // One genericAction serves two columns: the activity total opens the editor on its activities
  // tab, and any other column, here the clone icon, opens the copy dialog. It uses the row's own
  // trackId, which hides the filter's, because the list may span several tracks.
  return (
    <div className="RoundList__Container">
      <div className="RoundList">
        <EditorDefaultList<Row>
          {...list}
          rows={rows}
          genericAction={(_, { roundId, trackId }, column) =>
            column === 'totalOfActivitiesPerRound'
              ? openEditor(edit, { roundId, trackId, competitionId, activeTab: 'activities' })
              : setCopied(roundId)
          }
          {...(canAddActivity && {
            titleOnAddChild: t('vyx.admin.RoundList.AddActivity'),
            // The new activity gets the module and track of its row, while the environment comes
            // from the filter.
            onAddChild: (_, row) =>
              openEditor('activity/add', { roundId: row.roundId, trackId: row.trackId, competitionId }),
          })}
          // While a search hides modules, places in the list differ from those in the track, so rows can't be
          // moved.
          onReorder={search || !trackId ? undefined : move}
          buttons={
            <Button size="small" icon="plus" disabled={!trackId} clickHandler={() => setIsAdding(true)}>
              {t('vyx.admin.RoundList.BtnExistingRound')}
            </Button>
          }
        />
      </div>
      {copied && (
        <DuplicateRoundToTracks
          roundId={copied}
          onClickOutside={() => setCopied(undefined)}
          onDone={list.loadAgain}
        />
      )}
      {isAdding && trackId && (
        <AddExistingRound
          trackId={trackId}
          onClickOutside={() => setIsAdding(false)}
          onDone={list.loadAgain}
        />
      )}
    </div>
  );
}

/**
 * roundType has to stay among these, since the module editors choose between the link form and the
 * played form by that part of the address.
 */
const EDIT_PARAMS = { roundId: 'roundId', trackId: 'trackId', roundType: 'roundType' } as const;

/** Lists the modules of all tracks of an environment, inside the environment's editor. */
export const RoundsOfEnvironment = () => <RoundList narrowedBy={['trackId']} />;

/**
 * Lists the modules of a track, inside the track's editor. The environment comes from the form, since the
 * address may lack it.
 */
export function RoundsOfTrack() {
  // The list's filters are text, so the form's id is converted. The object for within is memoized
  // to keep its identity until the environment changes.
  const competitionId = String(useWatch<TrackValues, 'competition_id'>({ name: 'competition_id' }));
  return <RoundList narrowedBy={[]} within={useMemo(() => ({ competitionId }), [competitionId])} />;
}

export default function RoundListScreen() {
  return <RoundList />;
}
