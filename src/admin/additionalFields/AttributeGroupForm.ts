/*
 * Builds the form in which administrators add or change a category of the company's own fields.
 * The code of a category can't be entered: `check` and `store` both derive it from the names.
 * Switching off an active category takes an extra path, in which `question` may ask for
 * confirmation, `store` still sends the category as active, and `also` deactivates it.
 * `wasActive`, which `read` sets, tells that case from a category that was inactive all along.
 */
import { selectResults } from '~/core/store/entities';
import { recordEditor } from '../kit/editors/recordEditor';
import { deleteFields, loadFieldCategories, type StoredCategory } from './additionalFields';
import { codeOf, type Names, NO_NAMES, namesOf, textsOf } from './names';
import { namesField } from './namesField';
import { createOrChange } from './saveRecord';

interface CategoryValues extends Pick<StoredCategory, 'guid' | 'order' | 'status'> {
  /** missing for a new category */
  attribute_group_id?: number;
  names: Names;
  /** whether the category was active when the form was opened */
  wasActive?: boolean;
}

const PATH = 'attributeGroups';

/**
 * A new category has no `wasActive`, so it never counts as switched off, even if it is saved as
 * inactive.
 */
const isSwitchedOff = ({ status, wasActive }: Pick<CategoryValues, 'status' | 'wasActive'>) =>
  wasActive === true && !status;

/** The editor for a category of the company's own fields. */
export default recordEditor({
  form: 'editorAttributeGroupForm',
  block: 'AttributeGroupForm',
  entity: 'attributeGroup__inEditor',
  param: 'attributeGroupId',
  needs: [{ entity: 'attributesGroups', load: (customerId) => loadFieldCategories(customerId, 'all') }],
  path: PATH,
  id: 'attribute_group_id',
  read: ({ attribute_group_id, guid, order, status, languages }): CategoryValues => ({
    attribute_group_id,
    guid,
    order,
    status,
    names: namesOf(languages),
    wasActive: status,
  }),
  // The list is loaded with inactive categories, and they count here too: with one category
  // stored, the new one starts with order 2.
  start: (_, state) => ({
    guid: crypto.randomUUID(),
    order: selectResults(state, 'attributesGroups').length + 1,
    status: true,
    names: NO_NAMES,
  }),
  elements: [
    {
      names: { names: 'vyx.admin.AttributeGroupForm.Name' },
      component: namesField({
        language: 'vyx.admin.AttributeGroupForm.Language',
        help: 'vyx.admin.AttributeGroupForm.LanguageHelp',
        languages: [
          'vyx.admin.AttributeGroupForm.Portuguese',
          'vyx.admin.AttributeGroupForm.English',
          'vyx.admin.AttributeGroupForm.Spanish',
        ],
        name: 'vyx.admin.AttributeGroupForm.Name',
        missing: 'vyx.admin.AttributeGroupForm.PortugeseIsMandatory',
      }),
    },
    {
      type: 'InputNumber',
      name: 'order',
      label: 'vyx.admin.AttributeGroupForm.Order',
      min: 0,
      isWhole: true,
      required: true,
      gridSize: 50,
    },
    { type: 'Checkbox', name: 'status', label: 'vyx.admin.AttributeGroupForm.Active' },
  ],
  // Compares codes, not the names as typed, so two names that give the same code count as the
  // same. The category itself is left out, so that it can be saved without a new name.
  check: ({ attribute_group_id: id, names }, { state }) =>
    selectResults(state, 'attributesGroups').some(
      ({ attributeGroupId, name }) => attributeGroupId !== id && name === codeOf(names),
    )
      ? 'vyx.admin.AttributeGroupForm.CategoryNameInUse'
      : undefined,
  // Deactivating a category deactivates its fields, and each has to be activated again by hand.
  question: (values, { state }) =>
    isSwitchedOff(values) &&
    selectResults(state, 'attributesGroups').some(
      ({ attributeGroupId, items }) =>
        attributeGroupId === values.attribute_group_id && items.some(({ status }) => status),
    )
      ? 'vyx.admin.TreeviewHeaderAttributes.DeletionMessageCategory'
      : undefined,
  // `status` goes out as 1 or 0 here. Only a category that is inactive now and wasn't active on
  // opening gets 0.
  store(_, { guid, order, status, names, wasActive }, { customerId }, notices) {
    const category = {
      attribute_group_code: codeOf(names),
      guid,
      order,
      // Keep the category active in this request. If people have switched it off, a second request
      // deactivates it afterwards.
      status: status || wasActive ? 1 : 0,
      languages: textsOf(names),
    };
    return createOrChange(customerId, PATH, category, notices);
  },
  // The ID is taken out because the request needs it, and the remaining values decide whether the
  // category was switched off.
  also: ({ attribute_group_id: id, ...values }) =>
    id && isSwitchedOff(values)
      ? [deleteFields([{ attribute_id: id, attribute_type: 'attributeGroup' }], true)]
      : [],
});
