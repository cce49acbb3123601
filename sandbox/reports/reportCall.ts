import { dateText } from '../kit/serviceDates';
import type { Doing, Scope } from '../world/counting';
import type { Instance } from '../world/instance';

/** What a report is made of: whom and what its filters leave. */
export interface ReportCall {
  instance: Instance;
  scope: Scope & { people: NonNullable<Scope['people']> };
  /** the filters as they were sent, for those that a single report knows */
  filters: URLSearchParams;
  now: Date;
}

/** Its columns are the keys of the first row. */
export type ReportRow = Record<string, string | number | null>;

export const STATUS_NAMES: Record<Doing['status'], string> = {
  nao_iniciado: 'Não iniciado',
  em_andamento: 'Em andamento',
  aguardando_correcao: 'Aguardando correção',
  aprovado: 'Aprovado',
  reprovado: 'Reprovado',
  realizado_fora_prazo: 'Realizado fora do prazo',
  dispensado: 'Dispensado',
};

export const dateOrNothing = (moment: string | null | undefined) => (moment ? dateText(moment) : null);

/** "2026-03-05" as people write it. */
export const writtenDay = (day: string) => day.split('-').reverse().join('/');

export const yesOrNo = (is: boolean) => (is ? 'Sim' : 'Não');

export const namesOfGroups = (groups: { description: string }[]) =>
  groups.map(({ description }) => description).join(', ');

/** Hours as people add them up: 1.25. */
export const hoursOf = (seconds: number) => Math.round(seconds / 36) / 100;
