import type { Clock } from '../kit/clock';
import type { FileStore } from '../kit/fileStore';
import { refuse } from '../kit/refusal';
import { dateText, readDateText } from '../kit/serviceDates';
import type { Instance } from '../world/instance';
import type { Person } from '../world/people';
import type { World } from '../world/world';

export interface ImportCall {
  world: World;
  instance: Instance;
  /** The person who imports. */
  person: Person;
  files: FileStore;
  clock: Clock;
  /**
   * Sends the same request as the administration's form, with the same checks. `request` is a text such as
   * `POST groups/new`.
   */
  ask: (request: string, body?: unknown) => Promise<unknown>;
}

/**
 * Environment, track and module whose people a template lists. An empty `trackId` or `roundId` includes all
 * tracks or modules.
 */
export interface TemplateScope {
  competitionId: string;
  trackId: string;
  roundId: string;
}

export interface ImportType {
  /** Column titles by field. An asterisk marks required columns. */
  columns: Record<string, string>;
  /** Saves a row. The message of a thrown refusal is shown for the row. */
  save(row: Record<string, string>, call: ImportCall): unknown;
  /** Rows that a template already contains. */
  fill?(
    call: Pick<ImportCall, 'instance' | 'person'>,
    scope: TemplateScope,
  ): Record<string, string | number>[];
}

interface OwnFields<Field extends string> extends Omit<ImportType, 'columns' | 'save'> {
  columns: Record<Field, string>;
  save(row: Record<Field, string>, call: ImportCall): unknown;
}

/** Lets TypeScript derive the fields of a row from the columns. */
export const importType = <Field extends string>(type: OwnFields<Field>): ImportType => type;

/** Splits a cell with several values, separated by ";". */
export const listIn = (cell: string) =>
  cell
    .split(';')
    .map((text) => text.trim())
    .filter(Boolean);

/**
 * Reads a cell with S or N. Refuses everything else, because a typing error must not switch something off.
 */
export function isYes(cell: string): boolean {
  if (/^(s|sim|true|verdadeiro|1)$/i.test(cell)) return true;
  if (/^(n|não|nao|false|falso|0)$/i.test(cell)) return false;
  throw refuse(400, `Escreva S ou N, e não ${cell}.`);
}

/** Drops empty cells, which leave the stored values unchanged. */
export const given = <Fields extends Record<string, string>>(fields: Fields): Partial<Fields> =>
  Object.fromEntries(Object.entries(fields).filter(([, text]) => text !== '')) as Partial<Fields>;

/** Reads a date without a time, and returns it as "2026-12-31". */
export function dayIn(cell: string): string {
  const [year, month, day] = /^\d{4}-\d\d-\d\d$/.test(cell) ? cell.split('-') : cell.split('/').reverse();
  const text = `${year}-${month?.padStart(2, '0')}-${day?.padStart(2, '0')}`;
  const date = new Date(`${text}T00:00:00Z`);
  // Refuses dates that don't exist, such as 31 February.
  if (Number.isNaN(date.getTime()) || date.toISOString().slice(0, 10) !== text) {
    throw refuse(400, `Escreva a data como 31/12/2026, e não como ${cell}.`);
  }
  return text;
}

/**
 * Reads a date and returns it as "31/12/2026 23:59". Dates without a time get `timeOfDay`, so that a period
 * includes its last day.
 */
export function momentIn(cell: string, timeOfDay: '00:00' | '23:59' = '00:00'): string | undefined {
  if (!cell) return;
  const [, day = '', month = '', year = '', time = timeOfDay] =
    cell.match(/^(\d\d?)\/(\d\d?)\/(\d{4})(?: (\d\d?:\d\d))?$/) ?? [];
  const text = `${day.padStart(2, '0')}/${month.padStart(2, '0')}/${year} ${time.padStart(5, '0')}`;
  // Refuses dates that don't exist, such as 31 February.
  if (!year || dateText(readDateText(text)) !== text) {
    throw refuse(400, `Escreva a data como 31/12/2026 23:59, e não como ${cell}.`);
  }
  return text;
}
