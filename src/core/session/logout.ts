import { ENTITY_NAMES } from '~/data/entityNames';
import { failedResponseOf } from '../http/apiError';
import { apiRequest } from '../http/httpClients';
import { addressParam, navigate, signInAddress } from '../navigation';
import { addNotificationError } from '../notices';
import { clearApiCache } from '../store/apiCache';
import { loggedOut } from '../store/auth';
import { clearEntity } from '../store/entities';
import type { AppThunk } from '../store/store';
import { setAnalyticsFilter } from '../store/ui';
import { getCustomerIdFromDomain, getExclusiveAppCustomerId } from './instanceHost';
import { clearStoredSession, LOCAL_STORAGE_AUTH_KEY, sessionStore } from './sessionStore';

let signOuts = 0;

/** How often somebody signed out since the page was opened; tells loads that they outlived their session. */
export const signOutCount = () => signOuts;

const tellTheService = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const key = sessionStore.get(LOCAL_STORAGE_AUTH_KEY);
  if (!key) return;
  try {
    await apiRequest(
      { url: `/logout/${encodeURIComponent(key)}`, method: 'delete', needAuth: false },
      getState,
    );
  } catch (error) {
    if (failedResponseOf(error).status === 404) return;
    const { message } = error as Error;
    dispatch(addNotificationError(`Erro ao fazer o logout do sistema. ${message}`));
  }
};

function leaveSpyMode() {
  if (localStorage.getItem('spyMode') !== 'true' || !localStorage.getItem('spyUserId')) return;
  localStorage.setItem('spyMode', 'false');
  localStorage.removeItem('spyUserId');
}

const goToSignIn = (): AppThunk<Promise<void>> => async (dispatch) => {
  const customerId =
    (await dispatch(getCustomerIdFromDomain())) ||
    getExclusiveAppCustomerId() ||
    addressParam('customerid')?.toLowerCase() ||
    localStorage.getItem('customerId') ||
    undefined;
  navigate(signInAddress({ customerId, redirectUri: addressParam('redirect_uri') }), { replace: true });
};

/** Empties the store of everything that one person saw; what still arrives for them is not shown. */
export const forgetPerson = (): AppThunk => (dispatch) => {
  signOuts += 1;
  dispatch(loggedOut());
  for (const name of ENTITY_NAMES) dispatch(clearEntity(name));
  dispatch(clearApiCache());
  dispatch(setAnalyticsFilter({}));
};

/** Signs out, leaves the device clean and opens the given address, or the sign-in form of the same instance. */
export const logout =
  (address?: string | null): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(tellTheService());
    clearStoredSession();
    dispatch(forgetPerson());
    leaveSpyMode();
    if (address) window.location.replace(address);
    else await dispatch(goToSignIn());
  };
