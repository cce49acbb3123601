import type { LanguageId } from '../../src/core/translation/languages';

interface Text {
  language_id: LanguageId;
  text: string;
}

/** A group of additional fields that a company asks of its people. */
export interface AttributeGroup {
  attribute_group_id: number;
  guid: string;
  /** Code of the group. People see the names in `languages` instead. */
  name: string;
  order: number;
  status: boolean;
  languages: Text[];
  items: AttributeItem[];
}

export interface AttributeItem {
  attribute_group_item_id: number;
  order: number;
  status: boolean;
  required: boolean;
  length: number | null;
  attribute_value_default_id: number | null;
  attribute: Attribute;
}

export interface Attribute {
  attribute_id: number;
  guid: string;
  /** Code of the field in outside systems. */
  name: string;
  status: boolean;
  languages: Text[];
  /**
   * Type of the field: 1 text, 2 integer, 3 decimal, 4 date, 5 time, 6 one choice, 7 several choices, 8
   * phone.
   */
  attribute_type: { attribute_type_id: number; name: string };
  values: AttributeOption[];
  /** Guid of the field on whose value the choices depend. */
  parent_attribute_filter: string | null;
}

const TYPES = ['TEXT', 'INTEGER', 'DECIMAL', 'DATE', 'DATETIME', 'SELECT', 'MULTIPLE', 'PHONE'];

export const attributeTypeOf = (id: number): Attribute['attribute_type'] => ({
  attribute_type_id: id,
  name: TYPES[id - 1] ?? '',
});

interface AttributeOption {
  attribute_value_id: number;
  attribute_id: number;
  value: string;
  status: boolean;
  languages: Text[];
  /** Offers the option only to people with this value in the parent field, or in this group. */
  group_filter: string | null;
}

/** A person's value in a field. Fields with several choices have a value for each choice. */
export interface AttributeValue {
  attribute_id: number;
  attribute_value_id?: number | string | null;
  value?: string | null;
  integer?: number | string | null;
  decimal?: number | string | null;
  date?: string | null;
  time?: string | null;
}
