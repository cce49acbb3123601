/*
 * Reads, saves and deactivates additional fields and their categories. A field exists only in the
 * `items` of a category in `instance.attribute_groups`, so `itemsOf` joins these lists when a
 * field is wanted whatever its category. Both save requests create or change, depending on whether
 * the client's `guid` is already known, while reading and deactivating go by id.
 */
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { type AttributeGroup, type AttributeItem, attributeTypeOf } from '../world/attributes';
import { nextId } from '../world/world';

/**
 * `attribute_group_code` is stored as the category's `name`, and `status` as a boolean.
 */
interface CategoryForm {
  guid: string;
  attribute_group_code: string;
  order: number;
  status: 0 | 1;
  languages: AttributeGroup['languages'];
}

/**
 * `attribute_type` takes effect only when a field is created; saving a known field leaves its type
 * alone.
 */
interface FieldForm {
  guid: string;
  attribute_code: string;
  attribute_group_id: number;
  attribute_type: number;
  status: boolean;
  mandatory: boolean;
  order: number;
  languages: AttributeGroup['languages'];
}

/**
 * `attribute_type` decides what `attribute_id` refers to: a category's id for 'attributeGroup',
 * otherwise a field's id.
 */
interface Deletion {
  attribute_id: number | string;
  attribute_type: 'attributeGroup' | 'attribute';
}

/**
 * Turns both ids into text, because forms send numbers and paths give strings.
 */
const categoryNamed = ({ instance }: Call, id: string | number) => {
  const found = instance.attribute_groups.find((one) => String(one.attribute_group_id) === String(id));
  if (!found) throw nothingFound();
  return found;
};

const itemsOf = ({ instance }: Call) => instance.attribute_groups.flatMap(({ items }) => items);

/** Changes the category of additional fields whose `guid` the request contains, or creates a new category. */
function saveCategory(call: Call) {
  const { guid, attribute_group_code: name, order, status, languages } = call.body<CategoryForm>();
  const groups = call.instance.attribute_groups;
  // Skips the category with the same `guid`, so it can be saved again under its own name.
  if (groups.some((one) => one.name === name && one.guid !== guid)) {
    throw refuse(400, 'O nome de categoria adicional já está em uso');
  }
  const own = { name, order: Number(order), status: Boolean(status), languages };
  const known = groups.find((one) => one.guid === guid);
  // Assigning only `own` keeps the known category's id and its fields.
  if (known) return Object.assign(known, own);
  const attribute_group_id = nextId(call.world);
  groups.push({ attribute_group_id, guid, ...own, items: [] });
  return new Created({ attribute_group_id });
}

/**
 * Builds a field that isn't in any category yet. The item and its attribute share one id. The
 * empty name and languages, the order and the status are starting values that `saveField`
 * overwrites at once.
 */
function newItem(call: Call, { guid, attribute_type }: FieldForm): AttributeItem {
  const id = nextId(call.world);
  return {
    attribute_group_item_id: id,
    order: 1,
    status: true,
    required: false,
    length: null,
    attribute_value_default_id: null,
    attribute: {
      attribute_id: id,
      guid,
      name: '',
      status: true,
      languages: [],
      attribute_type: attributeTypeOf(attribute_type),
      values: [],
      parent_attribute_filter: null,
    },
  };
}

function saveField(call: Call) {
  const form = call.body<FieldForm>();
  const items = itemsOf(call);
  const isOwn = ({ attribute }: AttributeItem) => attribute.guid === form.guid;
  // The code must be unique across all categories, not just within the chosen one.
  if (items.some((item) => !isOwn(item) && item.attribute.name === form.attribute_code)) {
    throw refuse(400, 'O código externo do campo adicional já está em uso');
  }
  // Finding the category before anything is written means that an unknown category leaves the
  // field unchanged.
  const category = categoryNamed(call, form.attribute_group_id);
  const item = items.find(isOwn) ?? newItem(call, form);
  Object.assign(item, { order: form.order, required: form.mandatory, status: form.status });
  Object.assign(item.attribute, {
    name: form.attribute_code,
    status: form.status,
    languages: form.languages,
  });
  // Covers new and moved fields. When a field moves from category 3 to category 5, the loop takes
  // it out of 3 before it is added to 5; otherwise `itemsOf` would return it twice. For a new
  // field the loop removes nothing.
  if (!category.items.includes(item)) {
    for (const one of call.instance.attribute_groups) one.items = one.items.filter((other) => other !== item);
    category.items.push(item);
  }
  return new Created({ attribute_id: item.attribute.attribute_id });
}

/**
 * Deactivates fields or whole categories. People keep their values, which show again if the field is
 * reactivated.
 */
function switchOff(call: Call) {
  for (const { attribute_id: id, attribute_type: kind } of call.body<Deletion[]>()) {
    const category = kind === 'attributeGroup' ? categoryNamed(call, id) : undefined;
    if (category) category.status = false;
    // A category brings all its fields. An empty category gives an empty list, which `??` keeps,
    // so its id is never looked up among the fields.
    const items =
      category?.items ??
      itemsOf(call).filter(({ attribute }) => String(attribute.attribute_id) === String(id));
    // The status is stored on both the item and its attribute, so both change together, as in
    // `saveField`.
    for (const item of items) {
      item.status = false;
      item.attribute.status = false;
    }
  }
}

export const additionalFields: Family = {
  administrators: {
    'GET /api/:customerId/attributes': (call) => listOf(itemsOf(call).map(({ attribute }) => attribute)),
  },
  editors: {
    'attributesGroups/all': {
      'GET /api/:customerId/attributeGroups/:categoryId': (call) => ({
        result: categoryNamed(call, call.param('categoryId')),
      }),
      'POST /api/:customerId/attributeGroups/create': saveCategory,
      'DELETE /api/:customerId/attributeGroups/delete': switchOff,

      'GET /api/:customerId/attributes/:fieldId': (call) => {
        const found = itemsOf(call).find(
          ({ attribute }) => String(attribute.attribute_id) === call.param('fieldId'),
        );
        if (!found) throw nothingFound();
        return { result: found.attribute };
      },
      'POST /api/:customerId/attributes/create': saveField,
    },
  },
};
