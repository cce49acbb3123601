/*
 * Shows the company's API clients as a list and, over it, the dialog for adding or editing one of
 * them. LIST tells the shared record list how to load and select the clients, which columns to
 * show and which actions to offer, while readRow turns each client into a row. The open dialog
 * isn't kept in state: it follows from `editor` and `client_application_id` in the page's address,
 * so closing it means going to the list's own address.
 */
import { useState } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { useEditorHost } from '../kit/host/editorHost';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { ApiClientDialog } from './ApiClientDialog';
import { type ApiClient, loadApiClients, selectApiClients, switchApiClients } from './apiClients';
import { ClientState } from './ClientState';

/**
 * Its length is fixed, so a row shows that a secret exists but not how long it is.
 */
const HIDDEN = '••••••••';

/**
 * The real secret doesn't get into the row. A client without an `active` field counts as active,
 * because only an explicit `false` gives false here.
 */
const readRow = ({ client_application_id, name, secret, active }: ApiClient) => ({
  client_application_id,
  name,
  secret: secret ? HIDDEN : '',
  active: active !== false,
});
type Row = ReturnType<typeof readRow>;

const LIST: RecordList<'apiClients', Row> = {
  label: 'vyx.admin.connections.ApiClient',
  plural: 'vyx.admin.connections.ApiClientsPlural',
  command: 'integrate/orvane/all',
  testId: 'ApiClientIntegrationList',
  entity: 'apiClients',
  load: loadApiClients,
  select: selectApiClients,
  read: readRow,
  id: 'client_application_id',
  name: 'name',
  columns: {
    name: { label: 'vyx.admin.connections.Name' },
    client_application_id: { label: 'Client ID' },
    secret: { label: 'Client Secret' },
    active: {
      label: 'vyx.admin.connections.State',
      component: ClientState,
    },
  },
  add: { command: 'integrate/orvane/add' },
  edit: {
    command: 'integrate/orvane/add',
    params: { client_application_id: 'client_application_id' },
  },
  actions: [
    {
      label: 'vyx.admin.connections.SwitchOn',
      icon: 'check',
      look: 'outlined',
      testId: '__BtnSwitchOn',
      question: 'vyx.admin.connections.SwitchOnQuestion',
      // One inactive row is enough, so for one active and one inactive client both this action and
      // the next are allowed. Without rows, `some` gives false and neither is.
      allows: (rows) => rows.some(({ active }) => !active),
      run: switchApiClients(true),
    },
    {
      label: 'vyx.admin.connections.SwitchOff',
      icon: 'ban',
      look: 'danger',
      testId: '__BtnSwitchOff',
      question: 'vyx.admin.connections.SwitchOffQuestion',
      allows: (rows) => rows.some(({ active }) => active),
      run: switchApiClients(false),
    },
  ],
};

/**
 * Keeps the list from using the page's address as a filter: the address names the client in the open dialog,
 * and would hide all others.
 */
const UNFILTERED = {};

/** The list of other systems that may access the company's data. */
export default function ApiClientIntegrationList() {
  const list = useRecordList(LIST);
  const { openInstead } = useEditorHost();
  const location = useLocation();
  // Adding and editing share one command, and only editing passes an id. The id is also the
  // dialog's key, so another client gets a fresh dialog instead of one with the former client's
  // state.
  const id = getQuerystringByKey(location, 'client_application_id') ?? undefined;
  const isOpen = getQuerystringByKey(location, 'editor') === 'integrate/orvane/add';
  // The dialog for a client opens once the list has loaded, and must stay open even if the list loads again.
  const [hasLoaded, setHasLoaded] = useState(false);
  // React allows setting state while rendering if a condition ends it: `!hasLoaded` is false on
  // the next pass, which prevents an endless loop.
  if (list.status === 'loaded' && !hasLoaded) setHasLoaded(true);
  return (
    <>
      <EditorDefaultList<Row> {...list} filters={UNFILTERED} />
      {isOpen && hasLoaded && (
        <ApiClientDialog
          key={id}
          id={id}
          onSaved={list.loadAgain}
          onClose={() => openInstead(location.pathname + editorQuery('integrate/orvane/all'))}
        />
      )}
    </>
  );
}
