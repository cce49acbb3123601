import { useWatch } from 'react-hook-form';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { enteredFields } from '~/core/user/additionalValues';
import { selectUser } from '~/core/user/user';
import type { FormElement } from '../../form/elements';
import type { UserTab } from './userFields';
import type { UserValues } from './userValues';

/** Some choices depend on it. */
const groupOf = (ids: number[]) => ids[0];

/** What the company wants to know of its people beside the record. */
export const additionalFields: FormElement<UserValues, UserTab> = {
  tab: 'additional',
  type: 'AdditionalFields',
  name: 'additional_values',
  isOffered: (state) => selectResults(state, 'attributeGroups').length > 0,
  useProps: () => ({
    groups: useAppSelector((state) => selectResults(state, 'attributeGroups')),
    groupId: groupOf(useWatch<UserValues, 'group_ids'>({ name: 'group_ids' })),
    language: useAppSelector((state) => selectUser(state).languageId ?? ''),
  }),
  check: ({ additional_values, group_ids }, state) =>
    enteredFields(selectResults(state, 'attributeGroups'), additional_values, groupOf(group_ids)).some(
      ({ isMissing }) => isMissing,
    )
      ? 'vyx.admin.UserHistory.AttributeFieldsRequired.Message'
      : undefined,
};
