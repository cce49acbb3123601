import { cloneDeep } from 'es-toolkit';
import { type FieldValues, get, set } from 'react-hook-form';
import type { AnyElement, AnyList } from './elements';
import { fieldKinds } from './fieldKinds';

/**
 * The start values of a new record. An untouched switch is sent as `false`, as shown, whatever the service's
 * default. Other fields without a value are left to the service.
 */
export function valuesOfNew<Values extends FieldValues>(elements: AnyElement[], start: Values): Values {
  const values = cloneDeep(start);
  for (const element of elements) {
    const isSwitch = 'type' in element && fieldKinds[element.type].rules.blank === false;
    if (isSwitch && get(values, element.name) === undefined) set(values, element.name, false);
  }
  return values;
}

/** Empty values for the fields that a record lacks; a list gets its smallest number of records. */
export function blanksOf(elements: AnyElement[], record: object = {}): FieldValues {
  const missing = elements.flatMap((element): [string, unknown][] => {
    if (!('name' in element) || get(record, element.name) !== undefined) return [];
    if ('type' in element) return [[element.name, fieldKinds[element.type].rules.blank ?? null]];
    const records: FieldValues[] = [];
    while (records.length < (element.min ?? 0)) records.push(newRecord(element, records));
    return [[element.name, records]];
  });
  return Object.fromEntries(missing);
}

/** A record to add to a list with the records `before`. */
export const newRecord = ({ fieldArray, start }: AnyList, before: FieldValues[]): FieldValues => ({
  ...blanksOf(fieldArray),
  ...(typeof start === 'function' ? start(before as never[]) : start),
});
