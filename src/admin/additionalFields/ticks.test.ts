/*
 * Sends ticks through the functions that toggle them and compares the deletions that result, each
 * written as its type and id.
 */
import { expect, test } from 'vitest';
import type { FieldCategory } from './additionalFields';
import { deletionsOf, tickAll, tickCategory, tickField } from './ticks';

/**
 * The cast allows a category with nothing but ids, which is all that the tested functions read.
 */
const category = (attributeGroupId: number, fields: number[]) =>
  ({
    attributeGroupId,
    items: fields.map((attributeId) => ({ attribute: { attributeId } })),
  }) as FieldCategory;
const ROAD = category(1, [11, 12]);
const LIFE = category(2, [21]);

test.each([
  ['a category stands for its fields', tickCategory([], ROAD), ['attributeGroup 1']],
  ['without one of them only the others go', tickField(tickCategory([], ROAD), ROAD, 11), ['attribute 12']],
  ['a field of each', tickField(tickField([], ROAD, 12), LIFE, 21), ['attribute 12', 'attribute 21']],
  ['everything', tickAll([], [ROAD, LIFE]), ['attributeGroup 1', 'attributeGroup 2']],
  ['everything and back', tickAll(tickAll([], [ROAD, LIFE]), [ROAD, LIFE]), []],
  ['a category and back', tickCategory(tickCategory([], ROAD), ROAD), []],
])('deleting ticked categories and fields: %s', (_, ticked, gone) => {
  // Both categories are passed in each case, so deletions come out in their order and not in the
  // order of ticking.
  const deletions = deletionsOf(ticked, [ROAD, LIFE]);
  expect(deletions.map(({ attribute_type, attribute_id }) => `${attribute_type} ${attribute_id}`)).toEqual(
    gone,
  );
});
