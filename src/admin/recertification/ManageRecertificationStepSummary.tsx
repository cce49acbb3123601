import { useState } from 'react';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { fillPlaceholders, fitUnits } from '~/core/translation/placeholders';
import { type Translate, useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../kit/LoadFailed';
import { InfoContainerCard } from './InfoContainerCard';
import { RecurrenceFields } from './ManageRecertificationStepRecurrence';
import { type StepTrackProps, TrackFields } from './ManageRecertificationStepTrack';
import type { Recertification } from './recertifications';

/** Lists the days on which people are reminded, such as "30 dias, 7 dias e 3 dias". */
function remindersOf(
  { recertification_notification_next_expiration: reminders }: Recertification,
  t: Translate,
) {
  const days = reminders.map(
    (reminder) => `${reminder.days} ${t('vyx.admin.ManageRecertificationList.Days').toLowerCase()}`,
  );
  const last = days.pop();
  if (!last) return '';
  const and = ` ${t('vyx.admin.ManageRecertificationList.And').toLowerCase()} `;
  const lembreteDias = days.length ? days.join(', ') + and + last : last;
  return fillPlaceholders(t('vyx.admin.ManageRecertificationList.DaysReminder'), { lembreteDias });
}

/**
 * Finds a track's name. `tracks__all` lacks inactive tracks, so their names come from the list of
 * recertifications.
 */
function useTrackName({ track_id }: Recertification) {
  const track = useAppSelector((state) =>
    selectResults(state, 'tracks__all').find(({ trackId }) => trackId === track_id),
  );
  const row = useAppSelector((state) =>
    selectResults(state, 'recertifications').find((one) => one.track_id === track_id),
  );
  return track?.description ?? row?.track_name ?? '';
}

/** Shows all choices before they are saved. */
export function ManageRecertificationStepSummary({ preview, ...fields }: StepTrackProps) {
  const t = useTranslate();
  const [isEditing, setIsEditing] = useState(false);
  const { data } = fields;
  const form = preview.users.length === 1 ? 'Singular' : '';
  const text = fitUnits(
    fillPlaceholders(t(`vyx.admin.ManageRecertificationList.ReviewCreatedText${form}`), {
      numeroUsuarios: String(preview.users.length),
      numeroTrilha: data.track_id,
      nomeTrilha: useTrackName(data),
      periodoDias: String(data.expiration_period_certification_in_days),
      diasRecertificacao: String(data.avaliable_recertification_period_in_days),
    }),
  );
  return (
    <div className="ManageRecertification__step">
      <h2 className="ManageRecertification__title">{t('vyx.admin.ManageRecertificationList.Summary')}</h2>
      {preview.status === 'loading' && <Spinner />}
      {preview.status === 'failed' && <LoadFailed error={preview.error} onRetry={preview.loadAgain} />}
      {preview.status === 'loaded' && (
        <InfoContainerCard text={text.replace(/\n\s+/g, '\n') + remindersOf(data, t)} />
      )}
      <div className="ManageRecertification__resume">
        <p>{t('vyx.admin.ManageRecertificationList.Resume')}</p>
        <Button
          size="small"
          look="outlined"
          icon={isEditing ? 'save' : 'edit'}
          customClass={isEditing ? 'Editing' : undefined}
          clickHandler={() => setIsEditing(!isEditing)}
        >
          {t(
            isEditing
              ? 'vyx.admin.ManageRecertificationList.SaveEdit'
              : 'vyx.admin.ManageRecertificationList.EditInformations',
          )}
        </Button>
      </div>
      <TrackFields {...fields} disabled={!isEditing} />
      <RecurrenceFields {...fields} disabled={!isEditing} />
    </div>
  );
}
