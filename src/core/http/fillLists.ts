import { LIST_FIELDS } from '~/data/listFields';

/**
 * Replaces null by an empty list in all fields that hold lists. Changes `value` itself, which may be large.
 */
export function fillLists(value: unknown) {
  if (typeof value !== 'object' || value === null) return;
  for (const [name, part] of Object.entries(value)) {
    if (part === null && LIST_FIELDS.has(name)) (value as Record<string, unknown>)[name] = [];
    else fillLists(part);
  }
}
