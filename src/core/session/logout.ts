import { addressParam, navigate, signInAddress } from '../addresses/navigation';
import { acceptLoss } from '../device/deviceRecords';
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
import { getExclusiveAppCustomerId, instanceOfHost, lastInstance } from './instanceHost';
import { forgetOwnSession, isSpying, leaveSpyMode } from './spyAccess';
import { clearStoredSession, readStoredKey, readStoredSession } from './storedSession';

/** How long people wait for a service while signing out. */
const PATIENCE_MS = 5_000;

let signOuts = 0;

/** Number of sign-outs since the page was opened. Loads compare it to notice that their session has ended. */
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
      // 401 and 404: the service has already ended the session.
      if ([401, 404].includes(failedResponseOf(error).status ?? 0)) return;
      console.error('Erro ao fazer o logout do sistema.', error);
      dispatch(addNotificationWarning(getLoginText('', 'Saida-so-aqui')));
    }
  };

/**
 * Ends the stored session if it belongs to another company, because this company's scripts could read its
 * data.
 */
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
    lastInstance() ||
    (await within(PATIENCE_MS, dispatch(instanceOfHost()))) ||
    getExclusiveAppCustomerId() ||
    addressParam('customerid')?.toLowerCase() ||
    deviceStorage.getItem('customerId') ||
    undefined;
  const form = signInAddress({ customerId, redirectUri: addressParam('redirect_uri') });
  // A key in the address comes from another sign-in page and was refused. That page could send people
  // straight back with a new key, so `avoid_redirect` keeps them on this form.
  navigate(addressParam('key') ? `${form}&avoid_redirect=true` : form, { replace: true });
};

/** Removes everything that the signed-in person saw from the store. Late responses for them are ignored. */
export const forgetPerson = (): AppThunk => (dispatch, getState) => {
  signOuts += 1;
  forgetOwnSession();
  dispatch(loggedOut());
  // Closes an open dialog, because the next person must not answer its question.
  dispatch(dismissAlert());
  dispatch(endTour());
  for (const name of Object.keys(getState().entities)) dispatch(clearEntity(name));
};

/** Signs out and opens `address`, or the company's sign-in form. */
export const logout =
  (address?: string | null): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { key, session } = selectAuth(getState());
    const ended = key ? dispatch(endKey(key)) : undefined;
    const storedKey = readStoredKey();
    // A different key means that another window has signed in meanwhile.
    const otherKey = storedKey === key ? undefined : storedKey;
    if (session && isSpying(session)) {
      // When an administrator signs out, the session in which they view the application as another person
      // ends, too.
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
      // The session has ended, so people who chose to stay would only see a spinner.
      acceptLoss();
      window.location.replace(address);
    } else if (session && readStoredKey()) {
      // Another window is signed in, so this window continues with that session.
      navigate('/login', { replace: true });
    } else {
      await dispatch(goToSignIn());
    }
  };
