/*
 * Describes the administration's list of audiences: what to load, which columns to show, which
 * commands to open and how to delete. `recordList` turns this description into the exported list.
 * The bin in a row and the action for selected rows both build on `removal`, so both send the same
 * requests.
 */
import { logFailure } from '~/core/log';
import { save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { MAX_TAKE } from '~/data/listConstants';
import { type CellAction, DELETE_BUTTON } from '../kit/list/actions';
import { recordList } from '../kit/list/recordList';
import { saveAll } from '../kit/saveAll';
import { loadTargetAudiences } from './targetAudiences';

/** Number of rows shown until people ask for all. */
const FIRST = 10;

interface Row {
  targetAudienceId: number;
  name: string;
  bin: string;
}

/** Deletes the audiences one by one, as the service requires. Some deletions may succeed and others fail. */
const removal: CellAction<Row> = {
  question: 'vyx.admin.TargetAudienceList.LabelDeleteAction',
  run: (rows, _, traceOf) => async (dispatch, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/targetAudience`;
    const deletions = rows.map((row) =>
      save(
        { url, method: 'delete', params: { targetAudienceIds: row.targetAudienceId } },
        { trace: traceOf?.([row]) },
      ),
    );
    // A failed deletion ends in `logFailure` here, so the caller of `run` does not get the
    // rejection from `saveAll` itself.
    await dispatch(saveAll(deletions)).catch(logFailure);
  },
};

export default recordList<'targetAudiences', Row>({
  label: 'vyx.admin.TargetAudienceList.TargetAudience',
  plural: 'vyx.admin.TargetAudienceList.TargetAudiences',
  command: 'targetAudience/all',
  testId: 'TargetAudienceList',
  customClass: 'TargetAudienceList__EditorDefaultList',
  entity: 'targetAudiences',
  // A search lifts the limit of ten rows as well; otherwise it could leave out matches after the
  // tenth.
  load: (customerId, { search, loadAll }) =>
    loadTargetAudiences(customerId, { search, take: search || loadAll ? MAX_TAKE : FIRST }),
  // Adds the `bin` field that `Row` requires and that the icon column and `cellActions` use as
  // their key.
  read: (audience) => ({ ...audience, bin: '' }),
  id: 'targetAudienceId',
  name: 'name',
  columns: {
    targetAudienceId: { label: '#' },
    name: { label: 'vyx.admin.TargetAudienceList.Name' },
    bin: { iconType: 'trash-alt', tooltipOn: 'vyx.ui.delete' },
  },
  search: 'vyx.admin.EditorDefaultList.FilterTargetAudience',
  canLoadAll: FIRST,
  add: { command: 'targetAudience/add' },
  edit: { command: 'targetAudience/edit', params: { targetAudienceId: 'targetAudienceId' } },
  actions: [
    {
      ...removal,
      ...DELETE_BUTTON,
    },
  ],
  cellActions: { bin: removal },
});
