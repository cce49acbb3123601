import { isPlainObject } from 'es-toolkit';
import { type FieldValues, get, type Path, type PathValue, type UseFormReturn } from 'react-hook-form';
import { isSame } from './isSame';

type Fields = Record<string, unknown>;

/**
 * The keys of an object or list whose parts can be written one by one. Undefined if the whole value must be
 * replaced, such as a list of another length.
 */
function partsOf(value: unknown, shown: unknown): string[] | undefined {
  const isList = Array.isArray(value) && Array.isArray(shown) && value.length === shown.length;
  if (!isList && !(isPlainObject(value) && isPlainObject(shown))) return;
  return Object.keys({ ...(shown as Fields), ...(value as Fields) });
}

/**
 * Writes only the parts of a value that differ: replacing a whole list would take the focus from the field
 * being typed in.
 */
export function writeInto<Values extends FieldValues>(
  form: UseFormReturn<Values>,
  name: Path<Values>,
  value: unknown,
) {
  const shown: unknown = form.getValues(name);
  if (isSame(value, shown)) return;
  const { _fields, _names } = form.control;
  // A field with a control of its own, such as a multiple select, gets its value as a whole.
  const isControl = get(_fields, `${name}._f`) !== undefined && !_names.array.has(name);
  const parts = isControl ? undefined : partsOf(value, shown);
  if (!parts) return form.setValue(name, value as PathValue<Values, Path<Values>>);
  for (const part of parts) writeInto(form, `${name}.${part}` as Path<Values>, (value as Fields)[part]);
}
