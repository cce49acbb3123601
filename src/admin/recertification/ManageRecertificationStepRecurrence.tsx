import { useState } from 'react';
import { fillPlaceholders, fitUnits } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputText } from '~/shell/ui/inputs/InputText';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import type { StepProps } from './ManageRecertificationStepTrack';
import { daysBeforeExpiry, type Recertification } from './recertifications';

const REMINDERS = [30, 7, 3];

const NOTICES = {
  send_notification_track_completed: 'vyx.admin.ManageRecertificationList.TrackCompletedNotification',
  send_notification_track_avaliable: 'vyx.admin.ManageRecertificationList.TrackNotificationAvailable',
  send_notification_expired_track: 'vyx.admin.ManageRecertificationList.ExpiredTrailNotification',
  send_notification_next_expiration: 'vyx.admin.ManageRecertificationList.TrailNotificationCloseToExpiration',
} as const;

interface DaysProps {
  id: string;
  label: string;
  info: string;
  days: number | null;
  /** reason why this number of days is not possible */
  error?: string;
  disabled?: boolean;
  onChange: (days: number | null) => void;
}

/** A field for a number of days. Other characters are refused with an error. */
function Days({ id, label, info, days, error, disabled, onChange }: DaysProps) {
  const t = useTranslate();
  const [isRefused, setIsRefused] = useState(false);
  const missing = isRefused ? 'OnlyNumbers' : days === null ? 'Mandatory' : undefined;
  const wrong = missing ? t(`vyx.admin.ManageRecertificationList.${missing}`) : error;
  return (
    <div className="ManageRecertification__days">
      <InputText
        id={id}
        customClass={wrong && 'ManageRecertification__InputTextDateError'}
        label={`${label} (${t('vyx.admin.ManageRecertificationList.Days').toLowerCase()})`}
        value={days ?? ''}
        disabled={disabled}
        meta={{ touched: true, error: wrong }}
        onBlur={() => setIsRefused(false)}
        onChange={({ target: { value } }) => {
          const isTaken = /^\d{0,5}$/.test(value);
          setIsRefused(!isTaken);
          if (isTaken) onChange(value === '' ? null : Number(value));
        }}
      />
      <small>{info}</small>
    </div>
  );
}

/** Chooses how often people repeat the track, and which notifications they get. */
export function RecurrenceFields({ data, onChange, disabled }: StepProps) {
  const t = useTranslate();
  const { recertification_notification_next_expiration: reminders, recertification_id } = data;
  const hasReminders = Boolean(data.send_notification_next_expiration);
  const expiration = data.expiration_period_certification_in_days;
  const days = daysBeforeExpiry(data);
  const tooEarly = t('vyx.admin.ManageRecertificationList.ExpiresTooEarly');

  function flip(notice: keyof typeof NOTICES, isOn: boolean) {
    const change: Partial<Recertification> = { [notice]: isOn };
    if (notice === 'send_notification_next_expiration' && !isOn)
      change.recertification_notification_next_expiration = [];
    onChange(change);
  }
  const remind = (days: number, isOn: boolean) =>
    onChange({
      recertification_notification_next_expiration: isOn
        ? [...reminders, { days, ...(recertification_id && { recertification_id }) }]
        : reminders.filter((reminder) => reminder.days !== days),
    });
  return (
    <>
      <div className="ManageRecertification__row">
        <Days
          id="expiration"
          label={t('vyx.admin.ManageRecertificationList.RecertificationExpiration')}
          info={t('vyx.admin.ManageRecertificationList.FromTheConclusion')}
          days={expiration}
          error={
            expiration !== null && expiration <= days
              ? fitUnits(fillPlaceholders(tooEarly, { days }))
              : undefined
          }
          disabled={disabled}
          onChange={(days) => onChange({ expiration_period_certification_in_days: days })}
        />
        <Days
          id="avaliable"
          label={t('vyx.admin.ManageRecertificationList.RecertificationAvailable')}
          info={t('vyx.admin.ManageRecertificationList.BeforeExpiring')}
          days={data.avaliable_recertification_period_in_days}
          disabled={disabled}
          onChange={(days) => onChange({ avaliable_recertification_period_in_days: days })}
        />
      </div>
      <h2 className="ManageRecertification__title">
        {t('vyx.admin.ManageRecertificationList.Notifications')}
      </h2>
      {(Object.keys(NOTICES) as (keyof typeof NOTICES)[]).map((notice) => (
        <ToggleSwitch
          key={notice}
          id={notice}
          size="xs--new"
          label={t(NOTICES[notice])}
          checked={Boolean(data[notice])}
          disabled={disabled}
          onChange={(isOn) => flip(notice, isOn)}
        />
      ))}
      <div className="ManageRecertification__row">
        {REMINDERS.map((days) => (
          <Checkbox
            key={days}
            id={`reminder-${days}`}
            label={`${days} ${t('vyx.admin.ManageRecertificationList.DaysBefore')}`}
            checked={reminders.some((reminder) => reminder.days === days)}
            disabled={disabled || !hasReminders}
            onChange={({ target }) => remind(days, target.checked)}
          />
        ))}
      </div>
    </>
  );
}

export function ManageRecertificationStepRecurrence(props: StepProps) {
  const t = useTranslate();
  return (
    <div className="ManageRecertification__step">
      <h2 className="ManageRecertification__title">
        {t('vyx.admin.ManageRecertificationList.RecurrenceAndNotifications')}
      </h2>
      <p>{t('vyx.admin.ManageRecertificationList.AdjustRecertificationTrailRecurrence')}</p>
      <RecurrenceFields {...props} />
    </div>
  );
}
