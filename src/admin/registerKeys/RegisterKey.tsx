/*
 * Shows the registration keys as a list in which each key can be switched on or off, deleted, or
 * opened as a sign-up form. LIST describes the loading, columns and actions, and readRow flattens
 * each key into the texts of a row. Whether the form is open depends on the address alone: the
 * row's action names the form and the key there, and closing it leads back to the list's own
 * address.
 */
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { editorQuery, useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { useEditorHost } from '../kit/host/editorHost';
import { DELETE_BUTTON } from '../kit/list/actions';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { RegisterKeyForm } from './RegisterKeyForm';
import {
  changeRegisterKeyStatus,
  deleteRegisterKeys,
  loadRegisterKeys,
  type RegisterKey as RegistrationKey,
} from './registerKeys';

/**
 * Joins the names without repeats: A, B, A gives "A, B". Different records with the same name also
 * appear once.
 */
const listOf = (names: { name: string }[]) => [...new Set(names.map(({ name }) => name))].join(', ');

/**
 * Groups and tracks are nested in a key's environments, so they are gathered across all of these
 * before repeats are dropped. A key without environments gets empty texts.
 */
function readRow({ register_key_id, status, competitions }: RegistrationKey) {
  const environments = competitions ?? [];
  return {
    competition: listOf(environments),
    group: listOf(environments.flatMap(({ groups }) => groups)),
    track: listOf(environments.flatMap(({ tracks }) => tracks)),
    status,
    register_key_id,
    form: '',
  };
}
type Row = ReturnType<typeof readRow>;

function KeyStatus({ data }: { data: Row }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Blocks the box while something is being submitted, so that a second click can't send a change
  // based on the old status.
  const isSubmitting = useAppSelector((state) => state.ui.isSubmitting);
  const { register_key_id: id, status } = data;
  return (
    <Checkbox
      id={`status-${id}`}
      ariaLabel={t('vyx.admin.registerKey.status')}
      checked={status}
      disabled={isSubmitting}
      onChange={() => dispatch(changeRegisterKeyStatus(id, !status))}
    />
  );
}

/**
 * The keys of the columns are the field names that readRow returns. The form column only shows an
 * icon, which is why its field stays empty.
 */
const LIST: RecordList<'registerKeys', Row> = {
  label: 'vyx.admin.registerKey.registerKey',
  plural: 'vyx.admin.editorNavBar.RegisterKeyEmbbeded',
  command: 'RegisterKey/all',
  testId: 'RegisterKey',
  entity: 'registerKeys',
  load: loadRegisterKeys,
  read: readRow,
  id: 'register_key_id',
  name: 'track',
  columns: {
    competition: { label: 'vyx.admin.registerKey.competition' },
    group: { label: 'vyx.admin.registerKey.group' },
    track: { label: 'vyx.admin.registerKey.track' },
    status: { label: 'vyx.admin.registerKey.status', component: KeyStatus },
    register_key_id: { label: 'vyx.admin.registerKey.key' },
    form: { iconType: 'search', tooltipOn: 'vyx.admin.registerKey.form' },
  },
  add: { command: 'RegisterKey/add' },
  actions: [
    {
      ...DELETE_BUTTON,
      question: 'vyx.admin.UserList.MessageAlertDeleteInLargeScaleAction',
      run: (rows, _, traceOf) => deleteRegisterKeys(rows, traceOf),
    },
  ],
};

/**
 * Filters of the list, always the same object: opening a key's form changes the address, and new filters
 * would clear the selected rows.
 */
const UNFILTERED = {};

/** Lists the keys that let people sign up from other websites. */
export default function RegisterKey() {
  const list = useRecordList(LIST);
  const openEditor = useEditorRoute();
  const { openInstead } = useEditorHost();
  const location = useLocation();
  // The form also waits for the loaded list, because it looks its key up among the stored keys and
  // would otherwise report an existing key as not found.
  const hasForm = getQuerystringByKey(location, 'editor') === 'registerKeyForm';
  return (
    <div className="RegisterKey__main">
      <EditorDefaultList<Row>
        {...list}
        filters={UNFILTERED}
        genericAction={(_, { register_key_id }) => openEditor('registerKeyForm', { id: register_key_id })}
      />
      {hasForm && list.status === 'loaded' && (
        <RegisterKeyForm
          onClickOutside={() => openInstead(location.pathname + editorQuery('RegisterKey/all'))}
        />
      )}
    </div>
  );
}
