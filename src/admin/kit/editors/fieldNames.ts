import get from 'es-toolkit/compat/get';
import { shorten } from '~/core/texts/texts';
import type { Translate } from '~/core/translation/translate';
import type { AnyElement } from '../form/elements';
import { isSame } from '../form/isSame';
import { textOf } from '../texts';

interface ShownField {
  label?: string;
  type?: string;
  options?: { value: unknown; label: string }[];
}

/** The labels of the fields in an element of the form, by the fields' names. */
function namesIn(element: AnyElement): Record<string, string> {
  if ('component' in element) return element.names ?? {};
  if (!('name' in element)) return {};
  // A list without a label is named after its first field.
  const { label } = (
    'fieldArray' in element && !element.label ? element.fieldArray[0] : element
  ) as ShownField;
  return label ? { [element.name]: label } : {};
}

/** Kinds of field that show their value unchanged. */
const TEXTS = ['InputText', 'InputNumber', 'InputMask', 'TextArea'];
const LONGEST = 60;

/** The value of a field as people read it, shortened; empty if a few words can't describe it. */
function wordsOf(element: AnyElement, value: unknown, t: Translate): string {
  const { type = '', options = [] } = element as ShownField;
  if (TEXTS.includes(type) && typeof value !== 'object') return shorten(String(value ?? ''), LONGEST);
  return textOf(t, options.find((option) => isSame(option.value, value))?.label ?? '');
}

const firstOf = (path: string) => path.split('.')[0];

/**
 * Whether the label of the field `name` describes one of the `disputed` fields, which two administrators have
 * changed. A disputed field without a label is described by the labels of other fields in its object.
 */
function standsFor(name: string, disputed: string[], named: string[]) {
  return disputed.some((path) => path === name || (firstOf(path) === firstOf(name) && !named.includes(path)));
}

/**
 * Describes fields by their labels and stored values, for asking people whose changes to keep. Fields without
 * a label are left out, because people can't change them in this form.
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
