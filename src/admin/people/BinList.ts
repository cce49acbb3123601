/*
 * Describes the list of deleted people for recordList, which builds the screen from it. Loaded
 * records pass through readRow and become the rows that columns and actions work on. Restoring and
 * deleting share one function, and each is offered both for selected rows and as an icon in a row.
 */
import type { selectResults } from '~/core/store/entities';
import type { Translate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { type CellAction, DELETE_BUTTON } from '../kit/list/actions';
import { recordList } from '../kit/list/recordList';
import { changeUsers, loadUsersBin } from './users';

type BinRow = ReturnType<typeof selectResults<'usersBin'>>[number];

/** Number of people shown at first. */
const FIRST = 20;

/**
 * Only the type code "US" has a translation here; other codes are shown as they are. The empty
 * remove and restore fields give the two icon columns a key in the row.
 */
const readRow = (item: BinRow, t: Translate) => ({
  ...item,
  entitiyType: item.entitiyType === 'US' ? t('vyx.admin.UserList.User') : item.entitiyType,
  remove: '',
  restore: '',
});
type Row = ReturnType<typeof readRow>;

/**
 * Builds the action for either kind of change. The ids of the rows go out in one call, along with
 * the first row's name, which is undefined if there are no rows. The callback turns the ids that
 * changeUsers reports back into rows, so that a trace covers just those people.
 */
const change =
  (kind: 'restoreUsersFromBin' | 'deleteUsersPermanently'): CellAction<Row>['run'] =>
  (rows, _, traceOf) =>
    changeUsers(
      kind,
      rows.map(({ entityId }) => entityId),
      rows[0]?.name,
      (ids) => traceOf?.(rows.filter(({ entityId }) => ids.includes(entityId))),
    );
/**
 * Used for the selection and for the icon in a row, so both ask the same question before deleting.
 */
const REMOVAL = {
  question: 'vyx.admin.BinList.ConfirmDeleteUserPermanently',
  run: change('deleteUsersPermanently'),
};
const RESTORATION = { question: 'vyx.admin.BinList.ConfirmRestoreUser', run: change('restoreUsersFromBin') };

/** People in the bin, until an administrator restores them or deletes them for good. */
export default recordList<'usersBin', Row>({
  label: 'vyx.admin.BinList.ItemInTheTrashBin',
  plural: 'vyx.admin.BinList.ItemsInTheTrashBin',
  command: 'bin/all',
  testId: 'BinList',
  entity: 'usersBin',
  // Loads 20 people at first and up to MAX_TAKE once everything is requested. The search text is
  // part of the request, so it is not limited to the rows already loaded.
  load: (customerId, { search, loadAll }) => loadUsersBin(customerId, search, 0, loadAll ? MAX_TAKE : FIRST),
  read: readRow,
  id: 'entityId',
  name: 'name',
  columns: {
    entitiyType: { label: 'vyx.admin.BinList.Type' },
    entityId: { label: 'ID' },
    name: { label: 'vyx.admin.BinList.Name' },
    deletedBy: { label: 'vyx.admin.BinList.DeletedBy' },
    deletedDate: { label: 'vyx.admin.BinList.DeletedIn', date: 'time' },
    remove: { iconType: 'trash-alt', tooltipOn: 'vyx.admin.BinList.PermanentlyDelete' },
    restore: { iconType: 'history', tooltipOn: 'vyx.admin.BinList.RestoreItem' },
  },
  search: 'vyx.admin.EditorDefaultList.FilterUser',
  canLoadAll: FIRST,
  actions: [
    {
      ...REMOVAL,
      ...DELETE_BUTTON,
    },
    { ...RESTORATION, label: 'vyx.admin.BinList.RestoreSelected', icon: 'history', testId: '__BtnRestore' },
  ],
  cellActions: { remove: REMOVAL, restore: RESTORATION },
});
