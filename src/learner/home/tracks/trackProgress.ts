/** State of a person's module, with the service's names; null before the first attempt. */
type ModuleStatus = string | null | undefined;

export type TrackStatus = 'not-started' | 'in-progress' | 'completed' | 'out-of-deadline' | 'expired';

const OVER = ['aprovado', 'reprovado', 'concluido', 'aguardando_correcao'];
const DONE = [...OVER, 'realizado_fora_prazo'];

const isUntouched = (status: ModuleStatus) => !status || status === 'nao_iniciado';
const isOver = (status: ModuleStatus) => OVER.includes(status ?? '');

/** State of a track, by the states of its modules. The first matching rule decides. */
export function trackStatus(modules: ModuleStatus[]): TrackStatus | undefined {
  const isBetween = modules.some(isUntouched) && modules.some(isOver);
  if (isBetween || modules.includes('em_andamento')) return 'in-progress';
  if (modules.includes('realizado_fora_prazo')) return 'out-of-deadline';
  if (modules.includes('nao_realizado')) return 'expired';
  if (modules.every(isUntouched)) return 'not-started';
  return modules.every(isOver) ? 'completed' : undefined;
}

/** Share of a track's modules that are done, in whole percent. */
export function trackCompletion(modules: ModuleStatus[]): number {
  const done = modules.filter((status) => DONE.includes(status ?? ''));
  return modules.length ? Math.round((done.length / modules.length) * 100) : 0;
}

export function completionColor(percent: number): 'red' | 'yellow' | 'green' {
  if (percent === 0) return 'red';
  return percent < 100 ? 'yellow' : 'green';
}
