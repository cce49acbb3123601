/*
 * Follows values through the form for additional fields: `withEntered` records a change,
 * `enteredFields` works out what the form shows, and `valuesToSend` turns that back into records
 * to save. The fields are built by hand, with only the properties these functions read.
 */
import { expect, it } from 'vitest';
import { enteredFields, valuesToSend, withEntered } from './additionalValues';
import { type AdditionalFieldGroup, fieldsInUse } from './attributes';

const option = (attributeValueId: number, groupFilter: number | null = null) => ({
  attributeValueId,
  value: `Option ${attributeValueId}`,
  groupFilter,
});
/**
 * One id serves as item id, attribute id and position, and gives the guid `guid-<id>`. `more`
 * replaces defaults of the attribute, not of the item.
 */
const item = (id: number, type: number, more: object = {}, required = true) => ({
  attributeGroupItemId: id,
  order: id,
  status: true,
  required,
  length: null,
  attributeValueDefaultId: null,
  attribute: {
    attributeId: id,
    guid: `guid-${id}`,
    name: `Field ${id}`,
    attributeType: { attributeTypeId: type, name: '' },
    values: [],
    parentAttributeFilter: null,
    ...more,
  },
});
const STATE = item(1, 6, { values: [option(11), option(12)] });
/**
 * `GUID-1` finds the guid `guid-1` of STATE because case is ignored. Option 21 needs state 11,
 * option 22 needs state 12.
 */
const CITY = item(2, 6, { values: [option(21, 11), option(22, 12)], parentAttributeFilter: 'GUID-1' });
const SHIFTS = item(3, 7, { values: [option(31), option(32)] });
const groups = [
  { attributeGroupId: 1, status: true, guid: 'g', name: 'About you', items: [STATE, CITY, SHIFTS] },
] as AdditionalFieldGroup[];

it('a field that depends on another one offers matching options, and drops a choice that no longer matches', () => {
  let values = withEntered([], STATE.attribute, '11');
  // Without a state, neither city matches, and a one-choice field without options is left out.
  expect(enteredFields(groups, [])).toHaveLength(2);
  values = withEntered(values, CITY.attribute, '21');
  expect(enteredFields(groups, values)[1]).toMatchObject({ value: '21', isMissing: false });

  values = withEntered(values, STATE.attribute, '12');
  const fields = enteredFields(groups, values);
  expect(fields[1]).toMatchObject({ value: '', isMissing: true, options: [{ attributeValueId: 22 }] });
  // The record of city 21 still exists, so the field counts as touched and is sent emptied;
  // `Number('')` gives the 0.
  expect(valuesToSend(values, fields)).toContainEqual({
    attribute_id: 2,
    value: '',
    attribute_value_id: 0,
  });
});

it('a chosen option stays after it was switched off, and a cleared date is stored as none', () => {
  const old = item(4, 6, { values: [{ ...option(41), status: false }, option(42)] });
  const DATE = item(5, 4);
  const fields = [{ ...groups[0]!, items: [old, DATE] as AdditionalFieldGroup['items'] }];
  const held = [
    { attribute_id: 4, attribute_value_id: 41, value: '41' },
    { attribute_id: 5, value: '2026-01-05', date: '2026-01-05' },
  ];
  expect(enteredFields(fields, held)[0]).toMatchObject({ value: '41', options: [{}, {}] });
  expect(enteredFields(fields, [])[0]).toMatchObject({ options: [{ attributeValueId: 42 }] });
  const cleared = withEntered(held, DATE.attribute, '');
  // Each field's record is moved to the end in turn, so the date stays second.
  expect(valuesToSend(cleared, enteredFields(fields, cleared))[1]).toMatchObject({ value: '', date: null });
});

it('a required field with several options needs only one of them', () => {
  let values = withEntered([], SHIFTS.attribute, '', { id: 31, isTicked: true });
  values = withEntered(values, SHIFTS.attribute, '', { id: 32, isTicked: true });
  // Unticking keeps a record for option 31 with an empty value, which no longer counts as ticked.
  values = withEntered(values, SHIFTS.attribute, '', { id: 31, isTicked: false });
  const shifts = enteredFields(groups, values).at(-1);
  expect(shifts).toMatchObject({ ticked: [32], isMissing: false });
});

it('fieldsInUse leaves out inactive fields and sorts the others by the company’s order', () => {
  const [group] = groups as [AdditionalFieldGroup];
  const items = [
    { ...STATE, order: 3 },
    { ...CITY, order: 2, status: false },
    { ...SHIFTS, order: 1 },
  ];
  const [shown] = fieldsInUse([{ ...group, items }] as AdditionalFieldGroup[]);
  expect(shown?.items.map(({ order }) => order)).toEqual([1, 3]);
});
