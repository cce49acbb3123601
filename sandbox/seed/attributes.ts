import {
  type Attribute,
  type AttributeGroup,
  type AttributeItem,
  attributeTypeOf,
} from '../world/attributes';

interface DemoField {
  /** Portuguese, English, Spanish. */
  names: [string, string, string];
  type: number;
  required?: boolean;
  isInactive?: boolean;
  /**
   * Choices that the field offers. `of` is the id of a choice in the parent field, or of a group; only people
   * with that choice, or in that group, are offered this one.
   */
  choices?: (string | [text: string, of: number])[];
  /** Id of the field on whose value the choices depend. */
  parent?: number;
  /** Whether the choices depend on the person's group. */
  isOfGroups?: boolean;
}

const textsOf = ([pt, en, es]: DemoField['names']): Attribute['languages'] => [
  { language_id: 'pt-BR', text: pt },
  { language_id: 'en-US', text: en },
  { language_id: 'es-ES', text: es },
];

const FIELD_OF_GROUPS = '7BE9AEE0-7D71-4B77-A129-705F908E7E3E';

const guidOf = (id: number) => `00000000-0000-4000-8000-${String(id).padStart(12, '0')}`;

const codeOf = (text: string) => text.toLowerCase().replaceAll(/\s/g, '_');

function itemFrom(field: DemoField, customerId: string, id: number, order: number): AttributeItem {
  const { names, type, required = false, isInactive = false, choices = [], parent, isOfGroups } = field;
  return {
    attribute_group_item_id: id,
    order,
    status: !isInactive,
    required,
    length: type === 1 ? 60 : null,
    attribute_value_default_id: null,
    attribute: {
      attribute_id: id,
      guid: isOfGroups ? FIELD_OF_GROUPS : guidOf(id),
      name: `${customerId}_${codeOf(names[0])}`,
      status: !isInactive,
      languages: textsOf(names),
      attribute_type: attributeTypeOf(type),
      values: choices.map((choice, index) => {
        const [value, of] = typeof choice === 'string' ? [choice] : choice;
        return {
          attribute_value_id: id * 10 + index + 1,
          attribute_id: id,
          value,
          status: true,
          languages: textsOf([value, value, value]),
          group_filter: of ? String(of) : null,
        };
      }),
      parent_attribute_filter: parent ? guidOf(parent) : null,
    },
  };
}

export const demoAttributeGroup = (
  customerId: string,
  id: number,
  names: DemoField['names'],
  fields: DemoField[],
  isInactive = false,
): AttributeGroup => ({
  attribute_group_id: id,
  guid: guidOf(id),
  name: codeOf(names[0]),
  order: id,
  status: !isInactive,
  languages: textsOf(names),
  items: fields.map((field, index) => itemFrom(field, customerId, id * 100 + index + 1, index + 1)),
});
