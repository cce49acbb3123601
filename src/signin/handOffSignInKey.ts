import { navigate } from '~/core/addresses/navigation';
import { resetPrivacyPolicyJustAccepted } from '~/core/privacyPolicy/acceptance';
import { forgetStoredSession } from '~/core/session/storedSession';
import { keyReceiver } from '~/core/session/trustedRedirect';
import { leaveSteps } from './formEntry';

/**
 * Ends every sign-in: passes the key to `redirectUri` if that is a permitted receiver, or else signs in to
 * this application.
 */
export async function handOffSignInKey(key: string, redirectUri?: string) {
  resetPrivacyPolicyJustAccepted();
  const query = `?key=${encodeURIComponent(key)}`;
  const outside = keyReceiver(redirectUri);
  // Back must not open the form again, because the form signs people out.
  await leaveSteps();
  // Other systems search their address for exactly `?key=`, even if it already has a query.
  if (outside) {
    window.location.replace(outside + query);
    return;
  }
  // Forgets the stored session, so that `LoginPage` doesn't ask whether to replace it.
  forgetStoredSession();
  navigate(`/login${query}`, { replace: true });
}
