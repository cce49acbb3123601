import { sameId } from '~/core/legacy';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/dialogs/Help';
import { useNameOf } from '../useNameOf';
import { ORIGIN, type UserTrackProfile } from './trackProfiles';

const ORIGINS: Partial<Record<number, string>> = {
  [ORIGIN.manual]: 'vyx.admin.UserFormProfileTracks.Manual',
  [ORIGIN.targetAudience]: 'vyx.admin.UserFormProfileTracks.TargetAudience',
  [ORIGIN.api]: 'vyx.admin.UserFormProfileTracks.Api',
  [ORIGIN.dataImport]: 'vyx.admin.UserFormProfileTracks.DataImport',
};

/** Shows who set a person's profile in a track last, and when. The name is loaded when the help is opened. */
export function TrackHistory(change: UserTrackProfile) {
  const t = useTranslate();
  return (
    <Help icon="info-circle" title={t('vyx.admin.UserFormProfileTracks.Historic')}>
      {() => <Change {...change} />}
    </Help>
  );
}

function Change({ last_update_origin, last_update_date, updated_by }: UserTrackProfile) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const isByAudience = last_update_origin === ORIGIN.targetAudience;
  const audience = useAppSelector((state) =>
    selectResults(state, 'targetAudiences').find((one) => sameId(one.targetAudienceId, updated_by)),
  );
  const person = useNameOf(isByAudience ? undefined : updated_by);
  const name = isByAudience ? audience?.name : person.name;
  if (person.isLoading) return '…';
  if (!name) return t('vyx.admin.UserFormProfileTracks.NoInformations');
  const origin = ORIGINS[last_update_origin ?? 0];
  return (
    <>
      {t('vyx.admin.UserFormProfileTracks.LastUpdateOrigin')}: {origin && t(origin)}
      <br />
      {t('vyx.admin.UserFormProfileTracks.LastUpdateDate')}: {formatDate(last_update_date)}
      <br />
      {t('vyx.admin.UserFormProfileTracks.UpdatedBy')}: <b>{name}</b> (#{updated_by})
    </>
  );
}
