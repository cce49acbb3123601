import { sortBy } from 'es-toolkit';
import { camelCaseKeys } from '../http/camelCaseKeys';
import { query } from '../requests/queries';
import { save } from '../requests/saves';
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
  /** text of the option on people's own pages; the administration prefers the option's translated name */
  value: string;
  /** false if the option is no longer in use */
  status?: boolean;
  /** another field must have this value for the option to be available; null if the option always is */
  groupFilter: string | number | null;
}

/** A field that a company has added to its people's data. */
export interface AdditionalField extends NamedRecord {
  attributeId: number;
  /** 1 text, 2 whole number, 3 number, 4 date, 5 time, 6 one choice, 7 several choices, 8 phone */
  attributeType: { attributeTypeId: number; name: string };
  values: AttributeOption[];
  /** guid of another field, whose value decides which options are available */
  parentAttributeFilter: string | null;
}

export interface AdditionalFieldItem {
  attributeGroupItemId: number;
  /** position in the category; the service does not sort the fields */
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

/** A person's value in a field. A field with several choices has one such record for each chosen option. */
export interface UserAttributeValue {
  attribute_id: number;
  attribute_value_id?: number | string | null;
  value?: string | number | null;
  integer?: string | number | null;
  decimal?: string | number | null;
  date?: string | null;
  time?: string | null;
}

/** The name in a language, or in Portuguese if that is missing. */
export const nameIn = ({ languages }: Named, language: string) =>
  [language, 'pt-BR'].map((id) => languages?.find(({ languageId }) => languageId === id)?.text).find(Boolean);

const isInUse = ({ status }: { status?: boolean }) => status !== false;

/** Removes categories and fields that are no longer in use. */
export const fieldsInUse = (groups: AdditionalFieldGroup[]): AdditionalFieldGroup[] =>
  groups
    .filter(isInUse)
    .map((group) => ({ ...group, items: sortBy((group.items ?? []).filter(isInUse), ['order']) }));

export const fetchAdditionalFields =
  (customerId: Id): AppThunk<Promise<AdditionalFieldGroup[]>> =>
  async (dispatch) => {
    const url = `/${customerId}/attributeGroups`;
    const response = await dispatch(query<{ results?: unknown[] }>({ url }, { silent: true }));
    return fieldsInUse(camelCaseKeys(response.results ?? []) as AdditionalFieldGroup[]);
  };

export const fetchUserAttributes =
  (customerId: Id, userId: Id): AppThunk<Promise<UserAttributeValue[]>> =>
  async (dispatch) => {
    const params = { entityTypeId: 'US', entityId: userId };
    const request = { url: `/${customerId}/entityAttributes`, params };
    const response = await dispatch(query<{ results?: UserAttributeValue[] }>(request, { silent: true }));
    return response.results ?? [];
  };

export const userAttributesRequest = (customerId: Id, userId: Id, values: UserAttributeValue[]) =>
  ({ url: `/${customerId}/entityAttributes/US/${userId}`, method: 'post', data: values }) as const;

export const postUserAttributes = (customerId: Id, userId: Id, values: UserAttributeValue[]) =>
  save(userAttributesRequest(customerId, userId, values), {
    silent: true,
    errorKey: 'vyx.admin.AutoRegister.FieldsNotSaved',
  });
