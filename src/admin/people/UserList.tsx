/*
 * Shows the administration's table of people and starts what can be done from it: editing, adding,
 * deleting, importing and looking in as another person. The chosen filter becomes criteria, which
 * `load` sends together with the search text, and `read` turns each user into a row with the flags
 * that enable its icons. Default users are looked up separately and put in front of the loaded
 * rows. The criteria live in the component and are copied to the store before an editor opens,
 * where `useCriteria` finds them when the list is mounted again.
 */
import { unionBy } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { setListFilters } from '~/core/store/ui';
import { type Translate, useTranslate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { AnalyticsFilter } from '../audience/AnalyticsFilter';
import {
  type AudienceCriteriaSet,
  audienceCriteriaToFilter,
  filterToAudienceCriteria,
  type Id,
} from '../audience/criteria';
import { userListOffer } from '../audience/filterOffer';
import { type CellAction, DELETE_BUTTON } from '../kit/list/actions';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { isScreenOffered } from '../rights';
import { LockWindow } from './LockWindow';
import { selectMayChange } from './managedPeople';
import { UserHelp } from './UserHelp';
import { useDefaultUsers } from './useDefaultUsers';
import { changeUsers, loadMatchingUsers, type UserRow } from './users';
import { useSpyAccess } from './useSpyAccess';

const EVENT = 'Usuários';
/** Key under which the store keeps the list's criteria while a person's editor is open. */
const ROUTE = 'user/all';
/** Number of people shown at first. */
const FIRST = 20;

/**
 * Adds to a user what the table needs, above all two flags that switch the row's icons. Both are
 * false for the administrator's own row, whatever `mayChange` says. Among the others that may be
 * changed, an inactive person can be selected but not entered, while an active default user can be
 * entered but not selected.
 */
function readRow(user: UserRow, t: Translate, ownId: Id, mayChange: (user: UserRow) => boolean) {
  const isOther = user.userId !== ownId;
  const isInReach = isOther && mayChange(user);
  return {
    ...user,
    canBeEntered: user.status && isInReach,
    // Users that every company has from the start cannot be deleted.
    canBeSelected: isInReach && !user.isDefault,
    statusLabel: t(user.status ? 'vyx.admin.UserList.Yes' : 'vyx.admin.UserList.No'),
    spy: '',
    bin: '',
    helpInRow: user.isDefault ? undefined : { colKey: 'name', help: <UserHelp user={user} /> },
  };
}
type Row = ReturnType<typeof readRow>;

/**
 * Makes the `run` of a delete action; the button for several people and the icon in a row differ
 * only in the event they report. The event is sent before the change, so it is counted even if the
 * change fails. The callback narrows the rows to the ids it is given: of rows 5, 6 and 7 with the
 * ids 5 and 7, `traceOf` gets the first and the last.
 */
const moveToBin =
  (event: string): CellAction<Row>['run'] =>
  (rows, _, traceOf) =>
  (dispatch) => {
    dispatch(trackAnalyticsEvent(EVENT, event));
    return dispatch(
      changeUsers(
        'putInTrash',
        rows.map(({ userId }) => userId),
        rows[0]?.name,
        (ids) => traceOf?.(rows.filter(({ userId }) => ids.includes(userId))),
      ),
    );
  };

/**
 * The part of the list that does not depend on the component's state. Each `disableDependence`
 * names a flag that `readRow` computes, so the two must be renamed together. `canLoadAll` shares
 * `FIRST` with the size of the first request in `load`.
 */
const LIST = {
  label: 'vyx.admin.UserList.User',
  plural: 'vyx.admin.editorNavBar.users',
  command: 'user/all',
  testId: 'UserList',
  entity: 'users',
  id: 'userId',
  name: 'name',
  columns: {
    userId: { label: '#' },
    name: { label: 'vyx.admin.UserList.Name' },
    email: { label: 'vyx.admin.UserList.Email' },
    login: { label: 'vyx.admin.UserList.Login' },
    statusLabel: { label: 'vyx.admin.UserList.Active' },
    spy: {
      iconType: 'user-secret',
      disableDependence: 'canBeEntered',
      tooltipOn: 'vyx.admin.UserList.tooltipOn',
      tooltipOff: 'vyx.admin.UserList.tooltipOff',
    },
    bin: {
      iconType: 'trash-alt',
      disableDependence: 'canBeSelected',
      tooltipOn: 'vyx.admin.UserList.DeleteUser',
      tooltipOff: 'vyx.admin.UserList.CannotDelete',
    },
  },
  search: 'vyx.admin.EditorDefaultList.FilterUser',
  canLoadAll: FIRST,
  actions: [
    {
      ...DELETE_BUTTON,
      label: 'vyx.admin.UserList.DeleteUsers',
      question: 'vyx.admin.UserList.ConfirmMoveToBin',
      run: moveToBin('Mover usuários para lixeira em lote'),
    },
  ],
  cellActions: { bin: { run: moveToBin('Deletar (lixeira)') } },
} satisfies Partial<RecordList<'users', Row>>;

/**
 * Used if the store keeps no criteria for this list. A filter that the administrator has emptied
 * is kept as criteria too, so it does not fall back to this one.
 */
const ACTIVE: AudienceCriteriaSet = { add: filterToAudienceCriteria({ userStatus: ['1'] }) };
const EDIT_PARAMS = { userId: 'userId' } as const;

/** The criteria of the list, as they were before a person's editor was opened. */
function useCriteria() {
  // The store has one place for list filters, so criteria kept under another route are ignored.
  const kept = useAppSelector(({ ui }) => (ui.listFiltersRoute === ROUTE ? ui.listFilters : null));
  // The initializer runs on the first render only, so storing the criteria later does not reset
  // the filter in use.
  const [filter, setFilter] = useState(() =>
    audienceCriteriaToFilter(((kept as AudienceCriteriaSet | null) ?? ACTIVE).add),
  );
  // The identity of `criteria` decides when `load` is replaced, so it may change only with the
  // filter.
  const criteria = useMemo(() => ({ add: filterToAudienceCriteria(filter) }), [filter]);
  return { filter, setFilter, criteria };
}

/** The company's people, found by criteria like those of a target audience. */
export default function UserList() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { filter, setFilter, criteria } = useCriteria();
  const spy = useSpyAccess();
  const openEditor = useEditorRoute();
  const canImport = useAppSelector((state) => isScreenOffered(state, 'importQueue/all'));
  const { userId: ownId } = useAppSelector(selectIdentity);
  const mayChange = useAppSelector(selectMayChange);
  // Kept stable between renders because the merged rows below are recomputed whenever it changes.
  const read = useMemo(
    () => (user: UserRow, t: Translate) => readRow(user, t, ownId, mayChange),
    [ownId, mayChange],
  );
  const [hasOpened, setHasOpened] = useState(false);
  // A new filter yields a new function, which carries the new criteria. It asks for 20 people, or
  // for up to `MAX_TAKE` when all are wanted.
  const load = useMemo<RecordList<'users', Row>['load']>(
    () =>
      (customerId, { search, loadAll }) =>
        loadMatchingUsers(customerId, criteria, { search, take: loadAll ? MAX_TAKE : FIRST }),
    [criteria],
  );

  const keepCriteria = () => dispatch(setListFilters({ value: criteria, route: ROUTE }));
  function openUser() {
    keepCriteria();
    // Reported for the first opening only, for as long as this component stays mounted.
    if (!hasOpened) dispatch(trackAnalyticsEvent(EVENT, 'Editar (clique na linha do usuário ou no ícone)'));
    setHasOpened(true);
  }
  const list = useRecordList<'users', Row>({
    ...LIST,
    load,
    read,
    add: { command: 'user/add', onOpen: keepCriteria },
    edit: { command: 'user/edit', params: EDIT_PARAMS, onOpen: openUser },
  });
  function importUsers() {
    dispatch(trackAnalyticsEvent(EVENT, 'Importação'));
    openEditor('importQueue/all', { QueueImportAction: 'add', filterDisabled: true, initialFilter: 'users' });
  }
  // An empty table counts as nobody found only once loading has finished; before that it says
  // nothing about the search.
  const { users: defaultUsers, failure } = useDefaultUsers({
    text: list.filters.search,
    filter,
    isNobodyFound: list.status === 'loaded' && list.rows.length === 0,
  });
  // Default users come first, and `unionBy` keeps the first row for each id: default user 1 with
  // loaded rows 1 and 5 gives 1 and 5, the former from the default users. Without default users
  // the loaded array itself is returned.
  const rows = useMemo(() => {
    if (!defaultUsers.length) return list.rows;
    const first = defaultUsers.map((user) => read(user, t));
    return unionBy(first, list.rows, ({ userId }) => userId);
  }, [defaultUsers, list.rows, read, t]);
  // `failure` is spread after `list`, so any field that both have is taken from `failure`.
  return (
    <>
      <EditorDefaultList<Row>
        {...list}
        {...failure}
        rows={rows}
        buttons={
          canImport && (
            <Button
              size="small"
              look="outlined"
              customClass="DataImportUser__Button"
              clickHandler={importUsers}
            >
              {t('vyx.admin.UserList.ImportUsersInBatch')}
            </Button>
          )
        }
        isNarrowed={Object.keys(filter).length > 0}
        genericAction={(_, { userId }) => spy.start(userId)}
        beforeList={
          <AnalyticsFilter
            filter={filter}
            onFilterChange={setFilter}
            offer={userListOffer}
            eventName={EVENT}
          />
        }
      />
      {spy.userId && <LockWindow onEnd={spy.end} />}
    </>
  );
}
