import { addressParam, navigate, signInAddress } from '../addresses/navigation';
import { deviceStorage } from '../device/storage';
import { failedResponseOf } from '../http/apiError';
import { apiRequest } from '../http/httpClients';
import { addNotificationWarning } from '../notifications/notices';
import { loggedOut, selectAuth } from '../store/auth';
import { clearEntity } from '../store/entities';
import type { AppThunk } from '../store/store';
import { dismissAlert, endTour } from '../store/ui';
import { within } from '../time/within';
import { getLoginText } from '../translation/loginText';
import { getExclusiveAppCustomerId, instanceOfHost } from './instanceHost';
import { forgetOwnSession, isSpying, leaveSpyMode } from './spyAccess';
import { clearStoredSession, readStoredKey, readStoredSession } from './storedSession';

/** How long people wait for a service on their way out. */
const PATIENCE_MS = 5_000;

let signOuts = 0;

/** The number of sign-outs since the page was opened, by which loads notice that their session has ended. */
export const signOutCount = () => signOuts;

const endKey =
  (key: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      await apiRequest(
        { url: `/logout/${encodeURIComponent(key)}`, method: 'delete', needAuth: false, keepalive: true },
        getState,
      );
    } catch (error) {
      // The service has ended it already.
      if ([401, 404].includes(failedResponseOf(error).status ?? 0)) return;
      console.error('Erro ao fazer o logout do sistema.', error);
      dispatch(addNotificationWarning(getLoginText('', 'Saida-so-aqui')));
    }
  };

/** Ends the session that the device remembers when it is of another company, whose data the scripts of this one could read. */
export const endSessionOfOthers =
  (customerId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const key = readStoredKey();
    if (!key || readStoredSession()?.session.customerId.toLowerCase() === customerId) return;
    leaveSpyMode();
    forgetOwnSession();
    clearStoredSession();
    await dispatch(endKey(key));
  };

const goToSignIn = (): AppThunk<Promise<void>> => async (dispatch) => {
  const customerId =
    (await within(PATIENCE_MS, dispatch(instanceOfHost()))) ||
    getExclusiveAppCustomerId() ||
    addressParam('customerid')?.toLowerCase() ||
    deviceStorage.getItem('customerId') ||
    undefined;
  const form = signInAddress({ customerId, redirectUri: addressParam('redirect_uri') });
  // A page that gave a refused key would give the next one, perhaps without a question.
  navigate(addressParam('key') ? `${form}&avoid_redirect=true` : form, { replace: true });
};

/** Empties the store of everything that one person saw; what still arrives for them is not shown. */
export const forgetPerson = (): AppThunk => (dispatch, getState) => {
  signOuts += 1;
  forgetOwnSession();
  dispatch(loggedOut());
  // An open question must not be answered by the next person.
  dispatch(dismissAlert());
  dispatch(endTour());
  for (const name of Object.keys(getState().entities)) dispatch(clearEntity(name));
};

/** Signs out, leaves the device clean and opens the given address, or the sign-in form of the same instance. */
export const logout =
  (address?: string | null): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { key, session } = selectAuth(getState());
    const ended = key ? dispatch(endKey(key)) : undefined;
    const storedKey = readStoredKey();
    // Another window has signed in, and the device remembers that session.
    const otherKey = storedKey === key ? undefined : storedKey;
    if (session && isSpying(session)) {
      // A session as another person ends with the administrator's own.
      if (otherKey) dispatch(endKey(otherKey));
      leaveSpyMode();
      clearStoredSession();
    } else if (!otherKey) {
      clearStoredSession();
    }
    dispatch(forgetPerson());
    leaveSpyMode();

    if (address) {
      if (ended) await within(PATIENCE_MS, ended);
      window.location.replace(address);
    } else if (session && readStoredKey()) {
      // This one goes on with the other window's session.
      navigate('/login', { replace: true });
    } else {
      await dispatch(goToSignIn());
    }
  };
