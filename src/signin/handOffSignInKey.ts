import { navigate } from '~/core/navigation';
import { resetPrivacyPolicyJustAccepted } from '~/core/privacyPolicy/acceptance';
import { forgetStoredSession } from '~/core/session/storedSession';
import { keyReceiver } from '~/core/session/trustedRedirect';
import { leaveSteps } from './formEntry';

/**
 * The end of every sign-in: the address that asked for the key gets it when it may, else this application signs
 * in with it.
 */
export async function handOffSignInKey(key: string, redirectUri?: string) {
  resetPrivacyPolicyJustAccepted();
  const query = `?key=${encodeURIComponent(key)}`;
  const outside = keyReceiver(redirectUri);
  // Going back from what follows must not lead into the form, which would sign out.
  await leaveSteps();
  // Receivers look for this very text, also behind a query that the address has already.
  if (outside) {
    window.location.replace(outside + query);
    return;
  }
  // People who have just proved who they are need no question whether they take the place of another person.
  forgetStoredSession();
  navigate(`/login${query}`, { replace: true });
}
