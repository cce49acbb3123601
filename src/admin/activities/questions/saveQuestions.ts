/*
 * Compares the wanted questions with the stored ones and sends just the differences, one request
 * after another. Each question is written before its options, whose address contains the
 * question's id. Addresses of removed rows are collected on the way and deleted after the last
 * write. New rows are noted in `sent`, which outlives a failed save, so that the next attempt can
 * swap temporary ids for the service's.
 */
import { sameId } from '~/core/legacy';
import { handleRequestError, save, saveRecord } from '~/core/requests/saves';
import type { AppThunk } from '~/core/store/store';
import { NOT_FOUND } from '../../kit/changeStored';
import { isSame } from '../../kit/form/isSame';
import type { QuestionRow, RowId, SentRow } from './questionRows';

const NOTICES = { silent: true, goneKey: NOT_FOUND };

interface Questions {
  /** address of the activity's questions */
  url: string;
  /** prefix of the id fields, as in `form_question_id` and `form_choice_id` */
  kind: 'form' | 'minigame';
  wanted: QuestionRow[];
  stored: QuestionRow[];
  /** new rows that this form has sent already, by their temporary ids */
  sent: Map<string, SentRow>;
}

/**
 * Saves new and changed questions and options one by one, since options need the id of their question.
 * Deletes removed ones last. Stops at the first failure.
 */
export const saveQuestions =
  ({ url, kind, wanted, stored, sent }: Questions): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const find = (rows: QuestionRow[], id: RowId) => rows.find((row) => sameId(row.id, id));

    async function write(
      address: string,
      name: string,
      row: QuestionRow,
      list: QuestionRow[],
      of?: QuestionRow,
    ) {
      const before = find(list, row.id);
      // Compares `fields` alone: a difference in `more` does not cause a request.
      if (before && isSame(before.fields, row.fields)) return row.id;
      const body = { ...row.fields, ...row.more };
      if (before) {
        await dispatch(saveRecord(address, row.id, { ...body, [name]: row.id }, NOTICES));
        return row.id;
      }
      const known = list.map(({ id }) => id);
      const entry: SentRow = { fields: row.fields, questionId: of?.id, known };
      // Noted before the request, so that a row whose response gets lost can still be matched with
      // the stored rows later.
      sent.set(String(row.id), entry);
      const response = await dispatch(
        saveRecord<Record<string, RowId> | undefined>(address, undefined, body, NOTICES),
      );
      entry.id = response?.[name];
      return entry.id;
    }
    const remove = (address: string) =>
      dispatch(save({ url: address, method: 'delete' }, { ...NOTICES, isRemoval: true }));

    const gone: string[] = [];
    for (const question of wanted) {
      const before = find(stored, question.id)?.choices ?? [];
      const choices = question.choices ?? [];
      const id = await write(url, `${kind}_question_id`, question, stored);
      if (!id && choices.length > 0)
        await handleRequestError(new Error('Paramêtros insuficientes'), dispatch);
      const address = `${url}/${id}/choice`;
      const own = { [`${kind}_question_id`]: id };
      for (const choice of choices) {
        // The question's id goes into `more`, so it is sent without making an unchanged option
        // look changed.
        const row = { ...choice, more: { ...choice.more, ...own } };
        await write(address, `${kind}_choice_id`, row, before, question);
      }
      // With stored options 1, 2 and 3 and wanted options 1 and 3, this adds the address ending in
      // `/choice/2`. A new question has no stored options, so it adds nothing.
      gone.push(...before.filter((row) => !find(choices, row.id)).map((row) => `${address}/${row.id}`));
    }
    gone.push(...stored.filter((row) => !find(wanted, row.id)).map((row) => `${url}/${row.id}`));
    for (const address of gone) await remove(address);
  };
