import { navigate } from '../navigation';
import { resetPrivacyPolicyJustAccepted } from '../privacyPolicy/acceptance';
import { trustedRedirect } from './trustedRedirect';

/**
 * The end of every sign-in: the address that asked for the key gets it when it may, else this application signs
 * in with it.
 */
export function handOffSignInKey(key: string, redirectUri?: string) {
  resetPrivacyPolicyJustAccepted();
  const query = `?key=${encodeURIComponent(key)}`;
  const outside = trustedRedirect(redirectUri);
  // Receivers look for this very text, also behind a query that the address has already.
  if (outside) window.location.replace(outside + query);
  // Going back from what follows must not lead into the form, which would sign out.
  else navigate(`/login${query}`, { replace: true });
}
