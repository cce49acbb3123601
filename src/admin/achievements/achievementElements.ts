/*
 * Describes the fields of the achievement form as a list of elements. `prerequisites` tie a field
 * to the chosen criterion, and the hooks given as `useProps` work out props from the form's
 * current values, so they need the form's context around them. A change of the criterion runs
 * `clear`, which empties what depended on the old one. The options and groups of criteria come
 * from `criteria.ts`, so a criterion added there reaches this form without a change here.
 */
import { useMemo } from 'react';
import { type UseFormReturn, useWatch } from 'react-hook-form';
import type { FormElement } from '../kit/form/elements';
import type { AchievementValues } from './AchievementForm';
import { AchievementRule } from './AchievementFormCriteria';
import { AchievementFormCriteriaAchievements } from './AchievementFormCriteriaAchievements';
import { AchievementFormItemStore } from './AchievementFormItemStore';
import { achievementIconLibrary } from './achievementIconLibrary';
import { ACHIEVEMENT_CRITERIA, OF_ACHIEVEMENTS, OF_ENVIRONMENTS, OF_MODULE, WITH_VALUE } from './criteria';

/** Locks the criterion of a stored achievement, since some learners may have reached it. */
function useStays() {
  // A new achievement has the id `undefined`, and just that value leaves the fields open: an id of
  // 7 gives `{ disabled: true }`. The memo returns the same object until the id changes.
  const id = useWatch<AchievementValues, 'achievement_id'>({ name: 'achievement_id' });
  return useMemo(() => ({ disabled: id !== undefined }), [id]);
}

/**
 * Adds the chosen environment to the lock, so that the module field is tied to it. The memo
 * depends on the boolean and the id, not on the object from `useStays`.
 */
function useModules() {
  const { disabled } = useStays();
  const competitionId = useWatch<AchievementValues, 'competition_id'>({ name: 'competition_id' });
  return useMemo(() => ({ disabled, within: { competitionId } }), [disabled, competitionId]);
}

/**
 * The label of the number field follows the criterion: `total_acessos_sistema` gives its own
 * `valueLabel`. With no criterion, `null` becomes an empty key, which finds no entry, and the
 * label is `undefined`.
 */
function useValueName() {
  const id = useWatch<AchievementValues, 'settings.criteria_id'>({ name: 'settings.criteria_id' });
  return useMemo(() => ({ label: ACHIEVEMENT_CRITERIA[id ?? '']?.valueLabel }), [id]);
}

/** Clears the fields of the previous criterion. */
function clear(_: unknown, { setValue }: UseFormReturn<AchievementValues>) {
  // Fields that hold one value become `null`, lists become empty. Without this, a switch away from
  // `OF_MODULE` could leave its environment and module among the values of the form.
  setValue('competition_id', null);
  setValue('achievement_competition', []);
  setValue('settings.round_id', null);
  setValue('settings.value', null);
  setValue('settings.achievement_pre_requisite', null);
  setValue('achievement_item_store.items_avatar', []);
}

/**
 * Shared by the environment field and the module field, which belong together and apply to this
 * one criterion.
 */
const ofModule = [{ field: 'settings.criteria_id' as const, value: OF_MODULE }];

/**
 * The environment has two fields, and their conditions exclude each other, since `OF_ENVIRONMENTS`
 * holds each criterion except `OF_MODULE`. For example, `total_pontos_adquiridos` asks for several
 * environments and a number, `OF_MODULE` for one environment, one module and a number, and
 * `montagem_avatar` just for environments. The field for several environments has no lock, so a
 * stored achievement can still get more of them.
 */
export const achievementElements: FormElement<AchievementValues, 'basic' | 'users'>[] = [
  {
    tab: 'basic',
    type: 'InputText',
    name: 'name',
    label: 'vyx.admin.AchievementForm.Name',
    placeholder: 'vyx.admin.AchievementForm.PlaceholderName',
    required: true,
    maxLength: 100,
  },
  {
    tab: 'basic',
    type: 'InputText',
    name: 'description',
    label: 'vyx.admin.AchievementForm.Description',
    placeholder: 'vyx.admin.AchievementForm.PlaceholderDescription',
    required: true,
    maxLength: 250,
  },
  {
    tab: 'basic',
    type: 'InputMediaLibrary',
    name: 'icon',
    label: 'vyx.admin.AchievementForm.Icon',
    help: 'vyx.admin.AchievementForm.IconHelp',
    placeholder: 'vyx.admin.AchievementForm.PlaceholderHelp',
    required: true,
    extensions: ['png'],
    path: 'conquistas',
    previewWidth: 55,
    previewHeight: 55,
    showMediaLibrary: true,
    sharedLibraryFiles: achievementIconLibrary(),
    keepsSharedName: true,
  },
  {
    tab: 'basic',
    type: 'Checkbox',
    name: 'user_notification',
    label: 'vyx.admin.AchievementForm.ShowsAnimation',
  },
  {
    tab: 'basic',
    type: 'Checkbox',
    name: 'status',
    label: 'vyx.admin.AchievementForm.Status',
    prerequisites: [{ field: 'achievement_id' }],
  },
  {
    tab: 'basic',
    type: 'Select',
    name: 'settings.criteria_id',
    label: 'vyx.admin.AchievementForm.Criterion',
    required: true,
    options: [
      { value: 0, label: 'vyx.admin.AchievementForm.CriterionSelect' },
      ...Object.entries(ACHIEVEMENT_CRITERIA).map(([value, { label }]) => ({ value, label })),
    ],
    useProps: useStays,
    onChange: clear,
  },
  { tab: 'basic', component: AchievementRule },
  {
    tab: 'basic',
    type: 'RecordMultiSelect',
    name: 'achievement_competition',
    of: 'competitionId',
    label: 'vyx.admin.AchievementFormCriteria.Competition',
    required: true,
    prerequisites: [{ field: 'settings.criteria_id', multipleValues: OF_ENVIRONMENTS }],
  },
  {
    tab: 'basic',
    type: 'RecordSelect',
    name: 'competition_id',
    of: 'competitionId',
    label: 'vyx.admin.AchievementFormCriteria.Competition',
    required: true,
    useProps: useStays,
    // The module was chosen within the previous environment, so it can't stay when the environment
    // changes.
    onChange: (_, { setValue }) => {
      setValue('settings.round_id', null);
    },
    prerequisites: ofModule,
    gridSize: 50,
  },
  {
    tab: 'basic',
    type: 'RecordSelect',
    name: 'settings.round_id',
    of: 'roundId',
    label: 'vyx.admin.AchievementFormCriteria.Mission',
    required: true,
    useProps: useModules,
    prerequisites: ofModule,
    gridSize: 50,
  },
  {
    tab: 'basic',
    type: 'InputNumber',
    name: 'settings.value',
    required: true,
    min: 0,
    maxLength: 9,
    useProps: useValueName,
    prerequisites: [{ field: 'settings.criteria_id', multipleValues: WITH_VALUE }],
  },
  {
    tab: 'basic',
    component: AchievementFormCriteriaAchievements,
    checks: 'settings.achievement_pre_requisite',
    names: { settings: 'vyx.admin.AchievementForm.Criterion' },
    prerequisites: [{ field: 'settings.criteria_id', value: OF_ACHIEVEMENTS }],
  },
  {
    tab: 'basic',
    component: AchievementFormItemStore,
    names: { achievement_item_store: 'vyx.admin.AchievementFormItemStore.LabelItems' },
  },
];
