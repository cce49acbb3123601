import type { ReportParams } from './filterValues';
import { isAtWork, type JobStatus } from './reportExports';

/**
 * Progress of a report: looking for an earlier run, requesting, waiting, reading the rows, or only showing
 * the filters. `turn` numbers the runs, so that responses to an earlier one are ignored.
 */
export interface Stage {
  is: 'opening' | 'requesting' | 'waiting' | 'reading' | 'panel';
  turn: number;
  /** parameters of the last run, or of the run that is due */
  params?: ReportParams;
  /** true until a run with `params` has begun, which may have to wait for a run that is already under way */
  isDue?: boolean;
  /** true if the screen has been opening for so long that it shows the filters */
  isLate?: boolean;
  /** true if the service still has the result of an earlier run */
  hasEarlier?: boolean;
  /** true if people have stopped waiting, but the service is still making the report */
  isComing?: boolean;
}

export type StageEvent =
  /** people request the report */
  | { type: 'run'; params: ReportParams }
  /** the service has accepted or refused the request of this turn */
  | { type: 'requested'; turn: number; isAccepted: boolean }
  /** status of the latest job, undefined if there is none */
  | { type: 'job'; status: JobStatus | undefined }
  /** the screen still doesn't know whether a report is being made */
  | { type: 'late' }
  /** another tab has requested the report again since it was ready */
  | { type: 'overtaken' }
  /** people go back to the filters while the service goes on making the report */
  | { type: 'leave' }
  | { type: 'openEarlier' };

const begin = (turn: number, params: ReportParams): Stage => ({ is: 'requesting', turn, params });

function afterJob(stage: Stage, status: JobStatus | undefined): Stage {
  const { is, turn, params, isDue, isLate, isComing } = stage;
  const isOpening = is === 'opening';
  if (!isOpening && is !== 'waiting' && !isComing) return stage;
  if (isAtWork(status)) return isOpening ? { is: 'waiting', turn, params, isDue } : stage;
  const known = { turn, params, isDue };
  const hasEarlier = status === 'success';
  if (isComing) return { ...known, is, hasEarlier };
  // Without filters, every run gives the same result, so a run already under way is read instead of starting
  // another. Once the filters are in sight, only a click starts a run, because people may be changing them.
  const isOther = Object.keys(params ?? {}).length > 0 ? !isLate : isOpening;
  if (params && isDue && isOther) return begin(turn + 1, params);
  return isOpening && status !== 'failed'
    ? { ...known, is: 'panel', hasEarlier }
    : { ...known, is: 'reading' };
}

/**
 * Decides how a report goes on. The stage "requesting" with a new `turn` means that a request must be sent.
 */
export function nextStage(stage: Stage, event: StageEvent): Stage {
  const { is, turn, params, isDue } = stage;
  switch (event.type) {
    case 'run':
      return begin(turn + 1, event.params);
    case 'requested':
      return turn === event.turn ? { is: event.isAccepted ? 'waiting' : 'panel', turn, params } : stage;
    case 'job':
      return afterJob(stage, event.status);
    case 'late':
      return is === 'opening' ? { ...stage, isLate: true } : stage;
    case 'overtaken':
      return { is: 'waiting', turn: turn + 1, params, isDue };
    case 'leave':
      return { is: 'panel', turn: turn + 1, params, isDue, isComing: true };
    case 'openEarlier':
      return { is: 'reading', turn, params, isDue };
  }
}
