/*
 * Decides from the session in the store and the spy entries in the device's storage whether to
 * show a notice, and looks again when another tab changes the storage.
 */
import { useSyncExternalStore } from 'react';
import { deviceStorage, subscribeToOtherTabs } from '~/core/device/storage';
import { isSpying } from '~/core/session/spyAccess';
import { type Session, selectAuth } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from './ui/display/Icon';
import './SpyAlert.css';

const hasSpyAccess = (session: Session | null) => {
  if (session && isSpying(session)) return false;
  const mode = deviceStorage.getItem('spyMode');
  // A stored mode of 'false' counts as off, but a `spyUserId` is enough by itself, whatever the
  // mode says.
  return (mode !== null && mode !== 'false') || deviceStorage.getItem('spyUserId') !== null;
};

/** Reminds administrators that they are signed in as another person, also if they did so in another tab. */
export function SpyAlert() {
  const t = useTranslate();
  const { session } = useAppSelector(selectAuth);
  // The snapshot is a plain boolean, so a storage change renders the notice again only if the
  // answer flips.
  const isOn = useSyncExternalStore(subscribeToOtherTabs, () => hasSpyAccess(session));
  if (!isOn) return null;
  return (
    <div className="SpyAlert label-warning" role="status">
      <Icon name="user-secret" /> {t('vyx.SpyAlert.SpyMode')}
    </div>
  );
}
