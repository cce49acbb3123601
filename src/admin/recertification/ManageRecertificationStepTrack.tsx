import { sortBy } from 'es-toolkit';
import { useState } from 'react';
import { type Requested, useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { Help } from '~/shell/ui/dialogs/Help';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { Select } from '~/shell/ui/inputs/Select';
import { Table } from '~/shell/ui/table/Table';
import { LoadFailed } from '../kit/LoadFailed';
import { fetchRecertifications, type Recertification, type RecertificationUser } from './recertifications';

export interface StepProps {
  data: Recertification;
  onChange: (change: Partial<Recertification>) => void;
  disabled?: boolean;
}

/**
 * Options for the track: those without a recertification, and the edited recertification's own, even if
 * inactive.
 */
function useOfferedTracks(ownId: number | null) {
  const t = useTranslate();
  const tracks = useAppSelector((state) => selectResults(state, 'tracks__all'));
  const { customerId } = useAppSelector(selectIdentity);
  const listed = useAppSelector((state) => selectResults(state, 'recertifications'));
  const rows = useRequest(fetchRecertifications(customerId, true)).data?.results ?? listed;
  const taken = new Set(rows.map(({ track_id }) => track_id));
  const offered = tracks.filter(({ trackId }) => trackId === ownId || !taken.has(trackId));
  const own = rows.find(({ track_id }) => track_id === ownId);
  const isMissing = own && !offered.some(({ trackId }) => trackId === ownId);
  return [
    { value: 0, label: t('vyx.admin.ManageRecertificationList.Track') },
    ...(isMissing ? [{ value: own.track_id, label: own.track_name }] : []),
    ...sortBy(offered, ['order', ({ description }) => description.toLowerCase()]).map(
      ({ trackId, description }) => ({ value: trackId, label: description }),
    ),
  ];
}

/** Chooses the track, and which of its people have to repeat it. */
export function TrackFields({ data, onChange, disabled }: StepProps) {
  const t = useTranslate();
  const options = useOfferedTracks(data.track_id);
  const { participates_users: participates, mandatory_users: mandatory } = data;
  return (
    <>
      <Select
        id="recertificationTrack"
        required
        size="medium"
        label={t('vyx.admin.ManageRecertificationList.SelectTheTrail')}
        options={options}
        value={data.track_id ?? 0}
        // A stored recertification belongs to its track for good.
        disabled={disabled || data.recertification_id !== undefined}
        onChange={({ target }) => onChange({ track_id: Number(target.value) || null })}
      />
      <h2 className="ManageRecertification__title">
        {t('vyx.admin.ManageRecertificationList.Filters')}
        <Help>{t('vyx.admin.ManageRecertificationList.RecertificationInstructions')}</Help>
      </h2>
      <Checkbox
        id="participatesUsers"
        customClass={participates || mandatory ? undefined : 'required'}
        label={t('vyx.admin.ManageRecertificationList.ParticipateLink')}
        checked={participates}
        disabled={disabled}
        onChange={({ target }) => onChange({ participates_users: target.checked })}
      />
      <Checkbox
        id="mandatoryUsers"
        customClass={participates || mandatory ? undefined : 'required'}
        label={t('vyx.admin.ManageRecertificationList.MandatoryLink')}
        checked={mandatory}
        disabled={disabled}
        onChange={({ target }) => onChange({ mandatory_users: target.checked })}
      />
    </>
  );
}

export interface StepTrackProps extends StepProps {
  /** people who would have to repeat the track */
  preview: Requested & { users: RecertificationUser[] };
}

export function ManageRecertificationStepTrack({ preview, ...fields }: StepTrackProps) {
  const t = useTranslate();
  const [tab, setTab] = useState(1);
  const { users, status, error, loadAgain } = preview;
  return (
    <NavTabs isTabExpanded activeTab={tab} onTabChange={setTab}>
      <NavTab key="track" label={t('vyx.admin.ManageRecertificationList.TracksAndFilters')}>
        <div className="ManageRecertification__step">
          <p>{t('vyx.admin.ManageRecertificationList.ChooseTrackText')}</p>
          <TrackFields {...fields} />
        </div>
      </NavTab>
      <NavTab key="users" label={t('vyx.admin.ManageRecertificationList.ViewUsers')} count={users.length}>
        {status === 'loading' && <Spinner />}
        {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
        {status === 'loaded' && !users.length && <p>{t('vyx.ui.autocompletenonefound')}</p>}
        {status === 'loaded' && (
          <Table<RecertificationUser>
            data={users}
            keyField="user_id"
            nameField="user_name"
            pageCount={10}
            columns={{
              user_id: { label: '#' },
              user_name: { label: t('vyx.admin.ManageRecertificationList.Name') },
              user_email: { label: t('vyx.admin.UserList.Email') },
              user_login: { label: 'Login' },
              user_profile: { label: t('vyx.admin.ManageRecertificationList.Bond') },
            }}
          />
        )}
      </NavTab>
    </NavTabs>
  );
}
