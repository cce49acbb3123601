import get from 'es-toolkit/compat/get';
import { shorten } from '~/core/texts';
import type { Translate } from '~/core/translation/translate';
import type { AnyElement } from '../form/elements';
import { isSame } from '../form/isSame';
import { textOf } from '../texts';

interface ShownField {
  label?: string;
  type?: string;
  options?: { value: unknown; label: string }[];
}

/** What an element calls the fields that it changes. */
function namesIn(element: AnyElement): Record<string, string> {
  if ('component' in element) return element.names ?? {};
  if (!('name' in element)) return {};
  // A list without a caption is called as what stands in it.
  const { label } = (
    'fieldArray' in element && !element.label ? element.fieldArray[0] : element
  ) as ShownField;
  return label ? { [element.name]: label } : {};
}

/** Kinds that show their value as it is. */
const TEXTS = ['InputText', 'InputNumber', 'InputMask', 'TextArea'];
const LONGEST = 60;

/** What people read in a field, as far as a few words can say it. */
function wordsOf(element: AnyElement, value: unknown, t: Translate): string {
  const { type = '', options = [] } = element as ShownField;
  if (TEXTS.includes(type) && typeof value !== 'object') return shorten(String(value ?? ''), LONGEST);
  return textOf(t, options.find((option) => isSame(option.value, value))?.label ?? '');
}

const firstOf = (path: string) => path.split('.')[0];

/** The disputed ones for which a field of the form stands: itself, or a part that has no field of its own. */
function standsFor(name: string, disputed: string[], named: string[]) {
  return disputed.some((path) => path === name || (firstOf(path) === firstOf(name) && !named.includes(path)));
}

/**
 * Fields by the names that the form gives them, in its order, each with what is stored in it; people can't have changed
 * what has no name.
 */
export function namesOfFields(
  elements: AnyElement[],
  fields: string[],
  stored: Record<string, unknown>,
  t: Translate,
): string[] {
  const named = elements.flatMap((element) => Object.keys(namesIn(element)));
  const found = elements.flatMap((element) =>
    Object.entries(namesIn(element)).flatMap(([field, label]) => {
      if (!standsFor(field, fields, named)) return [];
      const words = wordsOf(element, get(stored, field), t);
      return textOf(t, label) + (words && ` (“${words}”)`);
    }),
  );
  return [...new Set(found)];
}
