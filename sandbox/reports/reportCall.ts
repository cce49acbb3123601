import { dateText } from '../kit/serviceDates';
import type { Doing, Scope } from '../world/counting';
import type { Instance } from '../world/instance';

/** People and filters for a report. */
export interface ReportCall {
  instance: Instance;
  scope: Scope & { people: NonNullable<Scope['people']> };
  /** All filters of the request, for reports that need a filter which `scope` doesn't contain. */
  filters: URLSearchParams;
  now: Date;
}

/** Column names and values. The first row decides which columns the report has. */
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

/** Turns "2026-03-05" into "05/03/2026". */
export const writtenDay = (day: string) => day.split('-').reverse().join('/');

export const yesOrNo = (is: boolean) => (is ? 'Sim' : 'Não');

export const namesOfGroups = (groups: { description: string }[]) =>
  groups.map(({ description }) => description).join(', ');

/** Decimal hours, such as 1.25. */
export const hoursOf = (seconds: number) => Math.round(seconds / 36) / 100;
