import { ActivityStatus, type RoundStatusEntry } from '~/data/activityStatuses';

/** Rankings give a module's state as a single word, unlike tracks, which have several flags. */
const STATES: Record<string, RoundStatusEntry> = {
  done: ActivityStatus.CONCLUDED,
  not_done: ActivityStatus.NOT_DONE,
  failed: ActivityStatus.FAILED,
  waiting: ActivityStatus.WAITING,
  waiting_correction: ActivityStatus.WAITING_CORRECTION,
  not_participate: ActivityStatus.NOT_PARTICIPATE,
  dispensa: ActivityStatus.DISPENSADA,
  null: ActivityStatus.DISPENSADA,
  fora_prazo: ActivityStatus.FORA_PRAZO,
  fora_prazo_aprovado: ActivityStatus.FORA_PRAZO_APROVADO,
  partially_correct: ActivityStatus.PARTIALLY_CORRECT,
};

export const stateOf = (status: string): RoundStatusEntry => STATES[status] ?? ActivityStatus.CURRENT;

/** Translation keys that differ between rankings and tracks. */
const OWN_TEXTS = new Map<RoundStatusEntry, string>([
  [ActivityStatus.CONCLUDED, 'vyx.leaderboard.module.done'],
  [ActivityStatus.NOT_DONE, 'vyx.leaderboard.module.notdone'],
  [ActivityStatus.FAILED, 'vyx.leaderboard.module.failed'],
  [ActivityStatus.FORA_PRAZO_APROVADO, 'vyx.leaderboard.latepassed'],
  [ActivityStatus.CURRENT, 'vyx.leaderboard.module.current'],
]);

/** Translation key of a module's state in a ranking. */
export const rowTextOf = (state: RoundStatusEntry) => OWN_TEXTS.get(state) ?? state.textStatus;

const FINISHED = ['done', 'failed', 'fora_prazo', 'fora_prazo_aprovado', 'partially_correct'];

/** Whether a module is finished and therefore has points. */
export const isFinished = (status: string) => FINISHED.includes(status);
