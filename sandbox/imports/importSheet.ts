import { roundToNearestMinutes } from 'date-fns';
import { readSheet } from 'read-excel-file/node';
import writeExcelFile from 'write-excel-file/node';
import { Clock } from '../kit/clock';
import { Refusal, refuse } from '../kit/refusal';
import type { JobCall } from '../kit/workshop';
import type { ImportResult, RowMessages } from '../world/imports';
import { editorRequest } from './editorRequest';
import type { ImportCall, ImportType, TemplateScope } from './importType';
import { IMPORT_TYPES } from './importTypes';

/** Highest number of rows in an import. */
const MOST_ROWS = 10_000;

const sheetOf = (rows: (string | number | null)[][]) => writeExcelFile(rows, { sheet: 'Sheet1' }).toBuffer();

/**
 * Creates a template. If `scope` names an environment, the template already lists the people who take part
 * there.
 */
export function templateFor(
  type: ImportType,
  call: Pick<ImportCall, 'instance' | 'person'>,
  scope: TemplateScope,
): Promise<Uint8Array> {
  const fields = Object.keys(type.columns);
  const rows = scope.competitionId ? (type.fill?.(call, scope) ?? []) : [];
  const cells = rows.slice(0, MOST_ROWS).map((row) => fields.map((field) => row[field] ?? null));
  return sheetOf([Object.values(type.columns), ...cells]);
}

/** Text of a cell. Spreadsheets may turn dates into another format, so write them as dd/MM/yyyy again. */
function textIn(cell: unknown): string {
  if (cell instanceof Date) {
    // Round the time, because spreadsheets store it as a fraction of the day: 12:00 may arrive as 11:59:59.
    const [day = '', time = ''] = roundToNearestMinutes(cell).toISOString().split('T');
    const written = day.split('-').reverse().join('/');
    return time.startsWith('00:00') ? written : `${written} ${time.slice(0, 5)}`;
  }
  return cell === null || cell === undefined ? '' : String(cell).trim();
}

const isRequired = (title: string) => title.includes('*');

/** Returns a column's name in lower case, without hints such as "*" or "(S or N)". */
const nameIn = (title: string) =>
  title
    .replace(/\*.*| \(.*/, '')
    .trim()
    .toLowerCase();

/** Reads the rows of a spreadsheet, keyed by field. The columns may have any order. */
async function readRows({ columns }: ImportType, bytes: Uint8Array): Promise<Record<string, string>[]> {
  const [titles = [], ...rows] = await readSheet(Buffer.from(bytes)).catch(() => {
    throw refuse(400, 'Não foi possível ler a planilha.');
  });
  const places = Object.entries(columns).map(([field, title]) => ({
    ...{ field, title },
    place: titles.findIndex((own) => nameIn(textIn(own)) === nameIn(title)),
  }));
  const known = new Set(places.map(({ place }) => place));
  // Templates share column names, so an unknown required column shows that the spreadsheet was made for
  // another type of import.
  const isOther = titles.some((title, place) => isRequired(textIn(title)) && !known.has(place));
  if (isOther || places.some(({ title, place }) => isRequired(title) && place < 0)) {
    throw refuse(400, 'A planilha não é a do tipo de importação escolhido.');
  }
  if (rows.length > MOST_ROWS) throw refuse(400, `A planilha tem mais de ${MOST_ROWS} linhas.`);
  return rows.map((row) => Object.fromEntries(places.map(({ field, place }) => [field, textIn(row[place])])));
}

/** Error messages of a refusal. Other failures are thrown again. */
function messagesOf(failure: unknown): string[] {
  if (!(failure instanceof Refusal)) throw failure;
  const { errors = [], error_description } = failure.body as {
    errors?: { message: string }[];
    error_description?: string;
  };
  if (error_description) return [error_description];
  return errors.length ? errors.map(({ message }) => message) : ['O que a linha indica não existe.'];
}

async function saveRow(type: ImportType, row: Record<string, string>, call: ImportCall): Promise<string[]> {
  const missing = Object.entries(type.columns).filter(([field, title]) => isRequired(title) && !row[field]);
  if (missing.length) return missing.map(([, title]) => `Preencha a coluna "${title.replace(/\*.*/, '')}".`);
  try {
    await type.save(row, call);
    return [];
  } catch (failure) {
    return messagesOf(failure);
  }
}

/** Imports each row on its own, so that a refused row doesn't stop the others. */
export async function importSheet(
  ground: Omit<ImportCall, 'ask'>,
  name: string,
  bytes: Uint8Array,
): Promise<ImportResult> {
  const type = IMPORT_TYPES[name];
  if (!type) throw refuse(400, `Não há importação do tipo ${name}.`);
  const call = { ...ground, ask: editorRequest(ground) };
  const details: RowMessages[] = [];
  let count = 0;
  for (const [index, row] of (await readRows(type, bytes)).entries()) {
    if (!Object.values(row).some(Boolean)) continue;
    count += 1;
    const messages = await saveRow(type, row, call);
    if (messages.length) details.push({ record_number: index + 1, messages });
  }
  return { rows: count, details };
}

/** Runs a queued import. Deletes the file first, because it may contain passwords. */
export async function importFile({ order, now, ...call }: JobCall<'import'>): Promise<ImportResult> {
  const bytes = call.files.read(order.file)?.bytes ?? new Uint8Array();
  call.files.remove(order.file);
  try {
    return await importSheet({ ...call, clock: new Clock(now) }, order.import_type, bytes);
  } catch (failure) {
    throw new Error(messagesOf(failure).join(' '));
  }
}
