import { isPlainObject, mapValues } from 'es-toolkit';
import type { StoreState } from '~/core/store/store';
import { selectLabels } from '~/core/translation/translate';

const SHARED = 'vyx.admin.ActivityForm.';

/** Shared texts that have another name in the scopes of some types. */
const OTHER_NAMES: Record<string, string> = { AlternativeOrder: 'Order', HintHelp: 'PlaceholderHint' };

/**
 * Rows of data in the words of one type of activity. All types share their texts, but a company may word one anew for a
 * single type: such a text has the type's own scope in its key.
 */
export function inWordsOf<Rows>(scope: string, rows: Rows, state: StoreState): Rows {
  const own = selectLabels(state);
  function reword(value: unknown): unknown {
    if (typeof value === 'string' && value.startsWith(SHARED)) {
      const name = value.slice(SHARED.length);
      const keys = [name, OTHER_NAMES[name]].map((one) => `${scope}.${one}`);
      return keys.find((key) => own[key]?.text) ?? value;
    }
    if (Array.isArray(value)) return value.map(reword);
    return isPlainObject(value) ? mapValues(value, reword) : value;
  }
  return reword(rows) as Rows;
}
