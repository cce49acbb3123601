import { navigate } from '~/core/addresses/navigation';
import { resetPrivacyPolicyJustAccepted } from '~/core/privacyPolicy/acceptance';
import { getCustomerIdFromDomain } from '~/core/session/instanceHost';
import { forgetStoredSession } from '~/core/session/storedSession';
import { keyReceiver } from '~/core/session/trustedRedirect';
import type { AppThunk } from '~/core/store/store';
import { leaveSteps } from './formEntry';

/**
 * Returns `redirectUri` if it may receive the key of a person of this company. Another company's host may
 * not, because that company's script could use the key.
 */
const receiverFor =
  (customerId: string, redirectUri?: string): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    const receiver = keyReceiver(redirectUri);
    const owner = receiver && (await dispatch(getCustomerIdFromDomain(0, new URL(receiver).host)));
    return !owner || owner === customerId ? receiver : undefined;
  };

/**
 * Ends every sign-in: passes the key to `redirectUri` if that is a permitted receiver, or else signs in to
 * this application.
 */
export const handOffSignInKey =
  (key: string, customerId: string, redirectUri?: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    resetPrivacyPolicyJustAccepted();
    const query = `?key=${encodeURIComponent(key)}`;
    const outside = await dispatch(receiverFor(customerId, redirectUri));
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
  };
