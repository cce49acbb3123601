/*
 * Builds the form in which administrators add or change one of the company's own fields. `read`
 * fills it for a stored field and `start` for a new one, and both also use the category list in
 * the store, so that list has to be loaded first. On saving, `check` compares the code with those
 * of other fields, `store` sends the record, and `also` adds a deactivation if the field was
 * switched off. `check` and `store` both take the code from `codeFor`, so the code compared is the
 * code sent.
 */
import { useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { recordEditor } from '../kit/editors/recordEditor';
import { deleteFields, type FieldCategory, loadFieldCategories, loadFields } from './additionalFields';
import { FIELD_TYPE_OPTIONS, FIELD_TYPES } from './fieldTypes';
import { codeOf, type Names, NO_NAMES, namesOf, textsOf } from './names';
import { namesField } from './namesField';
import { createOrChange } from './saveRecord';

interface FieldValues {
  /** missing for a new field */
  attribute_id?: number;
  /**
   * made in the browser for a new field, kept as loaded for a stored one
   */
  guid: string;
  names: Names;
  /**
   * ID of the type, which for a stored field may be missing from `FIELD_TYPES`
   */
  attribute_type: number;
  attribute_group_id: number;
  /**
   * place among the fields of the chosen category
   */
  order: number;
  mandatory: boolean;
  status: boolean;
  /**
   * may be left empty, in which case `codeFor` makes a code from the names
   */
  external_code: string;
  /** whether the field was active when the form was opened */
  wasActive?: boolean;
}

const PATH = 'attributes';

/**
 * Takes the Portuguese text whatever language the administrator reads, and falls back on the
 * category's code if there is none.
 */
const nameOf = ({ languages, name }: FieldCategory) =>
  languages?.find(({ languageId }) => languageId === PT_BR)?.text ?? name;

/**
 * Offers the active categories, because fields in inactive ones are not shown to people. The field's own
 * category is always offered.
 */
function useCategories() {
  const categories = useAppSelector((state) => selectResults(state, 'attributesGroups'));
  // Follows the current choice in the form, so the options are worked out again when people pick
  // another category.
  const chosen = useWatch<FieldValues, 'attribute_group_id'>({ name: 'attribute_group_id' });
  return useMemo(() => {
    const offered = categories.filter(
      ({ attributeGroupId, status }) => status || attributeGroupId === chosen,
    );
    return {
      options: offered.map((category) => ({ value: category.attributeGroupId, label: nameOf(category) })),
    };
  }, [categories, chosen]);
}

/** A stored field keeps its type, even a type that administrators can't choose here. */
function useTypes() {
  const [id, type] = useWatch<FieldValues, ['attribute_id', 'attribute_type']>({
    name: ['attribute_id', 'attribute_type'],
  });
  // A type that is missing from `FIELD_TYPES` gets an extra option labelled with a dash, so that
  // the select has an option for the stored value. Only a new field lacks an ID, so only there can
  // the type be chosen.
  return useMemo(
    () => ({
      options: FIELD_TYPES[type] ? FIELD_TYPE_OPTIONS : [...FIELD_TYPE_OPTIONS, { value: type, label: '–' }],
      disabled: id !== undefined,
    }),
    [id, type],
  );
}

/** A field without a code gets one made from its name. */
const codeFor = ({ external_code, names }: FieldValues, customerId: string) =>
  external_code || `${customerId}_${codeOf(names)}`;

/** The editor for a field that the company adds to its people's data. */
export default recordEditor({
  form: 'editorAttributeForm',
  block: 'AttributeForm',
  entity: 'attribute__inEditor',
  param: 'attributeId',
  // Load the categories again before a save, because they hold the order of their fields.
  parts: [{ entity: 'attributesGroups', load: (customerId) => loadFieldCategories(customerId, 'all') }],
  needs: [{ entity: 'attributes', load: (customerId) => loadFields(customerId) }],
  path: PATH,
  id: 'attribute_id',
  read(field, state, { attributeGroupId }): FieldValues {
    const { attribute_id, guid, name, status, languages, attribute_type } = field;
    const isIn = ({ items }: FieldCategory) =>
      items.some(({ attribute }) => attribute.attributeId === attribute_id);
    const categories = selectResults(state, 'attributesGroups').filter(isIn);
    // Several categories can hold the field. The one in the editor's parameters wins, compared as
    // text because parameters are strings. If it doesn't hold the field, the first category that
    // does is used.
    const category =
      categories.find((one) => String(one.attributeGroupId) === attributeGroupId) ?? categories[0];
    // The order and the mandatory flag belong to the field's entry in the category, not to the
    // field's own record, so they come from the list in the store. Without an entry, the form
    // shows order 1 and mandatory.
    const item = category?.items.find(({ attribute }) => attribute.attributeId === attribute_id);
    return {
      attribute_id,
      guid,
      names: namesOf(languages),
      attribute_type: attribute_type.attribute_type_id,
      attribute_group_id: category?.attributeGroupId ?? Number(attributeGroupId),
      order: item?.order ?? 1,
      mandatory: item?.required ?? true,
      status,
      external_code: name,
      wasActive: status,
    };
  },
  // `id` is the category to which the field is added. The field is placed after the existing
  // entries: in a category with six, it starts with order 7. If no category matches, the order is
  // 1 and the category stays unset, so people have to choose one in the required select.
  start({ id }, state) {
    const category = selectResults(state, 'attributesGroups').find(
      (one) => String(one.attributeGroupId) === id,
    );
    return {
      guid: crypto.randomUUID(),
      names: NO_NAMES,
      attribute_type: 1,
      attribute_group_id: category?.attributeGroupId,
      order: (category?.items.length ?? 0) + 1,
      mandatory: true,
      status: true,
      external_code: '',
    };
  },
  elements: [
    {
      names: { names: 'vyx.admin.AttributeForm.Name' },
      component: namesField({
        language: 'vyx.admin.AttributeForm.Language',
        help: 'vyx.admin.AttributeForm.LanguageHelp',
        languages: [
          'vyx.admin.AttributeForm.Portuguese',
          'vyx.admin.AttributeForm.English',
          'vyx.admin.AttributeForm.Spanish',
        ],
        name: 'vyx.admin.AttributeForm.Name',
        missing: 'vyx.admin.AttributeForm.PortugeseIsMandatory',
      }),
    },
    {
      type: 'Select',
      name: 'attribute_type',
      label: 'vyx.admin.AttributeForm.Type',
      options: FIELD_TYPE_OPTIONS,
      useProps: useTypes,
      required: true,
      gridSize: 50,
    },
    {
      type: 'Select',
      name: 'attribute_group_id',
      label: 'vyx.admin.AttributeForm.AdditionalFieldGroup',
      options: [],
      useProps: useCategories,
      required: true,
      gridSize: 50,
    },
    {
      type: 'InputNumber',
      name: 'order',
      label: 'vyx.admin.AttributeForm.Order',
      min: 0,
      isWhole: true,
      required: true,
      gridSize: 50,
    },
    {
      type: 'InputText',
      name: 'external_code',
      label: 'vyx.admin.AttributeForm.ExternalCode',
      help: 'vyx.admin.AttributeForm.ExternalCodeHelp',
      maxLength: 100,
      gridSize: 50,
    },
    {
      type: 'Checkbox',
      name: 'mandatory',
      label: 'vyx.admin.AttributeForm.Mandatory',
      help: 'vyx.admin.AttributeForm.MandatoryHelper',
    },
    {
      type: 'Checkbox',
      name: 'status',
      label: 'vyx.admin.AttributeForm.Active',
      help: 'vyx.admin.AttributeForm.ActiveHelper',
    },
  ],
  // The field itself is left out, so that it can be saved with its code unchanged. A new field has
  // no ID and is compared with all loaded fields. If the code was left empty, the generated one is
  // compared.
  check: (values, { state, customerId }) =>
    selectResults(state, 'attributes').some(
      ({ attributeId, name }) => attributeId !== values.attribute_id && name === codeFor(values, customerId),
    )
      ? 'vyx.admin.AttributeForm.ExternalCodeInUse'
      : undefined,
  store(_, values, { customerId }, notices) {
    const code = codeFor(values, customerId);
    const field = {
      guid: values.guid,
      attribute_code: code,
      external_code: code,
      attribute_group_id: values.attribute_group_id,
      attribute_type: values.attribute_type,
      // Keep the field active in this request. If people have switched it off, a second request deactivates
      // it afterwards.
      status: values.status || values.wasActive === true,
      mandatory: values.mandatory,
      order: values.order,
      languages: textsOf(values.names),
    };
    return createOrChange(customerId, PATH, field, notices);
  },
  // A field that was opened as active and then switched off is stored with `status: true` and
  // deactivated by this request. One that was already inactive is stored with `false` and needs no
  // second request. A new field has neither an ID nor `wasActive`, so nothing follows its save.
  also: ({ attribute_id: id, status, wasActive }) =>
    id && wasActive && !status
      ? [deleteFields([{ attribute_id: id, attribute_type: 'attribute' }], true)]
      : [],
});
