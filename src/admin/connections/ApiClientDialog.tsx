/*
 * Shows a dialog that registers an API client or renames one, and displays the client's secret
 * once the store holds it. `confirm` checks the input, then runs `register` while no id is known
 * and `change` afterwards. A successful registration records the id, which turns the open dialog
 * into an editor for that same client. Before posting, `register` looks the id up, and a ref
 * remembers a post with an uncertain outcome, so that a repeated attempt can recognise its own
 * client.
 */
import { useRef, useState } from 'react';
import { isPassing } from '~/core/http/apiError';
import { logFailure } from '~/core/log';
import { selectIdentity } from '~/core/store/auth';
import type { ListBody } from '~/core/store/entityBodies';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputPassword } from '~/shell/ui/inputs/InputPassword';
import { InputText } from '~/shell/ui/inputs/InputText';
import { fetchNewest, NOT_FOUND } from '../kit/changeStored';
import { useSaving } from '../kit/host/useSaving';
import { WorkDialog } from '../kit/host/WorkDialog';
import './ApiClientDialog.css';
import {
  type ApiClient,
  changeApiClient,
  LONGEST_NAME,
  loadApiClients,
  postIntegration,
  selectApiClients,
} from './apiClients';

interface ApiClientDialogProps {
  /** id of the client to change; missing for a new one */
  id?: string;
  onSaved: () => void;
  onClose: () => void;
}

/** Looks for a client with this id: registering an id again would overwrite the existing client. */
const findClient =
  (id: string): AppThunk<Promise<{ client?: ApiClient }>> =>
  (dispatch, getState) =>
    dispatch(
      fetchNewest(
        loadApiClients(selectIdentity(getState()).customerId),
        ({ results }: ListBody<ApiClient>) => ({
          client: results?.find((one) => one.client_application_id.toLowerCase() === id.toLowerCase()),
        }),
      ),
    );

/** Registers or renames a client, and shows the secret that the service gives it. */
export function ApiClientDialog({ id: addressed, onSaved, onClose }: ApiClientDialogProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [registered, setRegistered] = useState<string>();
  // Undefined until a new client is registered. From then on the id field is locked and confirming
  // renames.
  const id = addressed ?? registered;
  const stored = useAppSelector((state) =>
    selectApiClients(state).find((client) => client.client_application_id === id),
  );
  // Undefined means that nobody has typed, so the field follows the stored name. An emptied field
  // is '' and stays empty, since `??` does not replace it.
  const [typedName, setName] = useState<string>();
  const [clientId, setClientId] = useState(addressed ?? '');
  const [refusal, setRefusal] = useState('');
  /**
   * a client that this dialog has sent to the service, which may have stored it although no response has
   * arrived
   */
  const unconfirmed = useRef<ApiClient>(undefined);
  const { isSaving, saving, wait } = useSaving();
  const name = typedName ?? stored?.name ?? '';
  // A newly registered client is missing from the list until the list has reloaded. That does not count as an
  // unsaved change.
  const hasChanges = registered && !stored ? false : name !== (stored?.name ?? '') || clientId !== (id ?? '');
  const title = t(addressed ? 'vyx.admin.connections.EditApiClient' : 'vyx.admin.connections.NewApiClient');

  async function register() {
    const { client } = await dispatch(findClient(clientId));
    const tried = unconfirmed.current;
    // The lookup ignores case but this comparison does not: if 'abc' was sent and 'ABC' is found,
    // the id counts as taken. The name is compared with the one that was sent, not the one now in
    // the field, because people may have edited it between attempts.
    const isOurs =
      client?.client_application_id === tried?.client_application_id && client?.name === tried?.name;
    // Returns without throwing, so nothing is logged, and the form stays open for another id.
    if (client && !isOurs) return setRefusal('vyx.admin.connections.ClientIdTaken');
    const wanted = { name, client_application_id: clientId };
    // Posts only if the id is free. If 'Shop' was stored by an attempt without a response and the
    // field now says 'Shop 2', the client is found, recognised as ours and renamed instead of
    // posted again.
    if (!client) {
      await dispatch(postIntegration(wanted)).catch((error) => {
        if (isPassing(error)) unconfirmed.current = wanted;
        // Thrown again so that the steps below are skipped: the dialog must not treat the client
        // as registered, and `confirm` logs the error.
        throw error;
      });
    } else if (client.name !== name) await dispatch(changeApiClient(clientId, { name }));
    setRegistered(clientId);
    onSaved();
  }
  async function change() {
    await dispatch(changeApiClient(clientId, { name }));
    // Lets the field follow the stored name again. A rejected change does not get here, so the
    // typed name is kept for another try.
    setName(undefined);
    onSaved();
  }
  function confirm() {
    // Keeps a second confirmation from starting another request while one is running.
    if (isSaving) return;
    if (!name.trim() || !clientId) return setRefusal('vyx.admin.connections.AllFields');
    setRefusal('');
    // The failure is caught before `wait` receives the promise, so `wait` sees it resolve either
    // way.
    wait((id ? change() : register()).catch(logFailure));
  }

  // Another administrator may have deleted the client.
  if (addressed && !stored) {
    // Applies to an addressed client only, since one that was just registered may still be missing
    // from the list. The return comes after all hooks, whose order must stay the same in every
    // render.
    return (
      <WorkDialog title={title} hasChanges={false} onClose={onClose}>
        <FriendlyWarningMessage title={t(NOT_FOUND)} />
      </WorkDialog>
    );
  }
  return (
    <WorkDialog
      title={title}
      small
      hasAddress
      hasChanges={hasChanges}
      saving={saving}
      onClose={onClose}
      onConfirm={confirm}
      canConfirm={!isSaving}
    >
      <div className="ApiClientDialog">
        {refusal && (
          <MessageAlert type="danger" isAnswer>
            {t(refusal)}
          </MessageAlert>
        )}
        <InputText
          id="name"
          label={t('vyx.admin.connections.Name')}
          maxLength={LONGEST_NAME}
          value={name}
          onChange={({ target }) => setName(target.value)}
        />
        <InputText
          id="client_application_id"
          label="Client ID"
          maxLength={LONGEST_NAME}
          disabled={id !== undefined}
          value={clientId}
          onChange={({ target }) =>
            setClientId(target.value.replace(/[^a-z\d]/gi, '').slice(0, LONGEST_NAME))
          }
        />
        {stored?.secret && (
          <InputPassword id="secret" label="Client Secret" toggleVisibility readOnly value={stored.secret} />
        )}
      </div>
    </WorkDialog>
  );
}
