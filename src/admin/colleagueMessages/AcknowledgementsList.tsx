/*
 * Lists the recognitions of one module and lets administrators approve or disapprove them. The
 * filters pick the module, `LIST.load` fetches its recognitions, and `LIST.read` turns each into a
 * row that knows which decisions are still open. The component then narrows the loaded rows by
 * status and hands them to the general list. A click on a thumb runs the thunk from `decide`,
 * which fetches the list again and compares statuses before it sends anything.
 */
import { useMemo } from 'react';
import { addNotificationError } from '~/core/notifications/notices';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { translateAsync } from '~/core/translation/translate';
import { fetchNewest } from '../kit/changeStored';
import type { ChoiceName } from '../kit/choices/choices';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { useRecordList } from '../kit/list/recordList';
import type { ListFilters } from '../kit/list/useListFilters';
import {
  type AcknowledgementModerationRow,
  loadRoundAcknowledgements,
  moderateAcknowledgementAsync,
} from './colleagueMessages';

/**
 * The three choices that lead to one module. The status filter is not among them, because it only
 * narrows rows that are already loaded.
 */
const PLACES: ChoiceName[] = ['competitionId', 'trackId', 'acknowledgementRoundId'];

/**
 * A recognition between learners, with the decisions that an administrator can make. The decision already
 * made is not offered again.
 */
interface Row extends AcknowledgementModerationRow {
  /**
   * Both texts stay empty. They give the two icon columns a field of the same name in the row.
   */
  approve: string;
  disapprove: string;
  /**
   * The columns name these two fields in `disableDependence`.
   */
  canApprove: boolean;
  canDisapprove: boolean;
}

const DECIDED = 'vyx.admin.moderate.DecidedMeanwhile';

/**
 * Reloads the list before a decision is sent. If another administrator has decided meanwhile, the list shows
 * that and nothing is sent.
 */
const decide = (status: 'approved' | 'disapproved') => ({
  // Acts on the first row passed in, and takes the module from the list's current filters.
  run:
    ([row]: Row[], { acknowledgementRoundId = '' }: ListFilters): AppThunk<Promise<unknown>> =>
    async (dispatch, getState) => {
      const { customerId } = selectIdentity(getState());
      const load = loadRoundAcknowledgements(customerId, acknowledgementRoundId);
      // Picks the same recognition out of the fresh answer by its id, since its position may have
      // changed.
      const find = ({ results }: { results?: AcknowledgementModerationRow[] }) =>
        results?.find(({ acknowledgement_id }) => acknowledgement_id === row?.acknowledgement_id);
      const stored = await dispatch(fetchNewest(load, find));
      // Compares the stored status with the one the administrator saw, not with the one being
      // requested. If the row showed `awaiting_moderation` and the stored record says
      // `disapproved`, nothing is sent, even when the click was for disapproval too.
      if (stored.status_id === row?.status_id) {
        return dispatch(moderateAcknowledgementAsync(customerId, stored, status));
      }
      // The notice uses `status`, the readable text, whereas the comparison above needs the code
      // in `status_id`.
      const told = fillPlaceholders(await dispatch(translateAsync(DECIDED)), { status: stored.status });
      dispatch(addNotificationError(told));
    },
});

const LIST = {
  label: 'vyx.admin.moderate.Recognition',
  plural: 'vyx.admin.moderate.Recognitions',
  command: 'AcknowledgementEmbbeded',
  testId: 'AcknowledgementsList',
  entity: 'acknowledgement__inEditor',
  // Without a module there is no address to ask, so nothing is loaded until one is chosen.
  load: (customerId: string, { acknowledgementRoundId: roundId }: Record<string, string>) =>
    roundId ? loadRoundAcknowledgements(customerId, roundId) : undefined,
  // A waiting recognition gets both decisions. An approved one has `canApprove` false and
  // `canDisapprove` true, so its approval can still be withdrawn, and a disapproved one is the
  // reverse.
  read: (row: AcknowledgementModerationRow): Row => ({
    ...row,
    approve: '',
    disapprove: '',
    canApprove: row.status_id !== 'approved',
    canDisapprove: row.status_id !== 'disapproved',
  }),
  id: 'acknowledgement_id',
  name: 'text',
  columns: {
    acknowledgement_id: { label: 'vyx.admin.moderate.Id' },
    sender_name: { label: 'vyx.admin.moderate.from' },
    recipient_name: { label: 'vyx.admin.moderate.to' },
    // Show the whole message, because the decision depends on it.
    text: { label: 'vyx.admin.moderate.text', customClass: 'TableRow__text--whole' },
    status: { label: 'vyx.admin.moderate.status' },
    approve: {
      iconType: 'thumbs-up',
      tooltipOn: 'vyx.admin.moderate.Approve',
      tooltipOff: 'vyx.admin.moderate.Approve',
      disableDependence: 'canApprove',
    },
    disapprove: {
      iconType: 'thumbs-down',
      tooltipOn: 'vyx.admin.moderate.Disapprove',
      tooltipOff: 'vyx.admin.moderate.Disapprove',
      disableDependence: 'canDisapprove',
    },
  },
  required: PLACES,
  cellActions: { approve: decide('approved'), disapprove: decide('disapproved') },
} as const;

/**
 * The recognitions that learners have sent each other in a module. In moderated modules, administrators
 * approve them here.
 */
export default function AcknowledgementsList() {
  // Passes `PLACES` again because `LIST` is declared `as const`.
  const list = useRecordList<'acknowledgement__inEditor', Row>({ ...LIST, required: PLACES });
  const { acknowledgementRoundId, moderation } = list.filters;
  // The request carries no status, so the narrowing happens here, and changing the status filter
  // works on the same loaded rows. With no status chosen, all rows stay. With
  // `awaiting_moderation`, a row drops out once its stored status becomes `approved`.
  const rows = useMemo(
    () => list.rows.filter(({ status_id }) => !moderation || status_id === moderation),
    [list.rows, moderation],
  );
  // The status filter counts among the narrowing choices only once a module is chosen, because
  // before that there are no rows to narrow.
  return (
    <EditorDefaultList<Row>
      {...list}
      rows={rows}
      isNarrowed={Boolean(moderation)}
      narrowedBy={acknowledgementRoundId ? [...PLACES, 'moderation'] : PLACES}
    />
  );
}
