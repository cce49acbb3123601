/*
 * Shows the part of the audience form in which tracks and roles are chosen. The ids of the groups
 * in the store determine what `useScreenLoad` requests, and the state of that load decides between
 * a spinner, an error with a retry, and the chooser. The choice itself lives in the surrounding
 * form, not in this component.
 */
import { useController } from 'react-hook-form';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import { loadGroupTracks, selectGroups } from '../people/groups';
import { UserFormProfile } from '../people/trackProfiles/UserFormProfile';
import type { AudienceValues } from './TargetAudienceForm';

/** Chooses the tracks for an audience, and the role of its people in each. */
export function TargetAudienceTrackProfiles() {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const groups = useAppSelector(selectGroups);
  // No `control` is passed, so the component must be inside a `FormProvider` of react-hook-form.
  const { field } = useController<AudienceValues, 'target_audience_track_profile'>({
    name: 'target_audience_track_profile',
  });
  const ids = groups.map(({ group_id }) => group_id);
  const { status, error, loadAgain } = useScreenLoad('groupTracks', loadGroupTracks(customerId, ids));
  return (
    <section className="TargetAudienceUserTracksProfiles">
      <h2>{t('vyx.admin.TargetAudienceFormWrapped.ProfilesAndTracks')}</h2>
      {status === 'loading' && <Spinner />}
      {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
      {status === 'loaded' && (
        <UserFormProfile usingAllTracks userTracks={field.value} onUserTracksChange={field.onChange} />
      )}
    </section>
  );
}
