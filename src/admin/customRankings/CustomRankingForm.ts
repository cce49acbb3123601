/*
 * Describes the form for creating and editing a ranking, and hands it to `recordEditor`. A stored
 * record becomes form values through `readCustomRanking`, and `sanitizeCustomRanking` turns them
 * back into what is saved, while `missingIn` names what is still lacking. Small hooks lock fields
 * that must not change, and `onChange` handlers reset values that depend on another field.
 */
import { useMemo } from 'react';
import { type FieldPath, type UseFormReturn, useWatch } from 'react-hook-form';
import { loadCustomGroupRankings } from '~/core/environment/customRankings';
import { recordEditor } from '../kit/editors/recordEditor';
import { useEditorAddress } from '../kit/editors/useEditorAddress';
import type { FormElement, FormPrerequisite } from '../kit/form/elements';
import { CustomRankingFilter } from './CustomRankingFilter';
import {
  type CustomRankingRecord,
  type CustomRankingValues,
  loadCustomGroupRanking,
  missingIn,
  readCustomRanking,
  sanitizeCustomRanking,
} from './customRankings';

type Element = FormElement<CustomRankingValues>;

/** Locks a field of a stored ranking: with another value, it would be a different ranking. */
function useStays() {
  const id = useWatch<CustomRankingValues, 'custom_group_ranking_id'>({ name: 'custom_group_ranking_id' });
  // The id is undefined until the ranking is stored, so a new ranking stays editable. The memo
  // keeps the same props object until the id changes.
  return useMemo(() => ({ disabled: id !== undefined }), [id]);
}

/** Locks the choice of an environment if the ranking was created from an environment's page. */
function useIsSettled() {
  const { competitionId } = useEditorAddress().address;
  // The address holds text: "202" locks the field, while a missing id (NaN) or "0" leaves it open.
  // `start` converts the id the same way, so a new ranking's field is locked just when it is
  // prefilled.
  return useMemo(() => ({ disabled: Boolean(Number(competitionId)) }), [competitionId]);
}

const OF_GROUPS: FormPrerequisite<CustomRankingValues> = { field: 'ranking_type', value: 'group' };

/**
 * `shows` and `rule` must be paired as in `NAMES` of customRankings.ts. Otherwise
 * `sanitizeCustomRanking` would decide about one name rule by the checkbox of the other.
 */
interface NameRow {
  shows: 'hide_name_of_participants_in_ranking' | 'hide_group_name_in_ranking';
  rule: 'show_name_in_ranking_above_score' | 'show_group_name_in_ranking_above_score';
  label: string;
  only?: FormPrerequisite<CustomRankingValues>[];
}

/**
 * Fields for whether a ranking shows the names of people or groups, and how many points a name needs to be
 * shown.
 */
