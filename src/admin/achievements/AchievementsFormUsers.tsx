/*
 * Shows a read-only table of logins and dates from the values of the surrounding achievement form,
 * without a request of its own.
 */
import { useFormContext } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import type { AchievementValues } from './AchievementForm';

const COLUMNS = {
  login: { label: 'vyx.admin.AchievementsFormUsers.User' },
  registration_date: { label: 'vyx.admin.AchievementsFormUsers.RegistrationDate', date: 'time' as const },
};
/**
 * Stands outside the component so that each render passes the same object.
 */
const NO_FILTERS = {};

/** The learners who have reached the open achievement, each with the date. */
export function AchievementsFormUsers() {
  const t = useTranslate();
  // `getValues` reads the values at the time of the render and doesn't subscribe, so a later
  // change of the field alone doesn't redraw the table.
  const { getValues } = useFormContext<AchievementValues>();
  return (
    <EditorDefaultList
      label="vyx.admin.AchievementsFormUsers.User"
      plural="vyx.admin.AchievementForm.TabUser"
      command="achievement/edit"
      testId="AchievementsFormUsers"
      id="login"
      name="login"
      columns={COLUMNS}
      rows={getValues('user_achievements')}
      filters={NO_FILTERS}
      changeFilters={() => {}}
      beforeList={<MessageAlert>{t('vyx.admin.AchievementsFormUsers.MessageAlert')}</MessageAlert>}
    />
  );
}
