/*
 * Edits the prerequisite of an achievement as groups of other achievements: "and" within a group,
 * "or" between groups. The form field `settings.achievement_pre_requisite` holds the only copy of
 * the data. Each control builds a changed copy of its row, hands it to its group, and the group
 * hands a changed condition to the parent, which writes the whole list back to the field. The
 * names to choose from are requested separately, and the groups appear once they have arrived.
 */
import { useMemo } from 'react';
import { useController, useWatch } from 'react-hook-form';
import { sameId } from '~/core/legacy';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { classNames } from '~/shell/ui/display/classNames';
import { NamedPart } from '~/shell/ui/display/PartName';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Select, type SelectOption } from '~/shell/ui/inputs/Select';
import { ValidationError } from '~/shell/ui/inputs/ValidationError';
import { LoadFailed } from '../kit/LoadFailed';
import type { AchievementValues } from './AchievementForm';
import './AchievementFormCriteria.css';
import { type AchievementCondition, allAchievements } from './achievementRecords';
import { hasPrerequisite, newCondition, withoutCondition } from './prerequisites';

interface Choice {
  achievement_id: number;
  name: string;
}

/** All achievements except the open one, which can't be its own condition. */
function useOtherAchievements() {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  // Undefined for a new achievement, which isn't among the stored ones yet.
  const ownId = useWatch<AchievementValues, 'achievement_id'>({ name: 'achievement_id' });
  // The whole list is requested and the open achievement is filtered out here. The option with
  // value 0 comes first and stands for a row without a choice.
  const requested = useRequest(query<{ results?: Choice[] }>(allAchievements(customerId), { silent: true }));
  const options = useMemo(
    () => [
      { value: 0, label: t('vyx.admin.all.Select') },
      ...(requested.data?.results ?? [])
        .filter(({ achievement_id }) => !sameId(achievement_id, ownId))
        .map(({ achievement_id, name }) => ({ value: achievement_id, label: name })),
    ],
    [t, requested.data, ownId],
  );
  return { ...requested, options };
}

/**
 * Lets administrators choose groups of other achievements as the criterion for the edited achievement.
 * Learners receive it once they have all achievements of at least one group.
 */
export function AchievementFormCriteriaAchievements() {
  const t = useTranslate();
  const { options, status, error, loadAgain } = useOtherAchievements();
  // Registered before the early returns below, because hooks must run on each render; the rule
  // thus also holds while the list is loading or has failed to load.
  const { field, fieldState } = useController<AchievementValues, 'settings.achievement_pre_requisite'>({
    name: 'settings.achievement_pre_requisite',
    rules: {
      // Gives true or the key of a message, which is translated only where the error is shown.
      validate: (value) =>
        hasPrerequisite(value?.conditions) || 'vyx.admin.AchievementFormCriteria.NoPrerequisite',
    },
  });
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;

  const stored = field.value?.conditions ?? [];
  // A group without rows counts as removed. It stays in the list but gets no number.
  const isShown = (condition: AchievementCondition) =>
    condition.achievement_pre_requisite_condition_details.length > 0;
  // Offers one new group if there is none to show. It is only drawn at first, and enters the
  // form's value with the first change, because `change` is always given lists made from
  // `conditions`.
  const conditions = stored.some(isShown) ? stored : [...stored, newCondition()];
  // Numbers the visible groups without gaps. With a removed group between two others, the places
  // are 0, -1 and 1, so the headings read 1 and 2.
  const shown = conditions.filter(isShown);
  // Keeps the other fields of the prerequisite; spreading a null value adds nothing.
  const change = (next: AchievementCondition[]) => field.onChange({ ...field.value, conditions: next });

  return (
    <div className="FormEngine__Field AchievementFormCriteriaAchievements">
      {conditions.map((condition, group) => (
        <ConditionGroup
          // biome-ignore lint/suspicious/noArrayIndexKey: new groups have nothing else that tells them apart
          key={group}
          group={group}
          place={shown.indexOf(condition)}
          condition={condition}
          options={options}
          onChange={(next) => change(conditions.with(group, next))}
          onRemove={shown.length > 1 ? () => change(withoutCondition(conditions, group)) : undefined}
        />
      ))}
      {fieldState.error && (
        <ValidationError meta={{ touched: true, error: t(String(fieldState.error.message)) }} />
      )}
      <Button
        look="outlined"
        size="small"
        icon="plus"
        clickHandler={() => change([...conditions, newCondition()])}
      >
        {t('vyx.admin.AchievementFormCriteria.AddGroup')}
      </Button>
    </div>
  );
}

