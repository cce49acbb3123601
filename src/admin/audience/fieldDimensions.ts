import { type LanguageText, textInPortuguese } from '../kit/languageTexts';
import type { FieldSelection, FieldValue, Id } from './criteria';
import { dimensionOfKey } from './dimensions';

/** A company's own field, as the service lists it. */
export interface FieldRow {
  attribute_id: number;
  name: string;
  languages: LanguageText[];
  /** whether the field is active */
  status: boolean;
  attribute_type: { name: string };
  values?: { attribute_value_id: number; value: string }[];
}

export type FieldKind = 'OPTIONS' | keyof typeof conditions;

/** A company's own field by which people can be filtered. */
export interface FieldDimension {
  attributeId: number;
  name: string;
  label: string;
  kind: FieldKind;
  options: { id: number; name: string }[];
}

const ORDERED = {
  equal_to: 'vyx.all.select.equalTo',
  in_between: 'vyx.all.select.between',
  greater_than: 'vyx.all.select.greaterThan',
  greater_than_or_equal_to: 'vyx.all.select.greaterThanOrEqualTo',
  less_than: 'vyx.all.select.lessThan',
  less_than_or_equal_to: 'vyx.all.select.lessThanOrEqualTo',
};

/** The comparisons for each kind of field, with the translation keys of their names. */
export const conditions = {
  TEXT: {
    equal_to: 'vyx.all.select.equalTo',
    contains: 'vyx.all.select.contains',
    starts_with: 'vyx.all.select.startsWith',
    ends_with: 'vyx.all.select.endsWith',
    is_empty: 'vyx.all.select.isEmpty',
  },
  INTEGER: ORDERED,
  DATE: ORDERED,
} satisfies Record<string, Record<string, string>>;

const KINDS: Record<string, FieldKind> = {
  SELECT: 'OPTIONS',
  MULTIPLE: 'OPTIONS',
  TEXT: 'TEXT',
  INTEGER: 'INTEGER',
  DATE: 'DATE',
};

/**
 * Active fields that can be compared. Fields named like a dimension, such as "track", are left out, because
 * filters would confuse the two.
 */
export const fieldsOffered = (rows: FieldRow[]): FieldDimension[] =>
  rows.flatMap(({ attribute_id, name, status, languages, attribute_type, values = [] }) => {
    const kind = KINDS[attribute_type.name];
    if (!kind || !status || dimensionOfKey(name)) return [];
    const options = values.map(({ attribute_value_id: id, value }) => ({ id, name: value }));
    options.sort((one, other) => one.name.localeCompare(other.name));
    return { attributeId: attribute_id, name, label: textInPortuguese(languages) || name, kind, options };
  });

/** The service's value for an empty field. */
const EMPTY = 'is_empty_field_value';

export const conditionBy = (attribute_id: number, operator: string): FieldValue => ({
  attribute_id,
  entity_id: 0,
  start_value: operator === 'is_empty' ? EMPTY : '',
  ...(operator === 'in_between' && { end_value: '' }),
  target_audience_criteria_type_id: operator,
});

/** Whether a condition is complete: comparisons need a value, ranges two. */
export const isComplete = (selection: Id[] | FieldSelection) =>
  Array.isArray(selection) ||
  selection.values.every(
    ({ start_value, end_value, target_audience_criteria_type_id: operator }) =>
      start_value?.trim() !== '' && (operator !== 'in_between' || end_value?.trim() !== ''),
  );
