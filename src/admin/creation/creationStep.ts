import type { CompetitionRecord } from '~/core/environment/environment';
import { FILE_PATIENCE_MS } from '~/core/http/httpClients';
import type { SaveNotices } from '~/core/http/saves';
import type { Trace } from '~/core/http/sendOnce';
import type { AppThunk } from '~/core/store/store';
import { NOT_FOUND } from '../kit/changeStored';

/** The answers of the steps that are through, by the steps' names. */
export type Made = Readonly<Record<string, unknown>>;

/** What a step knows. */
export interface StepContext {
  /** of this creation alone */
  id: string;
  customerId: string;
  userId: string | number;
  /** the new environment; 0 until there is one */
  competitionId: number;
  made: Made;
}

export interface CreationStep {
  /** unlike that of any other step: by it the creation knows what it has made */
  name: string;
  stage: 'environment' | 'menu' | 'settings' | 'tracks' | 'modules';
  /** the name that people know it by, where a stage makes several */
  subject?: string;
  /** tells of its failure and rejects; it runs again until it succeeds, and never after that */
  run: (context: StepContext) => AppThunk<Promise<unknown>>;
}

export const environmentIn = ({ environment }: Made) => environment as CompetitionRecord | undefined;

/** How a step finds out whether something has arrived whose answer was lost, also after a reload. */
export const traceOfStep = (
  { id }: StepContext,
  name: string,
  look: Pick<Trace, 'before' | 'find'>,
): Trace => ({ name: `${id} ${name}`, what: '', isKept: true, ...look });

/**
 * One window reports all steps, and people may go elsewhere meanwhile. The place of a new record may be deleted. The
 * service gets time to answer: what it stored after the next try had begun would be there twice.
 */
export const silently = (trace?: Trace): SaveNotices => ({
  silent: true,
  isInPassing: true,
  goneKey: NOT_FOUND,
  trace,
  timeout: FILE_PATIENCE_MS,
});
