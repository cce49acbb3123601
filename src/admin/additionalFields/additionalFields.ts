import { defineLoad } from '~/core/requests/defineLoad';
import { save } from '~/core/requests/saves';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { selectIdentity } from '~/core/store/auth';

import type { AppThunk } from '~/core/store/store';
import type { AdditionalField, AdditionalFieldGroup } from '~/core/user/attributes';
import { MAX_TAKE } from '~/data/listConstants';
import type { LanguageText } from '../kit/languageTexts';

/** A category of the fields that a company adds to its people's data. */
export interface FieldCategory extends AdditionalFieldGroup {
  order: number;
}

interface StoredRecord {
  guid: string;
  /** code of the category */
  name: string;
  status: boolean;
  languages: LanguageText[];
}

/** A category in the format in which its editor loads it. */
export interface StoredCategory extends StoredRecord {
  attribute_group_id: number;
  order: number;
}

interface StoredField extends StoredRecord {
  attribute_id: number;
  attribute_type: { attribute_type_id: number; name: string };
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    attributesGroups: ListBody<FieldCategory>;
    attributes: ListBody<AdditionalField>;
    attributeGroup__inEditor: ResultBody<StoredCategory>;
    attribute__inEditor: ResultBody<StoredField>;
  }
}

/** Loads the categories of fields with the given status, or all categories without a status. */
export const loadFieldCategories = defineLoad({
  entity: 'attributesGroups',
  request: (customerId: string, status?: 'active' | 'all') => ({
    url: `/${customerId}/attributeGroups`,
    params: { skip: 0, take: MAX_TAKE, status },
    shouldUseOfflineData: false,
  }),
});

export const loadFields = defineLoad({
  entity: 'attributes',
  request: (customerId: string) => ({
    url: `/${customerId}/attributes`,
    params: { skip: 0, take: MAX_TAKE },
    shouldUseOfflineData: false,
  }),
});

export interface Deletion {
  attribute_id: number | string;
  attribute_type: 'attributeGroup' | 'attribute';
}

const keyOf = ({ attribute_type, attribute_id }: Deletion) => `${attribute_type} ${attribute_id}`;

/** Keys of an active category and its active fields. Deleted ones stay in the service's list as inactive. */
const activeIn = ({ attributeGroupId, status, items }: FieldCategory): string[] => [
  ...(status ? [keyOf({ attribute_type: 'attributeGroup', attribute_id: attributeGroupId })] : []),
  ...(items ?? [])
    .filter((item) => item.status)
    .map(({ attribute }) => keyOf({ attribute_type: 'attribute', attribute_id: attribute.attributeId })),
];

/** Deactivates fields, or categories with all their fields. */
export const deleteFields =
  (data: Deletion[], isSilent = false): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const request = { url: `/${customerId}/attributeGroups/delete`, method: 'delete' as const, data };
    const trace = traceRemoved(loadFieldCategories(customerId, 'all'), activeIn, data.map(keyOf));
    return dispatch(save(request, { silent: isSilent, trace }));
  };
