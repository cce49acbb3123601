/*
 * Shows how many audience filters a message has and opens a table for changing them. The audience
 * itself is a field of the surrounding form; the table gets it as its starting value and hands
 * back a new one on confirmation.
 */
import { useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { isCustom, type MessageValues } from './messageValues';
import { NotificationAudienceTable } from './NotificationAudienceTable';

/**
 * The audience of a message. Automatic messages have none: they go to the person that their event is about.
 */
export function MessageAudience() {
  const t = useTranslate();
  const { getValues, setValue } = useFormContext<MessageValues>();
  const audience = useWatch<MessageValues, 'target_audience'>({ name: 'target_audience' });
  const [isOpen, setIsOpen] = useState(false);
  const { notificationId, typeMessage } = getValues();
  // A message that hasn't been saved has no id and does get this field. The check stands after the
  // hooks because React needs them to run in the same order on each render.
  if (notificationId && !isCustom(getValues())) return null;
  return (
    <div className="FormEngine__Field NotificationForm__audience">
      <span>{t('vyx.admin.notificattionFormMessage.selectTarget')}</span>
      <Button look="outlined" size="tiny" icon="users" clickHandler={() => setIsOpen(true)}>
        {audience.length
          ? `${audience.length} ${t('vyx.admin.notificattionFormMessage.selectedFilters')}`
          : t('vyx.admin.notificattionFormMessage.noSelected')}
      </Button>
      {isOpen && (
        <NotificationAudienceTable
          typeMessage={typeMessage}
          initialAudienceParams={audience}
          onConfirm={({ audienceParams }) => {
            // The confirmed filters replace the old ones entirely. A click outside closes the
            // table without touching the form.
            setValue('target_audience', audienceParams, { shouldDirty: true });
            setIsOpen(false);
          }}
          onClickOutside={() => setIsOpen(false)}
        />
      )}
    </div>
  );
}
