/*
 * Turns the company's attribute groups into one form element on a tab of its own, and pairs the
 * entered values with those fields. The check here and the save in userSave both go through
 * enteredBy, so they judge the same set of fields.
 */
import { createSelector } from '@reduxjs/toolkit';
import { useWatch } from 'react-hook-form';
import { selectResults } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { selectTextLanguage } from '~/core/translation/translate';
import { enteredFields, faultOfFields } from '~/core/user/additionalValues';
import { fieldsInUse } from '~/core/user/attributes';
import type { FormElement } from '../../kit/form/elements';
import type { UserTab } from './userFields';
import type { UserValues } from './userValues';

/**
 * Memoized, so the list keeps its identity until the stored groups change, and useAppSelector
 * causes no needless renders.
 */
const selectFields = createSelector(
  [(state: StoreState) => selectResults(state, 'attributeGroups')],
  fieldsInUse,
);

/**
 * The company's additional fields, filled with the person's values. Some offer options that depend on the
 * person's first group.
 */
export const enteredBy = ({ additional_values, group_ids }: UserValues, state: StoreState) =>
  enteredFields(selectFields(state), additional_values, group_ids[0]);

/** The company's additional fields about people. */
export const additionalFields: FormElement<UserValues, UserTab> = {
  tab: 'additional',
  type: 'AdditionalFields',
  name: 'additional_values',
  isOffered: (state) => selectFields(state).length > 0,
  // Runs as a hook while the element renders. Watching group_ids updates the options when the
  // first group changes; without groups, groupId is undefined.
  useProps: () => ({
    groups: useAppSelector(selectFields),
    groupId: useWatch<UserValues, 'group_ids'>({ name: 'group_ids' })[0],
    language: useAppSelector(selectTextLanguage),
  }),
  check: (values, state) =>
    faultOfFields(enteredBy(values, state), 'vyx.admin.UserHistory.AttributeFieldsRequired.Message'),
};
