import type { CompetitionRecord } from '~/core/environment/environment';
import { FILE_PATIENCE_MS } from '~/core/http/httpClients';
import type { SaveNotices } from '~/core/requests/saves';
import type { Trace } from '~/core/requests/sendOnce';
import type { AppThunk } from '~/core/store/store';
import { NOT_FOUND } from '../kit/changeStored';

/** The services' responses to the finished steps, by the steps' names. */
export type Made = Readonly<Record<string, unknown>>;

export interface StepContext {
  /** name under which the browser stores the progress */
  id: string;
  customerId: string;
  userId: string | number;
  /** id of the new environment; 0 before it exists */
  competitionId: number;
  made: Made;
}

export interface CreationStep {
  /** unique name under which the service's response is kept */
  name: string;
  stage: 'environment' | 'menu' | 'settings' | 'tracks' | 'modules';
  /** name of the track or module, for stages with several */
  subject?: string;
  /**
   * sends the step's requests. After a failure, shows an error notice and rejects; the next attempt then
   * repeats this step, but none that has succeeded.
   */
  run: (context: StepContext) => AppThunk<Promise<unknown>>;
}

export const environmentIn = ({ environment }: Made) => environment as CompetitionRecord | undefined;

/**
 * How a step finds out whether a record was stored although the response was lost. This also works after a
 * reload.
 */
export const traceOfStep = (
  { id }: StepContext,
  name: string,
  look: Pick<Trace, 'before' | 'find'>,
): Trace => ({ name: `${id} ${name}`, what: '', isKept: true, ...look });

/**
 * Successful steps show no notice, since their screen reports the progress. The long timeout avoids
 * duplicates: the service could otherwise store a record after the next attempt has begun.
 */
export const silently = (trace?: Trace): SaveNotices => ({
  silent: true,
  isInPassing: true,
  goneKey: NOT_FOUND,
  trace,
  timeout: FILE_PATIENCE_MS,
});
