import { isPlainObject, mapValues } from 'es-toolkit';
import type { StoreState } from '~/core/store/store';
import { selectLabels } from '~/core/translation/translate';

const SHARED = 'vyx.admin.ActivityForm.';

/** Shared texts whose translation keys have another name at their end for some types of activity. */
const OTHER_NAMES: Record<string, string> = { AlternativeOrder: 'Order', HintHelp: 'PlaceholderHint' };

/**
 * Replaces shared texts by a type's own. A company may reword a text for one type, under a key with that
 * type's scope.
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
