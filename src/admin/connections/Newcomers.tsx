/*
 * Loads the groups, and the tracks offered for the groups already chosen, and shows the profile
 * fields once these loads are neither pending nor failed; the choices live in the surrounding
 * react-hook-form, which must exist.
 */
import { useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoads } from '../kit/useScreenLoads';
import { loadGroups, loadOfferedTracks } from '../people/groups';
import { ProfileFields, type ProfileValues } from '../people/trackProfiles/ProfileFields';

/** Chooses groups and tracks for people who sign in through a provider and have no account yet. */
export function Newcomers() {
  const { customerId } = useAppSelector(selectIdentity);
  const { getValues } = useFormContext<ProfileValues>();
  // The initializer runs only at the first render, so ticking other groups later changes neither
  // the track request nor its subject below.
  const [groupIds] = useState(() => getValues('group_ids'));
  const { status, error, loadAgain } = useScreenLoads([
    { entity: 'groups', load: loadGroups(customerId, { status: true }) },
    {
      entity: 'groupTracks',
      load: loadOfferedTracks(customerId, groupIds),
      subject: groupIds.join(),
    },
  ]);
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  return (
    <div className="FormEngine__Field">
      <ProfileFields isPartOnly />
    </div>
  );
}
