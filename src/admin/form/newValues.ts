import { cloneDeep } from 'es-toolkit';
import { type FieldValues, get, set } from 'react-hook-form';
import type { AnyElement } from './elements';
import { fieldKinds } from './fieldKinds';

/**
 * What a new record begins with. A switch that nobody has touched shows off, so it is off, whatever the service would
 * make of a record that doesn't say so. Everything else that has no value is the service's to say.
 */
export function valuesOfNew<Values extends FieldValues>(elements: AnyElement[], start: Values): Values {
  const values = cloneDeep(start);
  for (const element of elements) {
    const isSwitch = 'type' in element && fieldKinds[element.type].rules.blank === false;
    if (isSwitch && get(values, element.name) === undefined) set(values, element.name, false);
  }
  return values;
}

/** What a record lacks of its fields, each empty. */
export function blanksOf(elements: AnyElement[], record: object = {}): FieldValues {
  const missing = elements.flatMap((element): [string, unknown][] => {
    if (!('name' in element) || get(record, element.name) !== undefined) return [];
    const blank = 'type' in element ? (fieldKinds[element.type].rules.blank ?? null) : [];
    return [[element.name, blank]];
  });
  return Object.fromEntries(missing);
}
