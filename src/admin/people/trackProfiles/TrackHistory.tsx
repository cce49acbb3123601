import { formatDateTime } from '~/core/dates';
import { sameId } from '~/core/legacy';
import { selectResults } from '~/core/store/entities';
import { selectIsFetching } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/Help';
import { ORIGIN, type UserTrackProfile } from './trackProfiles';

const ORIGINS: Partial<Record<number, string>> = {
  [ORIGIN.manual]: 'vyx.admin.UserFormProfileTracks.Manual',
  [ORIGIN.targetAudience]: 'vyx.admin.UserFormProfileTracks.TargetAudience',
  [ORIGIN.api]: 'vyx.admin.UserFormProfileTracks.Api',
  [ORIGIN.dataImport]: 'vyx.admin.UserFormProfileTracks.DataImport',
};

interface TrackHistoryProps extends UserTrackProfile {
  /** called when somebody begins to look for it: by then the names of people are needed */
  onAsk: () => void;
}

/** Who last said what somebody is in a track, and when. */
export function TrackHistory({ onAsk, ...change }: TrackHistoryProps) {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the help in it is what people reach
    <span onMouseEnter={onAsk} onFocus={onAsk}>
      <Change {...change} />
    </span>
  );
}

function Change({ last_update_origin, last_update_date, updated_by }: UserTrackProfile) {
  const t = useTranslate();
  const name = useAppSelector((state) =>
    last_update_origin === ORIGIN.targetAudience
      ? selectResults(state, 'targetAudiences').find((one) => sameId(one.targetAudienceId, updated_by))?.name
      : selectResults(state, 'users').find(({ userId }) => sameId(userId, updated_by))?.name,
  );
  const isLoading = useAppSelector((state) => selectIsFetching(state, 'users'));
  if (!name) {
    return (
      <Help icon="info-circle">{isLoading ? '…' : t('vyx.admin.UserFormProfileTracks.NoInformations')}</Help>
    );
  }
  const origin = ORIGINS[last_update_origin ?? 0];
  return (
    <Help icon="info-circle" title={t('vyx.admin.UserFormProfileTracks.Historic')}>
      {t('vyx.admin.UserFormProfileTracks.LastUpdateOrigin')}: {origin && t(origin)}
      <br />
      {t('vyx.admin.UserFormProfileTracks.LastUpdateDate')}: {formatDateTime(last_update_date)}
      <br />
      {t('vyx.admin.UserFormProfileTracks.UpdatedBy')}: <b>{name}</b> (#{updated_by})
    </Help>
  );
}
