/*
 * Builds the screen that lists an environment's tracks, in a classic and a V2 form that share one
 * list description. `trackList` runs outside rendering and returns the component, which hands that
 * description to `useRecordList`, sorts the loaded rows and passes them through `useRecordOrder`
 * for moving. Row actions turn the chosen rows into track ids and dispatch a request for the
 * signed-in customer. Two dialogs, for copying a track to other environments and for adding an
 * existing one, are opened by local state and reload the list when they are done.
 */
import { useMemo, useState } from 'react';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { loadListedTracks, type TrackRow } from '~/core/tracks/trackLists';
import { deleteTrackAttemptsAsync, deleteTracksAsync, duplicateTrackAsync } from '~/core/tracks/trackRecords';
import { type Translate, useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { MAX_TAKE } from '~/data/listConstants';
import { trackTypeOf } from '~/data/trackTypes';
import { Button } from '~/shell/ui/buttons/Button';
import { AuthorHelp } from '../kit/AuthorHelp';
import { DELETE_BUTTON, isInRenewal } from '../kit/list/actions';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { useRecordOrder } from '../kit/list/useRecordOrder';
import { AddExistingTrack } from './AddExistingTrack';
import { DuplicateTrackToCompetitions } from './DuplicateTrackToCompetitions';
import { inOrder, saveTrackOrder } from './trackOrder';

/**
 * The spread comes first, so the translated texts win over track fields of the same name: `typeId`
 * is a label for display here, not an id. `status` keeps its raw value beside the translated
 * `activeStatus`.
 */
const readRow = (track: TrackRow, t: Translate) => ({
  ...track,
  id: track.trackId,
  typeId: t(trackTypeOf(track).label ?? ''),
  activeStatus: t(track.status ? 'general_yes' : 'general_no'),
  genericButtonDuplicate: '',
  genericButtonDuplicateToCompetitions: '',
  helpInRow: {
    colKey: 'description',
    help: <AuthorHelp record={{ ...track, lastUpdate: track.lastUpdateDate }} />,
  },
});
type Row = ReturnType<typeof readRow>;

/**
 * Adapts a request that takes track ids to the list's actions, which pass rows. The customer id is
 * read from the state at dispatch, so the actions can be declared once at module level. Rows with
 * the ids 7 and 9 lead to one call with `[7, 9]`.
 */
const act =
  (request: (customerId: string, ids: number[]) => AppThunk<Promise<unknown>>) =>
  (rows: Row[]): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const ids = rows.map(({ trackId }) => trackId);
    return dispatch(request(customerId, ids));
  };

interface Generation {
  command: EditorCommand;
  add: EditorCommand;
  edit: EditorCommand;
  /**
   * Chooses the V2 form: another label for the name column, another test id, and templates in the
   * dialog for existing tracks.
   */
  isV2?: boolean;
  /** screen that opens after a new track was saved; only set for the list inside an environment's editor */
  redirect?: EditorCommand;
}

const LIST = {
  label: 'vyx.admin.TrackList.Track',
  plural: 'vyx.admin.editorNavBar.Tracks',
  entity: 'tracks__inList',
  // Copying or deleting a track also copies or deletes its modules, so the lists of modules reload.
  reload: ['competitionTracks', 'tracks__inEditor', 'roundsAll', 'roundsAll__inList'],
  read: readRow,
  id: 'trackId',
  name: 'description',
  columns: {
    trackId: { label: '#' },
    order: { label: 'vyx.admin.TrackList.Order' },
    description: { label: 'vyx.admin.TrackList.TrackName' },
    typeId: { label: 'vyx.admin.TrackList.Type' },
    activeStatus: { label: 'vyx.admin.TrackList.Status' },
    genericButtonDuplicate: {
      iconType: 'copy',
      tooltipOn: 'vyx.admin.TrackList.DuplicateTrackInThisEnvironment',
    },
    genericButtonDuplicateToCompetitions: {
      iconType: 'clone',
      tooltipOn: 'vyx.admin.TrackList.CopyThisTrackToAnotherEnvironment',
    },
  },
  search: 'vyx.admin.EditorDefaultList.FilterTrack',
  switches: [{ name: 'status', value: 'all', label: 'vyx.admin.TrackList.ShowInactive' }],
  isPaged: true,
  required: ['competitionId'],
  // Gives no request until an environment is chosen. After that, one request asks for the tracks
  // from the first one on, up to `MAX_TAKE`.
  load: (customerId, { competitionId, search, status }) =>
    competitionId
      ? loadListedTracks({ customerId, competitionId, skip: 0, take: MAX_TAKE, search, status })
      : undefined,
  actions: [
    {
      ...DELETE_BUTTON,
      question: 'vyx.admin.TrackList.MessageAlertConfirm',
      loss: 'vyx.admin.TrackList.DeletionLoss',
      // `act` hands on the customer and the ids but not the rows, so this closure keeps the rows
      // for `traceOf`. Without a `traceOf`, the third argument is `undefined`.
      run: (rows, _, traceOf) =>
        act((customerId, ids) => deleteTracksAsync(customerId, ids, traceOf?.(rows)))(rows),
    },
    {
      label: 'vyx.admin.EditorDefaultList.BtnDeleteAttempts',
      icon: 'trash-alt',
      look: 'danger',
      question: 'vyx.admin.TrackList.MessageAlertDelete',
      right: 'AttemptManagement',
      run: act(deleteTrackAttemptsAsync),
      // A single selected row in renewal blocks the action for the whole selection.
      allows: (rows) => !rows.some(isInRenewal),
    },
  ],
  cellActions: {
    genericButtonDuplicate: {
      question: 'vyx.admin.TrackList.ConfirmDuplicateTrack',
      run: act(duplicateTrackAsync),
    },
  },
} satisfies Partial<RecordList<'tracks__inList', Row>>;

