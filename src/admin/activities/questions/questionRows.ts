import { isPlainObject, mapValues } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import type { Once } from '../../editors/once';
import type { OpenRecord } from '../../editors/saveRecordOf';
import { isSame } from '../../form/isSame';

export type RowId = string | number | undefined;

/** A question that is stored beside its activity, or one of its choices. */
export interface QuestionRow {
  /** the service's, or a `newRowId` until there is one */
  id: RowId;
  /** what the service keeps of it */
  fields: Record<string, unknown>;
  /** sent with it, though nothing of it is kept */
  more?: object;
  choices?: QuestionRow[];
}

const NEW = 'new-';

/** Knows a row from the others before the service has given it an id. */
export const newRowId = (name: string = crypto.randomUUID()) => NEW + name;

export const isNewRow = (id: RowId) => String(id ?? NEW).startsWith(NEW);

/** A row that was sent to be added. Its answer may have been lost, or may name no id. */
export interface SentRow extends Pick<QuestionRow, 'fields'> {
  /** of the question that a choice belongs to */
  questionId?: RowId;
  /** ids that its list held before */
  known: RowId[];
  id?: RowId;
}

const withId = (rows: QuestionRow[], id: RowId) => rows.find((row) => sameId(row.id, id));

const sentBy = new WeakMap<Once, Map<string, SentRow>>();

/** What a form has sent to be added, by the ids that it has for it itself. */
export function rowsSentBy({ once }: Pick<OpenRecord, 'once'>): Map<string, SentRow> {
  const sent = sentBy.get(once) ?? new Map<string, SentRow>();
  sentBy.set(once, sent);
  return sent;
}

/** The ids that the service has given what was sent to be added, as far as it has arrived. */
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

/** Puts the service's ids in the place of the form's own, wherever the form keeps them. */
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
