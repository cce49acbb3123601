import { nameIn } from '~/core/user/attributes';
import type { Deletion, FieldCategory } from './additionalFields';

/** Keys of the ticked rows, such as `category-1` and `field-11`. */
export type Ticked = string[];

export const categoryKey = ({ attributeGroupId }: FieldCategory) => `category-${attributeGroupId}`;
export const fieldKey = (attributeId: number) => `field-${attributeId}`;

const keysOf = (category: FieldCategory) => [
  categoryKey(category),
  ...category.items.map(({ attribute }) => fieldKey(attribute.attributeId)),
];

const without = (ticked: Ticked, keys: string[]) => ticked.filter((key) => !keys.includes(key));

export const isAllTicked = (ticked: Ticked, categories: FieldCategory[]) =>
  categories.length > 0 && categories.flatMap(keysOf).every((key) => ticked.includes(key));

export const tickAll = (ticked: Ticked, categories: FieldCategory[]): Ticked =>
  isAllTicked(ticked, categories) ? [] : categories.flatMap(keysOf);

/** Ticks or clears a category with all its fields. */
export function tickCategory(ticked: Ticked, category: FieldCategory): Ticked {
  const others = without(ticked, keysOf(category));
  return ticked.includes(categoryKey(category)) ? others : [...others, ...keysOf(category)];
}

/** Ticks or clears a field. A category with a cleared field is no longer ticked itself. */
export function tickField(ticked: Ticked, category: FieldCategory, attributeId: number): Ticked {
  const key = fieldKey(attributeId);
  return ticked.includes(key) ? without(ticked, [key, categoryKey(category)]) : [...ticked, key];
}

/** The name of the first ticked row. */
export function firstName([first]: Ticked, categories: FieldCategory[], language: string) {
  for (const category of categories) {
    if (categoryKey(category) === first) return nameIn(category, language);
    const item = category.items.find(({ attribute }) => fieldKey(attribute.attributeId) === first);
    if (item) return nameIn(item.attribute, language);
  }
}

/** The deletions for the ticked rows. Deleting a category includes its fields. */
export const deletionsOf = (ticked: Ticked, categories: FieldCategory[]): Deletion[] =>
  categories.flatMap((category): Deletion[] =>
    ticked.includes(categoryKey(category))
      ? [{ attribute_id: category.attributeGroupId, attribute_type: 'attributeGroup' }]
      : category.items
          .filter(({ attribute }) => ticked.includes(fieldKey(attribute.attributeId)))
          .map(({ attribute }) => ({ attribute_id: attribute.attributeId, attribute_type: 'attribute' })),
  );
