import { isPlainObject, mapValues } from 'es-toolkit';
import type { StoreState } from '~/core/store/store';
import { selectLabels } from '~/core/translation/translate';

const SHARED = 'vyx.admin.ActivityForm.';

/**
 * Endings of translation keys. Some activity types have their own text for `AlternativeOrder`, for example,
 * under a key that ends in `Order`.
 */
const OTHER_NAMES: Record<string, string> = { AlternativeOrder: 'Order', HintHelp: 'PlaceholderHint' };

/**
 * Uses the texts of one type of activity in place of those that all types share. `scope` is the part of the
 * translation key that names the type.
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