const EDIT_PARAMS = { trackId: 'trackId' } as const;

/** Makes the screen that lists the tracks of an environment, in the order in which learners see them. */
export function trackList({ command, add, edit, isV2, redirect }: Generation) {
  // Overriding a key after the spread keeps its position, so the name stays the third column. The
  // columns are chosen outside the component, so its renders share one object.
  const classicColumns = { ...LIST.columns, description: { label: 'vyx.admin.TrackList.Name' } };
  const columns = isV2 ? LIST.columns : classicColumns;
  // biome-ignore lint/correctness/noComponentHookFactories: each screen is made once, when its file arrives
  return function TrackList() {
    const t = useTranslate();
    // Id of the track whose copy dialog is open; `undefined` closes the dialog.
    const [copied, setCopied] = useState<number>();
    const [isAdding, setIsAdding] = useState(false);
    // `genericAction` is taken out of the list's props because the table below gets a wrapped one.
    // The properties after `...LIST` must stay behind it, or the shared columns would replace the
    // chosen ones.
    const { genericAction, ...list } = useRecordList<'tracks__inList', Row>({
      ...LIST,
      columns,
      // Inside an environment's editor, the list always shows that environment.
      narrowedBy: redirect ? [] : ['competitionId'],
      command,
      testId: isV2 ? 'TrackListV2' : 'TrackList',
      add: { command: add, params: { redirect } },
      edit: { command: edit, params: EDIT_PARAMS },
    });
    // While no environment is chosen, the id is falsy: the button for existing tracks is disabled,
    // and its dialog stays hidden even if `isAdding` is true.
    const { competitionId = '', search } = list.filters;
    // `useMemo` keeps the sorted array the same until `list.rows` changes, so other renders, such
    // as opening a dialog, don't hand over new rows.
    const { rows, move } = useRecordOrder({
      rows: useMemo(() => inOrder(list.rows), [list.rows]),
      id: 'trackId',
      save: (reorder) => saveTrackOrder(competitionId, reorder),
      reload: () => reloadData('tracks__inList'),
    });

    // A click in the column for other environments just sets `copied`, which opens the dialog.
    // Clicks in other columns go on to the list's own `genericAction`.
    return (
      <>
        <EditorDefaultList<Row>
          {...list}
          rows={rows}
          genericAction={(event, row, column) =>
            column === 'genericButtonDuplicateToCompetitions'
              ? setCopied(row.trackId)
              : genericAction?.(event, row, column)
          }
          // While a search hides tracks, places in the list differ from those in the environment, so rows
          // can't be moved.
          onReorder={search ? undefined : move}
          buttons={
            <Button size="small" icon="plus" disabled={!competitionId} clickHandler={() => setIsAdding(true)}>
              {t('vyx.admin.TrackList.BtnExistingTrack')}
            </Button>
          }
        />
        {copied && (
          <DuplicateTrackToCompetitions
            trackIdToDuplicate={copied}
            onClickOutside={() => setCopied(undefined)}
            onDone={list.loadAgain}
          />
        )}
        {isAdding && competitionId && (
          <AddExistingTrack
            competitionId={competitionId}
            hasTemplates={isV2}
            onClickOutside={() => setIsAdding(false)}
            onDone={list.loadAgain}
          />
        )}
      </>
    );
  };
}
