import { ActivityStatus, type RoundStatusEntry } from '~/data/activityStatuses';

/** Rankings tell the state of a module in one word, where tracks have several flags. */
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

/** Keys of the states that rankings call otherwise than tracks do. */
const OWN_TEXTS = new Map<RoundStatusEntry, string>([
  [ActivityStatus.CONCLUDED, 'vyx.leaderboard.module.done'],
  [ActivityStatus.NOT_DONE, 'vyx.leaderboard.module.notdone'],
  [ActivityStatus.FAILED, 'vyx.leaderboard.module.failed'],
  [ActivityStatus.FORA_PRAZO_APROVADO, 'vyx.leaderboard.latepassed'],
  [ActivityStatus.CURRENT, 'vyx.leaderboard.module.current'],
]);

/** The key of a state's text in the row of a ranking. */
export const rowTextOf = (state: RoundStatusEntry) => OWN_TEXTS.get(state) ?? state.textStatus;

const FINISHED = ['done', 'failed', 'fora_prazo', 'fora_prazo_aprovado', 'partially_correct'];

/** Whether a module has points to show. */
export const isFinished = (status: string) => FINISHED.includes(status);
