/*
 * Shows the rule of the criterion chosen in the surrounding form, with a red warning below it
 * while the fields tied to criteria have errors. It must be rendered inside the form's provider,
 * from which it takes both.
 */
import { useFormContext, useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import type { AchievementValues } from './AchievementForm';
import { ACHIEVEMENT_CRITERIA } from './criteria';

/** Explains the chosen criterion, and warns if a field that it needs is empty. */
export function AchievementRule() {
  const t = useTranslate();
  const id = useWatch<AchievementValues, 'settings.criteria_id'>({ name: 'settings.criteria_id' });
  const criterion = ACHIEVEMENT_CRITERIA[id ?? ''];
  // Reading `errors` subscribes the component to them, so it must happen on each render, before
  // the early return.
  const { errors } = useFormContext<AchievementValues>().formState;
  if (!criterion) return null;
  // An error in any nested setting also appears under `settings`.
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
