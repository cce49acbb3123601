/*
 * Gathers the external widgets that lie over the pages and gives each what it needs from the
 * address and the store.
 */
import { useLocation } from 'react-router';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { JivoChatLoader } from './JivoChatLoader';
import { SignLanguageWidget } from './SignLanguageWidget';
import { SupportChat } from './SupportChat';

export function Widgets() {
  const { pathname } = useLocation();
  // Decided here, so that the sign language widget isn't mounted, and its script not requested,
  // unless the instance has the setting enabled.
  const hasSignLanguage = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'enable_gesture_language'),
  );
  const pageCompany = useAppSelector((state) => state.ui.pageCompany);
  return (
    <>
      <SupportChat isSignInPage={pathname === '/loginform'} />
      <JivoChatLoader customerId={pageCompany ?? undefined} />
      {hasSignLanguage && <SignLanguageWidget />}
    </>
  );
}
