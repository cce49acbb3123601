/*
 * Builds the administrator's list screen of environments, in a classic and a V2 variant.
 * `environmentList` prepares a fixed description of the list once, and the component it returns
 * adds the parts that need hooks: analytics, the add and edit commands and the assistant's button.
 * `useRecordList` turns both into list props, whose rows are then sorted for display. Deactivating
 * and duplicating are thunks that the description hands to the list, and both read the company's
 * id from the store when they run.
 */
import { sortBy } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { useLocation } from 'react-router';
import { logFailure } from '~/core/log';
import { save } from '~/core/requests/saves';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { type Translate, useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { AuthorHelp } from '../kit/AuthorHelp';
import type { TraceOf } from '../kit/list/actions';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import type { ListFilters } from '../kit/list/useListFilters';
import { saveAll } from '../kit/saveAll';
import { isScreenOffered } from '../rights';
import { duplicateCompetitionAsync } from './environmentSaves';
import { type EnvironmentRow, loadCompetitions } from './environments';

/**
 * Adds the texts that the columns show to a loaded environment, whose own fields stay available
 * for sorting and for requests. `genericButton` has no text because its column shows a copy icon
 * instead.
 */
const readRow = (environment: EnvironmentRow, t: Translate) => ({
  ...environment,
  visible: t(
    environment.isVisible ? 'vyx.admin.CompetitionList.IsVisible' : 'vyx.admin.CompetitionList.Invisible',
  ),
  active: t(environment.available ? 'general_yes' : 'general_no'),
  genericButton: '',
  helpInRow: { colKey: 'name', help: <AuthorHelp record={environment} /> },
});
type Row = ReturnType<typeof readRow>;

/**
 * Deactivates environments one by one, so some may succeed and others fail. A switch above the list shows
 * inactive ones.
 */
const inactivate =
  (rows: Row[], _: ListFilters, traceOf?: TraceOf<Row>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    // Each environment gets its own delete request, with a trace made from that row alone. Without
    // `traceOf` the requests carry no trace.
    const requests = rows.map((row) =>
      save(
        {
          url: `/${customerId}/competitions/${row.competitionId}`,
          method: 'delete',
          data: { competition_id: row.competitionId, customer_id: customerId },
        },
        { trace: traceOf?.([row]) },
      ),
    );
    // A failure is logged and goes no further, so the returned promise still resolves and a caller
    // can't tell from it that some environments remain active.
    await dispatch(saveAll(requests)).catch(logFailure);
  };

/**
 * Copies the first of the given rows and ignores others. An empty list still reports the event but
 * saves nothing. Nothing is caught here, so a rejected copy reaches the caller.
 */
const duplicate =
  ([row]: Row[]): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    dispatch(trackAnalyticsEvent('Ambientes', 'Duplicar'));
    if (row) await dispatch(duplicateCompetitionAsync(customerId, row.competitionId));
  };

/** Opens the AI assistant, which creates a whole environment from a short description. */
function AssistantButton({ onOpen }: { onOpen: () => void }) {
  const t = useTranslate();
  const { pathname } = useLocation();
  const isOffered = useAppSelector((state) => isScreenOffered(state, 'smartWizard'));
  if (!isOffered) return null;
  return (
    <Button
      customClass="CompetitionListV2__Zenu_Button"
      size="small"
      look="outlined"
      link={pathname + editorQuery('smartWizard')}
      clickHandler={onOpen}
      callClickHandlerOnAddAction
    >
      {`${t('vyx.admin.CompetitionList.EnvironmentWithZenu')} ZENU`}
    </Button>
  );
}

interface Generation {
  command: EditorCommand;
  add: EditorCommand;
  edit: EditorCommand;
  /** true for the V2 list, which also shows each environment's position */
  isV2?: boolean;
}

const SHARED_COLUMNS = {
  visible: { label: 'vyx.admin.CompetitionList.IsVisible', cardTitle: '' },
  active: { label: 'vyx.admin.CompetitionForm.LblActive' },
  genericButton: { iconType: 'copy', tooltipOn: 'vyx.admin.CompetitionList.DuplicateCompetition' },
};

/**
 * Makes the list of the company's environments. There is a classic one, and a V2 one with `isV2`; each
 * company uses one of them.
 */
export function environmentList({ command, add, edit, isV2 }: Generation) {
  // Made outside the component, so renders share the same `load`, `read` and columns instead of
  // getting new ones each time.
  const row = {
    label: 'vyx.admin.CompetitionList.Competition',
    plural: 'vyx.admin.editorNavBar.Competitions',
    command,
    testId: isV2 ? 'CompetitionListV2' : 'CompetitionList',
    entity: 'competitions',
    // Passes only the search and status on. An undefined status falls back to 'active' in
    // loadCompetitions, while the switch below has the value 'all'; skip and take keep their
    // defaults, 0 and MAX_TAKE.
    load: (customerId: string, { search, status }: Record<string, string>) =>
      loadCompetitions(customerId, search, status),
    reload: ['userCompetitions'],
    read: readRow,
    id: 'competitionId',
    name: 'name',
    columns: {
      competitionId: { label: '#' },
      ...(isV2 && { order: { label: 'vyx.admin.CompetitionList.Order' } }),
      name: { label: 'vyx.admin.CompetitionList.Name' },
      ...SHARED_COLUMNS,
    },
    search: 'vyx.admin.EditorDefaultList.FilterIdOrName',
    switches: [{ name: 'status', value: 'all', label: 'vyx.admin.CompetitionList.ShowInactive' }],
    isPaged: true,
    actions: [
      {
        label: 'vyx.admin.EditorDefaultList.DeactivateEnvironment',
        testId: '__BtnDelete',
        question: `vyx.admin.CompetitionList.${isV2 ? 'InactivateCompetition' : 'MessageAlert'}`,
        run: inactivate,
      },
    ],
    cellActions: {
      genericButton: { question: 'vyx.admin.CompetitionList.DuplicateCompetitionWarning', run: duplicate },
    },
  } satisfies Partial<RecordList<'competitions', Row>>;

  // biome-ignore lint/correctness/noComponentHookFactories: each screen is made once, when its file arrives
  return function EnvironmentList() {
    const dispatch = useAppDispatch();
    // Limits the report about editing to the first environment opened while this list stays
    // mounted; a new mount reports again.
    const [isEditTold, setIsEditTold] = useState(false);
    const tell = (description: string) => dispatch(trackAnalyticsEvent('Ambientes', description));
    const list = useRecordList<'competitions', Row>({
      ...row,
      add: { command: add, onOpen: () => tell('Novo Ambiente') },
      buttons: isV2 && <AssistantButton onOpen={() => tell('Novo ambiente com ZENU')} />,
      edit: {
        command: edit,
        params: { competitionId: 'competitionId' },
        onOpen() {
          if (!isEditTold) tell('Editar (clique na linha do ambiente ou no ícone)');
          setIsEditTold(true);
        },
      },
    });
    // A missing order counts as 0, so orders 2, none and 1 are shown as none, 1, 2. Both variants
    // are sorted this way, though only V2 has a column for the order. The memo avoids sorting
    // again until the list delivers other rows.
    const rows = useMemo(() => sortBy(list.rows, [({ order }) => order ?? 0]), [list.rows]);
    // `rows` must come after the spread, or the unsorted rows in `list` would replace the sorted
    // ones.
    return <EditorDefaultList<Row> {...list} rows={rows} />;
  };
}
