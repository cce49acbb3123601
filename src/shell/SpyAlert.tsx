import { useSyncExternalStore } from 'react';
import { deviceStorage } from '~/core/device/storage';
import { isSpying } from '~/core/session/spyAccess';
import { type Session, selectAuth } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from './ui/display/Icon';
import './SpyAlert.css';

const hasSpyAccess = (session: Session | null) => {
  if (session && isSpying(session)) return false;
  const mode = deviceStorage.getItem('spyMode');
  return (mode !== null && mode !== 'false') || deviceStorage.getItem('spyUserId') !== null;
};

/**
 * Calls `onChange` when another window changes the stored data, for example because an administrator starts
 * or stops acting as another person there.
 */
function subscribe(onChange: () => void) {
  window.addEventListener('storage', onChange);
  return () => window.removeEventListener('storage', onChange);
}

/** Reminds administrators that they are signed in as another person. */
export function SpyAlert() {
  const t = useTranslate();
  const { session } = useAppSelector(selectAuth);
  const isOn = useSyncExternalStore(subscribe, () => hasSpyAccess(session));
  if (!isOn) return null;
  return (
    <div className="SpyAlert label-warning" role="status">
      <Icon name="user-secret" /> {t('vyx.SpyAlert.SpyMode')}
    </div>
  );
}
