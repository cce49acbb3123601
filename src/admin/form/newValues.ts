import { cloneDeep } from 'es-toolkit';
import { type FieldValues, get, set } from 'react-hook-form';
import type { AnyElement, AnyList } from './elements';
import { fieldKinds } from './fieldKinds';

/**
 * The start values of a new record. An untouched switch shows "off", so it is sent as off, whatever the service's own
 * start value is. Other fields without a value are left to the service.
 */
export function valuesOfNew<Values extends FieldValues>(elements: AnyElement[], start: Values): Values {
  const values = cloneDeep(start);
  for (const element of elements) {
    const isSwitch = 'type' in element && fieldKinds[element.type].rules.blank === false;
    if (isSwitch && get(values, element.name) === undefined) set(values, element.name, false);
  }
  return values;
}

/** What a record lacks of its fields, each empty; a list has as many records as it needs. */
export function blanksOf(elements: AnyElement[], record: object = {}): FieldValues {
  const missing = elements.flatMap((element): [string, unknown][] => {
    if (!('name' in element) || get(record, element.name) !== undefined) return [];
    if ('type' in element) return [[element.name, fieldKinds[element.type].rules.blank ?? null]];
    return [
      [element.name, Array.from({ length: element.min ?? 0 }, (_, count) => newRecord(element, count))],
    ];
  });
  return Object.fromEntries(missing);
}

/** What is added to a list that has so many records already. */
export const newRecord = ({ fieldArray, start }: AnyList, count: number): FieldValues => ({
  ...blanksOf(fieldArray),
  ...(typeof start === 'function' ? start(count) : start),
});
