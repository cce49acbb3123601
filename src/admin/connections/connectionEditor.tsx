import type { FieldValues } from 'react-hook-form';
import { isGone } from '~/core/http/apiError';
import { apiRequest, type Service } from '~/core/http/httpClients';
import { defineLoad } from '~/core/requests/defineLoad';
import { save } from '~/core/requests/saves';
import type { EntityName } from '~/core/store/entityBodies';
import type { EditorCommand } from '~/data/editorCommands';
import { type RecordEditor, recordEditor } from '../kit/editors/recordEditor';
import type { RecordSave } from '../kit/editors/saveRecordOf';
import type { FormElement } from '../kit/form/elements';
import { type ConnectionAbout, ConnectionHeader } from './ConnectionHeader';

/** Some services return 404 before a connection was set up; this counts as an empty record. */
export const orNothing: Service = async (request, getState) => {
  try {
    return await apiRequest(request, getState);
  } catch (error) {
    if (!isGone(error)) throw error;
    return { data: {} as never, status: 200, statusText: 'OK', headers: new Headers(), config: request };
  }
};

const loadConnection = (entity: EntityName, path: string) =>
  defineLoad({
    entity,
    request: (customerId: string) => ({
      url: `/${customerId}/${path}`,
      service: orNothing,
      shouldCamelizeKeys: false,
      shouldUseOfflineData: false,
    }),
  });

/** Saves a connection. Its service uses POST for both new and changed records. */
const postTo =
  <Values,>(path: string): RecordSave<Values>['store'] =>
  (record, _values, _context, notices) =>
    save({ url: `/${record.customerId}/${path}`, method: 'post', data: record }, notices);

interface Connection<Name extends EntityName, Values extends FieldValues>
  extends Omit<RecordEditor<Name, Values, never>, 'elements' | 'opens' | 'param' | 'path'> {
  command: EditorCommand;
  about: ConnectionAbout;
  /** end of the service's address, after the company's id, such as "integrations/teams/settings" */
  path: string;
  elements: FormElement<Values>[];
}

/**
 * The editor for a connection to another system, of which a company has only one. It stays open after a save.
 */
export function connectionEditor<Name extends EntityName, Values extends FieldValues>({
  about,
  command,
  ...row
}: Connection<Name, Values>) {
  // biome-ignore lint/correctness/noComponentHookFactories: each screen is made once, when its file arrives
  const Header = () => <ConnectionHeader {...about} />;
  return recordEditor<Name, Values>({
    load: loadConnection(row.entity, row.path),
    store: postTo(row.path),
    ...row,
    elements: [{ component: Header }, ...row.elements],
    opens: command,
  });
}