interface ConditionGroupProps {
  /**
   * Position among all groups, with removed ones counted. It serves as the key and as part of the
   * ids of the selects, so these stay put when another group is hidden, while `place` moves up.
   */
  group: number;
  /** number in the group's heading, counted from 0; -1 for a removed group, which is hidden */
  place: number;
  condition: AchievementCondition;
  options: SelectOption[];
  /**
   * Expects the complete condition, not just the changed rows.
   */
  onChange: (condition: AchievementCondition) => void;
  /**
   * Missing when only one group is visible, which hides the button, so the last group can't be
   * removed.
   */
  onRemove?: () => void;
}

/**
 * Includes the chosen achievement, which may be deleted by now, so that administrators see a criterion that
 * can't be met.
 */
const withChosen = (options: SelectOption[], id: string | number): SelectOption[] =>
  options.some(({ value }) => sameId(value, id)) ? options : [...options, { value: id, label: `#${id}` }];

/** A group of achievements of which learners need all. */
function ConditionGroup({ group, place, condition, options, onChange, onRemove }: ConditionGroupProps) {
  const t = useTranslate();
  const { achievement_pre_requisite_condition_details: details } = condition;
  // Replaces the rows and keeps the condition's other fields. The lists are copied by `with`,
  // `toSpliced` and spreading, never changed in place, so the form sees a new value. The last row
  // has no remove button, since a group without rows would count as removed.
  const change = (next: typeof details) =>
    onChange({ ...condition, achievement_pre_requisite_condition_details: next });
  // Also labels the selects: the second row of the first group is called by the heading with 1,
  // followed by 2.
  const name = `${t('vyx.admin.AchievementFormCriteria.Condition')} ${place + 1}`;

  return (
    <NamedPart name={name}>
      {place > 0 && <p className="AchievementFormCriteriaAchievements__or">{t('vyx.admin.all.Or')}</p>}
      <div
        className={classNames(
          'AchievementFormCriteriaAchievements__group',
          place < 0 && 'AchievementFormCriteriaAchievements__group--hidden',
        )}
      >
        <h2>
          {name}
          {onRemove && <IconClickable icon="times" label={t('vyx.ui.remove')} onClick={onRemove} />}
        </h2>
        {details.map(({ achievement_id }, item) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same may be chosen twice for a moment
          <div key={item} className="AchievementFormCriteriaAchievements__row">
            {item > 0 && <span>{t('vyx.admin.all.And')}</span>}
            <Select
              id={`conditionalGroup_${group}_achievement_${item}`}
              ariaLabel={`${name} ${item + 1}`}
              options={withChosen(options, achievement_id)}
              value={achievement_id}
              onChange={({ target }) => change(details.with(item, { achievement_id: target.value }))}
            />
            {details.length > 1 && (
              <IconClickable
                icon="times"
                label={`${t('vyx.ui.remove')} ${item + 1}`}
                onClick={() => change(details.toSpliced(item, 1))}
              />
            )}
          </div>
        ))}
        <IconClickable
          icon="plus"
          label={t('vyx.admin.AchievementFormCriteria.AddAchievement')}
          onClick={() => change([...details, { achievement_id: '0' }])}
        />
      </div>
    </NamedPart>
  );
}
