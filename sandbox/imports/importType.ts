import type { Clock } from '../kit/clock';
import type { FileStore } from '../kit/fileStore';
import { refuse } from '../kit/refusal';
import { dateText, readDateText } from '../kit/serviceDates';
import type { Instance } from '../world/instance';
import type { Person } from '../world/people';
import type { World } from '../world/world';

/** An import as its rows see it. */
export interface ImportCall {
  world: World;
  instance: Instance;
  /** who imports */
  person: Person;
  files: FileStore;
  clock: Clock;
  /** saves as an editor does, with its checks: a request such as `POST groups/new`, and its body */
  ask: (request: string, body?: unknown) => Promise<unknown>;
}

/** For what a template is filled in; empty for everything. */
export interface TemplateScope {
  competitionId: string;
  trackId: string;
  roundId: string;
}

/** What can be imported from a spreadsheet. */
export interface ImportType {
  /** its columns by field, with an asterisk where a row can't be without it */
  columns: Record<string, string>;
  /** saves one row, whose cells are texts; what is thrown is what its message says */
  save(row: Record<string, string>, call: ImportCall): unknown;
  /** rows that the template has for an environment, a track or a module */
  fill?(
    call: Pick<ImportCall, 'instance' | 'person'>,
    scope: TemplateScope,
  ): Record<string, string | number>[];
}

interface OwnFields<Field extends string> extends Omit<ImportType, 'columns' | 'save'> {
  columns: Record<Field, string>;
  save(row: Record<Field, string>, call: ImportCall): unknown;
}

/** A type whose rows are known by its columns. */
export const importType = <Field extends string>(type: OwnFields<Field>): ImportType => type;

/** Several values in one cell. */
export const listIn = (cell: string) =>
  cell
    .split(';')
    .map((text) => text.trim())
    .filter(Boolean);

/** What a cell says that is to be answered with S or N; anything else would turn off what people mean to be on. */
export function isYes(cell: string): boolean {
  if (/^(s|sim|true|verdadeiro|1)$/i.test(cell)) return true;
  if (/^(n|não|nao|false|falso|0)$/i.test(cell)) return false;
  throw refuse(400, `Escreva S ou N, e não ${cell}.`);
}

/** Only what a cell says: an empty one leaves everything as it is. */
export const given = <Fields extends Record<string, string>>(fields: Fields): Partial<Fields> =>
  Object.fromEntries(Object.entries(fields).filter(([, text]) => text !== '')) as Partial<Fields>;

/**
 * A moment as the platform writes it, "31/12/2026 23:59"; nothing for an empty cell. What begins on a day does so with it,
 * what ends on a day ends with it.
 */
export function momentIn(cell: string, timeOfDay: '00:00' | '23:59' = '00:00'): string | undefined {
  if (!cell) return;
  const [, day = '', month = '', year = '', time = timeOfDay] =
    cell.match(/^(\d\d?)\/(\d\d?)\/(\d{4})(?: (\d\d?:\d\d))?$/) ?? [];
  const text = `${day.padStart(2, '0')}/${month.padStart(2, '0')}/${year} ${time.padStart(5, '0')}`;
  // There is neither a 31st of February nor a 13th month.
  if (!year || dateText(readDateText(text)) !== text) {
    throw refuse(400, `Escreva a data como 31/12/2026 23:59, e não como ${cell}.`);
  }
  return text;
}
