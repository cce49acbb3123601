import { useMemo, useState } from 'react';
import { flushSync } from 'react-dom';
import { useLocation } from 'react-router';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { type Translate, useTranslate } from '~/core/translation/translate';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { NOT_FOUND } from '../kit/changeStored';
import { useEditorAddress } from '../kit/editors/useEditorAddress';
import { useEditorHost } from '../kit/host/editorHost';
import { LoadFailed } from '../kit/LoadFailed';
import { type CellAction, DELETE_BUTTON } from '../kit/list/actions';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { ManageRecertificationWizard } from './ManageRecertificationWizard';
import {
  deleteRecertifications,
  fetchRecertification,
  loadRecertifications,
  newRecertification,
  type RecertificationRow,
} from './recertifications';

const daysOf = (days: number, t: Translate) =>
  `${days} ${t(`vyx.admin.RecertificationSelector.${days === 1 ? 'Day' : 'Days'}`)}`;

const readRow = (row: RecertificationRow, t: Translate) => ({
  recertificationId: row.recertification_id,
  trackName: row.track_name,
  users: `${row.total_users} ${t(row.total_users === 1 ? 'vyx.admin.ManageRecertificationList.User' : 'vyx.admin.RecertificationSelector.Users')}`,
  expiredOn: daysOf(row.expiration_time, t),
  available: daysOf(row.available_time, t),
  bin: '',
});
type Row = ReturnType<typeof readRow>;

const removal: CellAction<Row> = {
  question: 'vyx.admin.ManageRecertificationList.DeleteQuestion',
  run: (rows, _, traceOf) => deleteRecertifications(rows, traceOf),
};

const LIST: RecordList<'recertifications', Row> = {
  label: 'vyx.admin.ManageRecertificationList.ManageRecertification',
  command: 'manageRecertification/all',
  testId: 'ManageRecertificationList',
  entity: 'recertifications',
  load: (customerId, { search }) => loadRecertifications(customerId, search),
  read: readRow,
  id: 'recertificationId',
  name: 'trackName',
  columns: {
    recertificationId: { label: 'ID' },
    trackName: { label: 'vyx.admin.ManageRecertificationList.Track' },
    users: { label: 'vyx.admin.ManageRecertificationList.Users' },
    expiredOn: { label: 'vyx.admin.ManageRecertificationList.ExpiresEvery' },
    available: { label: 'vyx.admin.ManageRecertificationList.Available' },
    bin: { iconType: 'trash-alt', tooltipOn: 'vyx.admin.ManageRecertificationList.DeletePermanently' },
  },
  isPaged: true,
  search: 'vyx.admin.EditorDefaultList.FilterRecertification',
  edit: { command: 'manageRecertification/edit', params: { recertificationId: 'recertificationId' } },
  actions: [
    {
      ...removal,
      ...DELETE_BUTTON,
    },
  ],
  cellActions: { bin: removal },
};

/** Lists the tracks that people have to repeat regularly. The address can open the wizard above the list. */
export default function ManageRecertificationList() {
  const t = useTranslate();
  const { pathname, key } = useLocation();
  const { goBack, openInstead } = useEditorHost();
  const { customerId } = useAppSelector(selectIdentity);
  const { command, address } = useEditorAddress();
  const { trackId, openCreateRecertificateModal, recertificationId } = address;
  // After an edit, the list's address may still contain `recertificationId`, so only the command for editing
  // opens the wizard.
  const editedId = command === 'manageRecertification/edit' ? recertificationId : undefined;
  const isAddressed = editedId !== undefined || openCreateRecertificateModal !== undefined;
  const [isAdding, setIsAdding] = useState(false);
  /**
   * `key` of the history entry on which people have closed the wizard, so that its address doesn't open the
   * wizard again
   */
  const [left, setLeft] = useState<string>();
  const isOpen = isAdding || (isAddressed && left !== key);
  const list = useRecordList(LIST);
  const edited = useRequest(
    editedId ? fetchRecertification(customerId, editedId) : undefined,
    editedId ?? '',
  );

  const start = useMemo(
    () => (editedId ? edited.data?.result : newRecertification(Number(trackId) || null)),
    [editedId, edited.data, trackId],
  );
  function close() {
    // Closes the wizard before navigating, because an open one would ask about unsaved changes.
    flushSync(() => {
      setIsAdding(false);
      setLeft(key);
    });
    if (editedId) goBack();
    else if (isAddressed) openInstead(pathname + editorQuery('manageRecertification/all'));
  }
  function end() {
    list.loadAgain();
    close();
  }
  return (
    <div className="ManageRecertificationList__EditorDefaultList">
      {editedId && edited.status === 'loaded' && !edited.data?.result && (
        <MessageAlert type="warning">{t(NOT_FOUND)}</MessageAlert>
      )}
      <EditorDefaultList<Row> {...list} add={() => setIsAdding(true)} />
      {edited.status === 'loading' && <Spinner fullscreen />}
      {edited.status === 'failed' && <LoadFailed error={edited.error} onRetry={edited.loadAgain} />}
      {isOpen && start && <ManageRecertificationWizard start={start} onSaved={end} onClose={close} />}
    </div>
  );
}
