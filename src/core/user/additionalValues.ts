import { isEqual } from 'es-toolkit';
import { dateFault } from '../time/dateFault';
import type {
  AdditionalField,
  AdditionalFieldGroup,
  AdditionalFieldItem,
  AttributeOption,
  UserAttributeValue,
} from './attributes';

const WHOLE_NUMBER = 2;
const NUMBER = 3;
export const ONE_CHOICE = 6;
export const SEVERAL_CHOICES = 7;
const TICKED = 'OK';

/** Properties in which the service stores numbers, dates and times besides the text, by field type. */
const TYPED_PLACES: Record<number, keyof UserAttributeValue> = {
  2: 'integer',
  3: 'decimal',
  4: 'date',
  5: 'time',
};

/** Guid of the field whose options depend on the person's group. The same in every company. */
const FIELD_OF_GROUPS = '7be9aee0-7d71-4b77-a129-705f908e7e3e';

/** A field with the value that was entered. */
export interface EnteredField {
  item: AdditionalFieldItem;
  /** options that are available with the current values of other fields */
  options: AttributeOption[];
  /** empty if nothing was entered */
  value: string;
  /** ids of the selected options */
  ticked: number[];
  /** true if a required value is missing, or a number or a date is invalid */
  isMissing: boolean;
}

const sameGuid = (one: string | null, other: string | null) =>
  one !== null && one.toLowerCase() === other?.toLowerCase();

export const isNumberField = (type: number) => type === WHOLE_NUMBER || type === NUMBER;

/** Number inputs give "NaN" for invalid text, and accept exponents such as "2e5". */
const isNoNumber = (type: number, value: string) =>
  (isNumberField(type) && /^NaN$|\de/i.test(value)) ||
  (type === WHOLE_NUMBER && Math.abs(Number(value) % 1) > 0);

/** The fields to fill in. Options may depend on other fields and on the person's group. */
export function enteredFields(
  groups: AdditionalFieldGroup[],
  values: UserAttributeValue[],
  groupId?: string | number,
): EnteredField[] {
  const items = groups.flatMap((group) => group.items).filter(({ attribute }) => attribute);
  const entered = (item: AdditionalFieldItem) => {
    const { attributeId, attributeType } = item.attribute;
    const record = values.find((value) => value.attribute_id === attributeId);
    if (!record) return String(item.attributeValueDefaultId ?? '');
    // Imported numbers, dates and times are missing in `value`, so their own property is read first.
    const typed = record[TYPED_PLACES[attributeType.attributeTypeId] ?? 'value'];
    return String((record.attribute_value_id || (typed ?? record.value)) ?? '');
  };
  const filterOf = ({ guid, parentAttributeFilter }: AdditionalField) => {
    if (sameGuid(guid, FIELD_OF_GROUPS)) return String(groupId ?? '');
    const parent = items.find(({ attribute }) => sameGuid(parentAttributeFilter, attribute.guid));
    return parent && entered(parent);
  };

  return items.flatMap((item) => {
    const { attributeId, attributeType, values: all } = item.attribute;
    const filter = filterOf(item.attribute);
    const isHeld = (id: number) => values.some((value) => Number(value.attribute_value_id) === id);
    const options = all.filter(
      ({ attributeValueId, status, groupFilter }) =>
        // An option that is no longer in use stays available if it was chosen.
        (status !== false || isHeld(attributeValueId)) && (!groupFilter || String(groupFilter) === filter),
    );
    const type = attributeType.attributeTypeId;
    if (type === ONE_CHOICE && !options.length) return [];

    const isOffered = (id: unknown) =>
      options.some((option) => String(option.attributeValueId) === String(id));
    const found = entered(item);
    const value = type === ONE_CHOICE && !isOffered(found) ? '' : found;
    const ticked = values
      .filter((record) => record.attribute_id === attributeId && record.value === TICKED)
      .map((record) => Number(record.attribute_value_id))
      .filter(isOffered);
    const isEmpty = type === SEVERAL_CHOICES ? !ticked.length : !value.trim();
    const isWrong = isNoNumber(type, value) || dateFault(value) !== undefined;
    return [{ item, options, value, ticked, isMissing: (item.required && isEmpty) || isWrong }];
  });
}

/**
 * Label key of the error that keeps people from saving. `missing` is the key for required fields that are
 * empty, and for invalid numbers.
 */
export const faultOfFields = (fields: EnteredField[], missing: string): string | undefined =>
  fields.map(({ value }) => dateFault(value)).find(Boolean) ??
  (fields.some(({ isMissing }) => isMissing) ? missing : undefined);

/**
 * Returns all values after a person has changed one field or, in a field with several choices, ticked or
 * unticked one option.
 */
export function withEntered(
  values: UserAttributeValue[],
  { attributeId, attributeType }: AdditionalField,
  value: string,
  option?: { id: number; isTicked: boolean },
): UserAttributeValue[] {
  const isSame = (record: UserAttributeValue) =>
    record.attribute_id === attributeId && (!option || Number(record.attribute_value_id) === option.id);
  const type = attributeType.attributeTypeId;
  const place = TYPED_PLACES[type];
  const record: UserAttributeValue = {
    // Keeps further fields that the service may have added to the stored value.
    ...values.find(isSame),
    attribute_id: attributeId,
    value: option ? (option.isTicked ? TICKED : '') : value,
    ...(option && { attribute_value_id: option.id }),
    ...(type === ONE_CHOICE && { attribute_value_id: Number(value) }),
    ...(place && { [place]: value || null }),
  };
  return [...values.filter((one) => !isSame(one)), record];
}

/**
 * Applies a person's changes in the form to the newest stored values, in which other fields may have changed
 * meanwhile.
 */
export function withChanges(
  newest: UserAttributeValue[],
  before: UserAttributeValue[],
  entered: UserAttributeValue[],
): UserAttributeValue[] {
  const valuesOf = (id: number, values: UserAttributeValue[]) =>
    values.filter(({ attribute_id }) => attribute_id === id);
  const isChanged = ({ attribute_id: id }: UserAttributeValue) =>
    !isEqual(valuesOf(id, before), valuesOf(id, entered));
  return [...newest.filter((value) => !isChanged(value)), ...entered.filter(isChanged)];
}

export const isFilled = ({ value }: UserAttributeValue) => String(value ?? '').trim() !== '';

/**
 * The values to save, including those of hidden fields. Empty fields that nobody has touched are left out,
 * because the service may hold a value that it did not send.
 */
export function valuesToSend(values: UserAttributeValue[], fields: EnteredField[]): UserAttributeValue[] {
  return fields.reduce((sent, { item: { attribute }, value }) => {
    const isUntouched = !value && !values.some(({ attribute_id }) => attribute_id === attribute.attributeId);
    if (isUntouched || attribute.attributeType.attributeTypeId === SEVERAL_CHOICES) return sent;
    return withEntered(sent, attribute, value);
  }, values);
}
