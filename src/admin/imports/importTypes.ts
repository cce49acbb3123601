import { selectInstanceSetting } from '~/core/settings';
import type { StoreState } from '~/core/store/store';

/** A type of data that administrators can import from a spreadsheet. */
export interface QueueImportType {
  /** name of the type in the import queue */
  value: string;
  label: string;
  /** the service's name for the empty spreadsheet of this type, which people download and fill in */
  model: string;
  /** translation key of the text that tells the largest number of rows */
  limit?: string;
  /** false if the import list cannot be filtered by this type */
  isInFilter?: false;
  /** the downloaded spreadsheet can already contain data of an environment, down to a track or a module */
  scope?: 'track' | 'round';
}

const VALIDATION_VALUES = 'attributes/values';

/** Import types in the order in which people see them. */
const IMPORT_TYPES: QueueImportType[] = [
  {
    value: 'alternatives',
    label: 'vyx.admin.ImportData.ImportAlternatives',
    model: 'alternative',
    limit: 'vyx.admin.ImportData.Disclaimer.Alternative',
  },
  {
    value: 'activities',
    label: 'vyx.admin.ImportData.ImportActivities',
    model: 'activity',
    limit: 'vyx.admin.ImportData.Disclaimer.Activity',
  },
  {
    value: VALIDATION_VALUES,
    label: 'vyx.admin.ImportData.ImportAttributeValues',
    model: 'AttributeValues',
  },
  {
    value: 'exemptions',
    label: 'vyx.admin.ImportData.ImportExemption',
    model: 'Exemption',
    limit: 'vyx.admin.ImportData.Disclaimer.Exemption',
    isInFilter: false,
  },
  {
    value: 'groups',
    label: 'vyx.admin.ImportData.ImportGroup',
    model: 'group',
    limit: 'vyx.admin.ImportData.Disclaimer.Group',
  },
  {
    value: 'answers',
    label: 'vyx.admin.ImportData.ImportAnswers',
    model: 'score',
    limit: 'vyx.admin.ImportData.Disclaimer.Score',
    scope: 'round',
  },
  {
    value: 'rounds',
    label: 'vyx.admin.ImportData.ImportRounds',
    model: 'round',
    limit: 'vyx.admin.ImportData.Disclaimer.Round',
  },
  {
    value: 'rounds/recurrents',
    label: 'vyx.admin.ImportData.ImportRoundsAndRoundRecurrents',
    model: 'RecurrentRound',
    limit: 'vyx.admin.ImportData.Disclaimer.RecurrentRound',
  },
  {
    value: 'roundsLink',
    label: 'vyx.admin.ImportData.ImportRoundLink',
    model: 'RoundLink',
    limit: 'vyx.admin.ImportData.Disclaimer.RoundLink',
  },
  {
    value: 'labels',
    label: 'vyx.admin.ImportData.ImportLabels',
    model: 'label',
    limit: 'vyx.admin.ImportData.Disclaimer.Label',
  },
  {
    value: 'users',
    label: 'vyx.admin.ImportData.ImportUsers',
    model: 'user',
    limit: 'vyx.admin.ImportData.Disclaimer.User',
  },
  {
    value: 'users/importAttributes',
    label: 'vyx.admin.ImportData.UserAttributes',
    model: 'UserAttributes',
    limit: 'vyx.admin.ImportData.Disclaimer.UserAttributes',
  },
  {
    value: 'users/groups',
    label: 'vyx.admin.ImportData.ImportUserGroup',
    model: 'UserGroup',
    limit: 'vyx.admin.ImportData.Disclaimer.UserGroup',
  },
  {
    value: 'gameProfiles',
    label: 'vyx.admin.ImportData.ImportUserTrackProfile',
    model: 'UserTrackProfile',
    limit: 'vyx.admin.ImportData.Disclaimer.UserTrackProfile',
    scope: 'track',
  },
  {
    value: 'rounds/roundActivities',
    label: 'vyx.admin.ImportData.ImportRoundActivity',
    model: 'RoundActivity',
    limit: 'vyx.admin.ImportData.Disclaimer.RoundActivity',
  },
];

export const importTypeOf = (value: string | undefined) => IMPORT_TYPES.find((type) => type.value === value);

const WITHOUT_VALIDATION = IMPORT_TYPES.filter(({ value }) => value !== VALIDATION_VALUES);

/** Import types that the company's settings allow. */
export const selectImportTypes = (state: StoreState): QueueImportType[] =>
  selectInstanceSetting(state, 'enable_send_validation_fields_in_self_registration')?.enabled
    ? IMPORT_TYPES
    : WITHOUT_VALIDATION;

/** Translation keys for the service's messages about a whole import. */
export const OUTCOMES: Partial<Record<string, string>> = {
  'Data imported successfully': 'vyx.admin.ImportData.importedSuccessfully',
  'Data imported with errors': 'vyx.admin.ImportData.importedWithErrors',
  'Data import failed': 'vyx.admin.ImportData.importedFailed',
};
