import { sortBy } from 'es-toolkit';
import { camelCaseKeys } from '../http/camelCaseKeys';
import { query } from '../http/queries';
import { save } from '../http/saves';
import type { AppThunk } from '../store/store';

type Id = string | number;

interface Named {
  languages?: { languageId: string; text: string }[];
}

interface NamedRecord extends Named {
  guid: string;
  name: string;
}

export interface AttributeOption extends Named {
  attributeValueId: number;
  /** its code, by which people's own pages show it */
  value: string;
  /** false for one that is out of use */
  status?: boolean;
  /** the value of another field that it belongs to */
  groupFilter: string | number | null;
}

/** A field that a company has added to its people's data. */
export interface AdditionalField extends NamedRecord {
  attributeId: number;
  /** 1 text, 2 whole number, 3 number, 4 date, 5 time, 6 one choice, 7 several choices, 8 phone */
  attributeType: { attributeTypeId: number; name: string };
  values: AttributeOption[];
  /** guid of the field on whose value the choices depend */
  parentAttributeFilter: string | null;
}

export interface AdditionalFieldItem {
  attributeGroupItemId: number;
  /** its place in the category; the service lists them in any order */
  order: number;
  status: boolean;
  required: boolean;
  length: number | null;
  attributeValueDefaultId: number | null;
  attribute: AdditionalField;
}

export interface AdditionalFieldGroup extends NamedRecord {
  attributeGroupId: number;
  status: boolean;
  items: AdditionalFieldItem[];
}

/** A person's value in a field; a field with several choices has one for each. */
export interface UserAttributeValue {
  attribute_id: number;
  attribute_value_id?: number | string | null;
  value?: string | number | null;
  integer?: string | number | null;
  decimal?: string | number | null;
  date?: string | null;
  time?: string | null;
}

/** What it is called in a language, or else in Portuguese. */
export const nameIn = ({ languages }: Named, language: string) =>
  [language, 'pt-BR'].map((id) => languages?.find(({ languageId }) => languageId === id)?.text).find(Boolean);

const isInUse = ({ status }: { status?: boolean }) => status !== false;

/** What people fill in, of all that a company has defined. */
export const fieldsInUse = (groups: AdditionalFieldGroup[]): AdditionalFieldGroup[] =>
  groups
    .filter(isInUse)
    .map((group) => ({ ...group, items: sortBy(group.items.filter(isInUse), ['order']) }));

export const fetchAdditionalFields =
  (customerId: Id): AppThunk<Promise<AdditionalFieldGroup[]>> =>
  async (dispatch) => {
    const url = `/${customerId}/attributeGroups`;
    const answer = await dispatch(query<{ results?: unknown[] }>({ url }, { silent: true }));
    return fieldsInUse(camelCaseKeys(answer.results ?? []) as AdditionalFieldGroup[]);
  };

export const fetchUserAttributes =
  (customerId: Id, userId: Id): AppThunk<Promise<UserAttributeValue[]>> =>
  async (dispatch) => {
    const params = { entityTypeId: 'US', entityId: userId };
    const request = { url: `/${customerId}/entityAttributes`, params };
    const answer = await dispatch(query<{ results?: UserAttributeValue[] }>(request, { silent: true }));
    return answer.results ?? [];
  };

export const userAttributesRequest = (customerId: Id, userId: Id, values: UserAttributeValue[]) =>
  ({ url: `/${customerId}/entityAttributes/US/${userId}`, method: 'post', data: values }) as const;

export const postUserAttributes = (customerId: Id, userId: Id, values: UserAttributeValue[]) =>
  save(userAttributesRequest(customerId, userId, values), {
    silent: true,
    errorKey: 'vyx.admin.AutoRegister.FieldsNotSaved',
  });
