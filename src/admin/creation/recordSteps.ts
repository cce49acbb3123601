import type { RequestConfig } from '~/core/http/httpClients';
import { findAdded } from '~/core/requests/findAdded';
import type { SaveNotices } from '~/core/requests/saves';
import type { Trace } from '~/core/requests/sendOnce';
import type { AppThunk } from '~/core/store/store';
import { type CreationStep, type Made, type StepContext, silently, traceOfStep } from './creationStep';

interface NewRecord extends Omit<CreationStep, 'run'> {
  subject: string;
  /** common beginning of the names of steps that create records in the same parent, such as "round 0." */
  siblings: string;
  /** name of the field with the record's id */
  id: string;
  /** the list in which the new record will appear; `nameField` is the list's field with the record's name */
  list: (context: StepContext) => Pick<RequestConfig, 'url' | 'params'>;
  nameField: string;
  /** creates the record, or updates it if `known` contains its id */
  save: (context: StepContext, known: object, notices: SaveNotices) => AppThunk<Promise<unknown>>;
}

/** Properties that identify a new record in the list if the response to its creation was lost. */
interface Sent {
  name: string;
  /** ids of the records that earlier steps have created */
  ids: unknown[];
}

const idsMade = (made: Made, siblings: string, id: string) =>
  Object.entries(made)
    .filter(([name]) => name.startsWith(siblings))
    .map(([, record]) => (record as Record<string, unknown>)[id]);

/**
 * Creates a track or a module. If the response was lost and people have changed the name since, the stored
 * record is found by its old name and renamed.
 */
export function recordSteps({ siblings, id, list, nameField, save, ...step }: NewRecord): CreationStep[] {
  const create = (context: StepContext) => {
    const look: Pick<Trace<object, Sent>, 'before' | 'find'> = {
      before: () => async () => ({ name: step.subject, ids: idsMade(context.made, siblings, id) }),
      find: (sent) => async (dispatch) => {
        const isIt = (row: Record<string, unknown>) => row[nameField] === sent.name;
        const found = await dispatch(findAdded({ list: list(context), id, isIt }).find(sent.ids));
        return found && { ...found, sentAs: sent.name };
      },
    };
    return save(
      context,
      {},
      silently(traceOfStep(context, step.name, look as Pick<Trace, 'before' | 'find'>)),
    );
  };
  const correct = (context: StepContext): AppThunk<Promise<unknown>> => {
    const stored = context.made[step.name] as Record<string, unknown>;
    const isCorrect = [undefined, step.subject].includes(stored.sentAs as string | undefined);
    return isCorrect ? async () => undefined : save(context, { [id]: stored[id] }, silently());
  };
  return [
    { ...step, run: create },
    { ...step, name: `name of ${step.name}`, run: correct },
  ];
}
