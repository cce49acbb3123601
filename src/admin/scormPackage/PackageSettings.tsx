/*
 * Shows a spinner until the groups and the offered tracks are loaded, a retry view if loading
 * fails, and otherwise the switch and the group and track form. It keeps no copy of the choice:
 * values come from the parent, and edits go back to it as functions.
 */
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoads } from '../kit/useScreenLoads';
import { loadGroups, loadOfferedTracks, selectGroups } from '../people/groups';
import { UserFormProfile } from '../people/trackProfiles/UserFormProfile';
import type { PackageChoice } from './downloadPackage';

interface PackageSettingsProps {
  choice: PackageChoice;
  /**
   * Receives a function from the old choice to the new one, so the parent has to apply it to its
   * current value and not store the function itself.
   */
  onChange: (change: (choice: PackageChoice) => PackageChoice) => void;
}

/**
 * Chooses which groups and tracks the learners of a package join, and whether the platform opens in a new
 * window.
 */
export function PackageSettings({ choice, onChange }: PackageSettingsProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const groups = useAppSelector(selectGroups);
  // Both loads run before the early returns below, because React needs the same hooks in the same
  // order on each render.
  const { status, error, loadAgain } = useScreenLoads([
    { entity: 'groups', load: loadGroups(customerId, { status: true }) },
    { entity: 'groupTracks', load: loadOfferedTracks(customerId, []), subject: '' },
  ]);
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  // Merges just the edited fields: change({ groupIds: [4] }) replaces the groups and keeps tracks
  // and openNewWindow as they were.
  const change = (own: Partial<PackageChoice>) => onChange((before) => ({ ...before, ...own }));
  return (
    <div>
      <ToggleSwitch
        name="openNewWindow"
        label={t('vyx.admin.IntegrateScorm.OpenNewWindow')}
        size="sm"
        checked={choice.openNewWindow ?? false}
        onChange={(openNewWindow) => change({ openNewWindow })}
      />
      <UserFormProfile
        groups={groups}
        userGroups={choice.groupIds}
        onUserGroupsChange={(groupIds) => change({ groupIds })}
        userTracks={choice.tracks}
        onUserTracksChange={(tracks) => change({ tracks })}
      />
    </div>
  );
}
