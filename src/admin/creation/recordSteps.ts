import { findAdded } from '~/core/http/findAdded';
import type { RequestConfig } from '~/core/http/httpClients';
import type { SaveNotices } from '~/core/http/saves';
import type { Trace } from '~/core/http/sendOnce';
import type { AppThunk } from '~/core/store/store';
import { type CreationStep, type Made, type StepContext, silently, traceOfStep } from './creationStep';

interface NewRecord extends Omit<CreationStep, 'run'> {
  subject: string;
  /** how the names of the steps begin that make others of its kind in the same place */
  siblings: string;
  /** field with its id */
  id: string;
  /** the service's list that will hold it, and the field there with its name */
  list: (context: StepContext) => Pick<RequestConfig, 'url' | 'params'>;
  nameField: string;
  /** creates it, or updates the one with the id that comes in `known` */
  save: (context: StepContext, known: object, notices: SaveNotices) => AppThunk<Promise<unknown>>;
}

/** What was sent when the answer was lost. */
interface Sent {
  name: string;
  /** ids that there were before */
  ids: unknown[];
}

const idsMade = (made: Made, siblings: string, id: string) =>
  Object.entries(made)
    .filter(([name]) => name.startsWith(siblings))
    .map(([, answer]) => (answer as Record<string, unknown>)[id]);

/**
 * Creates a track or a module. People may correct its name before the next try, and one that turns out to be there
 * already has the name that it was sent with: it gets the new one.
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