const nameElements = ({ shows, rule, label, only = [] }: NameRow): Element[] => {
  const criteria: FieldPath<CustomRankingValues> = `${rule}__criteria`;
  // The value is true because a ticked box shows the names, although the field's name says "hide".
  const isShown = [...only, { field: shows, value: true }] as FormPrerequisite<CustomRankingValues>[];
  return [
    {
      type: 'Checkbox',
      name: shows,
      label,
      prerequisites: only,
      gridSize: 40,
      onChange(isOn: unknown, { getValues, setValue }: UseFormReturn<CustomRankingValues>) {
        // A ranking stored with -1 opens without a criterion, so ticking the box would leave the
        // select empty. A criterion that is already chosen stays.
        if (isOn && !getValues(criteria)) setValue(criteria, 'todos');
      },
    },
    {
      type: 'Select',
      name: criteria,
      label: 'vyx.admin.AchievementForm.ShowNamesCriteria',
      options: [
        { value: 'todos', label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteriaAll' },
        { value: 'parcial', label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteriaPartial' },
      ],
      prerequisites: isShown,
      gridSize: 30,
    },
    {
      type: 'InputNumber',
      name: `${rule}__lowerThan`,
      label: 'vyx.admin.AchievementForm.HideWhenlowerThan',
      min: 0,
      required: true,
      prerequisites: [
        ...isShown,
        { field: criteria, value: 'parcial' } as FormPrerequisite<CustomRankingValues>,
      ],
      gridSize: 30,
    },
  ];
};

const elements: Element[] = [
  {
    type: 'RadioGroup',
    inline: true,
    name: 'ranking_type',
    label: 'vyx.admin.AchievementForm.rankingType',
    options: [
      { value: 'group', label: 'vyx.admin.AchievementForm.rankingTypeGroup' },
      { value: 'user', label: 'vyx.admin.AchievementForm.rankingTypeUser' },
    ],
    useProps: useStays,
    onChange(type, { setValue }) {
      // The filter neither shows nor changes groups for a ranking of people, so old ones would be
      // saved unseen. They would also let `missingIn` accept a ranking without tracks and modules.
      if (type === 'user') setValue('group_ids', []);
    },
  },
  {
    type: 'InputText',
    name: 'name',
    label: 'vyx.admin.AchievementForm.rankingName',
    required: true,
    maxLength: 100,
    gridSize: 50,
  },
  {
    type: 'RecordSelect',
    name: 'competition_id',
    of: 'competitionId',
    label: 'vyx.admin.AchievementForm.rankingCompetition',
    required: 'vyx.admin.AchievementForm.missingCompetitionWarning',
    useProps: useIsSettled,
    // Clear tracks and modules, since they belong to the previous environment.
    onChange(_, { setValue }) {
      // `group_ids` is not touched, so chosen groups survive a change of environment.
      setValue('track_ids', []);
      setValue('round_ids', []);
    },
    gridSize: 50,
  },
  ...nameElements({
    shows: 'hide_name_of_participants_in_ranking',
    rule: 'show_name_in_ranking_above_score',
    label: 'vyx.admin.AchievementForm.hide_name_of_participants_in_ranking',
  }),
  ...nameElements({
    shows: 'hide_group_name_in_ranking',
    rule: 'show_group_name_in_ranking_above_score',
    label: 'vyx.admin.AchievementForm.hide_group_name_in_ranking',
    only: [OF_GROUPS],
  }),
  {
    type: 'Checkbox',
    name: 'show_score_as_percentage',
    label: 'vyx.admin.AchievementForm.showScoreAsPercentage',
    help: 'vyx.admin.AchievementForm.showScoreAsPercentageHelper',
  },
  {
    type: 'InputNumber',
    name: 'order',
    label: 'vyx.admin.AchievementForm.rankingOrder',
    required: true,
    gridSize: 50,
  },
  {
    type: 'InputNumber',
    name: 'display_top_users_on_ranking',
    label: 'vyx.admin.AchievementForm.displayTopUsersOnRanking',
    min: 1,
    gridSize: 50,
  },
  {
    component: CustomRankingFilter,
    names: {
      group_ids: 'vyx.admin.AnalyticsFilterModal.LblGroup',
      track_ids: 'vyx.admin.AnalyticsFilterModal.LblTrack',
      round_ids: 'vyx.admin.AnalyticsFilterModal.LblMission',
    },
  },
];

/** The editor for a ranking of groups or people by their results in chosen tracks and modules. */
export default recordEditor({
  form: 'editorCustomGroupRankingForm',
  entity: 'customGroupRanking__inEditor',
  load: loadCustomGroupRanking,
  param: 'custom_group_ranking_id',
  path: 'customGroupRankings',
  id: 'custom_group_ranking_id',
  findNew: {
    by: 'name',
    // Asks for the rankings of the chosen environment, because another environment may have a
    // ranking of the same name.
    list: (customerId, { competition_id: competitionId }) =>
      loadCustomGroupRankings(customerId, { competitionId }, true),
  },
  read: (ranking: CustomRankingRecord) => readCustomRanking(ranking),
  // The three lists must start as arrays, since the filter and `missingIn` read their length.
  // Without a usable id in the address, the environment stays undefined and the required field
  // asks for it. The name checkboxes start unset, which is saved as -1.
  start: ({ competitionId }) => ({
    ranking_type: 'group' as const,
    order: 1,
    competition_id: Number(competitionId) || undefined,
    group_ids: [],
    track_ids: [],
    round_ids: [],
  }),
  elements,
  check: missingIn,
  send: sanitizeCustomRanking,
  reload: ['customGroupRankings'],
});
