import type { Translate } from '~/core/translation/translate';
import type { AnyElement } from '../form/elements';
import { textOf } from '../texts';

/** What an element calls the fields that it changes. */
function namesIn(element: AnyElement): Record<string, string> {
  if ('component' in element) return element.names ?? {};
  if (!('name' in element)) return {};
  const { label } = element as { label?: string };
  // A field of a record within the record stands for all of that.
  return label ? { [element.name.split('.')[0] ?? '']: label } : {};
}

/** Fields by the names that the form gives them, in its order; people can't have changed what has none. */
export const namesOfFields = (elements: AnyElement[], fields: string[], t: Translate): string[] => {
  const named = elements.flatMap((element) => Object.entries(namesIn(element)));
  const found = named.flatMap(([field, label]) => (fields.includes(field) ? textOf(t, label) : []));
  return [...new Set(found)];
};
