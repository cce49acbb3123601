import { isPlainObject, mapValues } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import type { Once } from '../../kit/editors/once';
import type { OpenRecord } from '../../kit/editors/saveRecordOf';
import { isSame } from '../../kit/form/isSame';

export type RowId = string | number | undefined;

/** A question that is stored separately from its activity, or one of its options. */
export interface QuestionRow {
  /** the service's id, or a temporary one before the row is stored */
  id: RowId;
  /** fields that the service stores; if they differ from the stored ones, the row is saved again */
  fields: Record<string, unknown>;
  /** fields that are sent but not stored */
  more?: object;
  choices?: QuestionRow[];
}

const NEW = 'new-';

/** Makes a temporary id for a row that is not stored yet. */
export const newRowId = (name: string = crypto.randomUUID()) => NEW + name;

export const isNewRow = (id: RowId) => String(id ?? NEW).startsWith(NEW);

/** A new row that was sent to the service. The response may have been lost, or may lack the id. */
export interface SentRow extends Pick<QuestionRow, 'fields'> {
  /** id of the question, for an option */
  questionId?: RowId;
  /** ids of the rows that were stored before this one was sent, to tell afterwards which row is new */
  known: RowId[];
  id?: RowId;
}

const withId = (rows: QuestionRow[], id: RowId) => rows.find((row) => sameId(row.id, id));

const sentBy = new WeakMap<Once, Map<string, SentRow>>();

/** The new rows that a form has sent, by their temporary ids. */
export function rowsSentBy({ once }: Pick<OpenRecord, 'once'>): Map<string, SentRow> {
  const sent = sentBy.get(once) ?? new Map<string, SentRow>();
  sentBy.set(once, sent);
  return sent;
}

/** If the response to a new row was lost, finds the row's id by comparing its fields with the stored rows. */
function idsGiven(sent: Map<string, SentRow>, stored: QuestionRow[]) {
  const taken = new Set([...sent.values()].map(({ id }) => String(id)));
  for (const row of sent.values()) {
    if (row.id) continue;
    const questionId = sent.get(String(row.questionId))?.id ?? row.questionId;
    const list = row.questionId ? (withId(stored, questionId)?.choices ?? []) : stored;
    const isIt = ({ id, fields }: QuestionRow) =>
      !taken.has(String(id)) && !row.known.some((known) => sameId(known, id)) && isSame(fields, row.fields);
    row.id = list.find(isIt)?.id;
    taken.add(String(row.id));
  }
  return sent;
}

/** Replaces temporary ids by the service's ids throughout the form's values. */
export function withGivenIds<Values>(
  values: Values,
  sent: Map<string, SentRow>,
  stored: QuestionRow[],
): Values {
  if (sent.size === 0) return values;
  const given = idsGiven(sent, stored);
  function replace(value: unknown): unknown {
    if (typeof value === 'string') return given.get(value)?.id ?? value;
    if (Array.isArray(value)) return value.map(replace);
    return isPlainObject(value) ? mapValues(value, replace) : value;
  }
  return replace(values) as Values;
}
