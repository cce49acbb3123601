import { isPlainObject, mapValues } from 'es-toolkit';
import type { StoreState } from '~/core/store/store';
import { selectLabels } from '~/core/translation/translate';

const SHARED = 'vyx.admin.ActivityForm.';

/**
 * Rows of data in the words of one type of activity. All types share their texts, but a company may word one anew for a
 * single type: such a text has the type's own scope in its key.
 */
export function inWordsOf<Rows>(scope: string, rows: Rows, state: StoreState): Rows {
  const own = selectLabels(state);
  function reword(value: unknown): unknown {
    if (typeof value === 'string' && value.startsWith(SHARED)) {
      const key = `${scope}.${value.slice(SHARED.length)}`;
      return own[key]?.text ? key : value;
    }
    if (Array.isArray(value)) return value.map(reword);
    return isPlainObject(value) ? mapValues(value, reword) : value;
  }
  return reword(rows) as Rows;
}
