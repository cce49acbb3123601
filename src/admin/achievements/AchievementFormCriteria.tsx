import { useController, useFormContext, useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { AnimatedMultiSelect } from '~/shell/ui/inputs/AnimatedMultiSelect';
import { useChoiceOptions } from '../kit/choices/RecordSelect';
import { requiredValidator } from '../kit/form/requiredValidator';
import { LoadFailed } from '../kit/LoadFailed';
import type { AchievementValues } from './AchievementForm';
import { ACHIEVEMENT_CRITERIA } from './criteria';

const useCriterion = () =>
  useWatch<AchievementValues, 'settings.criteria_id'>({ name: 'settings.criteria_id' }) ?? '';

/** Explains the chosen criterion, and warns if a field that it needs is empty. */
export function AchievementRule() {
  const t = useTranslate();
  const criterion = ACHIEVEMENT_CRITERIA[useCriterion()];
  const { errors } = useFormContext<AchievementValues>().formState;
  if (!criterion) return null;
  const { settings, achievement_competition, competition_id } = errors;
  return (
    <div className="FormEngine__Field AchievementFormCriteria">
      <MessageAlert>
        <strong>{t('vyx.admin.AchievementFormCriteria.MessageAlertRule')}</strong> {t(criterion.rule)}
      </MessageAlert>
      {(settings || achievement_competition || competition_id) && (
        <MessageAlert type="danger">{t('vyx.admin.AchievementFormCriteria.MessageAlertDanger')}</MessageAlert>
      )}
    </div>
  );
}

/** The environments in which the achievement can be reached. */
export function AchievementEnvironments() {
  const t = useTranslate();
  const criterion = useCriterion();
  const { options: offered, error, askAgain } = useChoiceOptions('competitionId');
  const options = offered ?? [];
  const { field, fieldState } = useController<AchievementValues, 'achievement_competition'>({
    name: 'achievement_competition',
    rules: { validate: requiredValidator },
  });
  if (error) return <LoadFailed error={error} onRetry={askAgain} />;
  const isOffered = (id: number) => options.some(({ value }) => value === id);
  return (
    <AnimatedMultiSelect
      // `AnimatedMultiSelect` keeps its own copy of the chosen environments. A new key empties it when people
      // choose another criterion.
      key={criterion}
      name={field.name}
      title={t('vyx.admin.AchievementFormCriteria.Competition')}
      required
      isFetching={!offered}
      useBuiltInComponents
      options={options}
      value={options.filter(({ value }) => field.value.includes(Number(value)))}
      customClass="FormEngine__Field"
      meta={{ touched: true, error: fieldState.error && t(String(fieldState.error.message)) }}
      changeHandler={(chosen) =>
        // Administrators don't see all environments. Keep those that were chosen but are not offered here.
        field.onChange([
          ...chosen.map(({ value }) => Number(value)),
          ...field.value.filter((id) => !isOffered(id)),
        ])
      }
    />
  );
}
