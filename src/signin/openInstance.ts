import { webServiceRequest } from '~/core/http/httpClients';
import {
  loadCompanyScript,
  loadInstanceColors,
  loadInstanceSettings,
  loadInstanceSettingsLogo,
} from '~/core/instance/loads';
import { loadPrivacyPolicies } from '~/core/privacyPolicy/privacyPolicy';
import { accountRequest } from '~/core/session/accountRequest';
import { getExclusiveAppCustomerId, instanceOfHost, waitForRetry } from '~/core/session/instanceHost';
import { endSessionOfOthers, logout } from '~/core/session/logout';
import { deviceStorage } from '~/core/storage';
import { selectIsLoggedIn } from '~/core/store/auth';
import { clearEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { loadInstanceAuthTypes, type SignInPlatform } from './platforms';

const TRIES = 4;

/**
 * Signs out the signed-in person when the sign-in form opens. Resolves with the company that this page belongs to, or
 * with an empty text where visitors choose theirs.
 */
export const enterSignIn = (): AppThunk<Promise<string>> => async (dispatch, getState) => {
  if (selectIsLoggedIn(getState())) await dispatch(logout());
  return (await dispatch(instanceOfHost())) || getExclusiveAppCustomerId() || '';
};

/** The company's look, for which the form does not wait, and its ways of signing in, for which it does. */
const loadOffer =
  (customerId: string): AppThunk<Promise<SignInPlatform[] | undefined>> =>
  (dispatch) => {
    dispatch(loadInstanceSettingsLogo(customerId));
    dispatch(loadInstanceColors(customerId));
    dispatch(loadInstanceSettings(customerId));
    dispatch(loadPrivacyPolicies(customerId));
    return dispatch(loadInstanceAuthTypes(customerId));
  };

const instanceExists =
  (customerId: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const url = `/${encodeURIComponent(customerId)}/infos/exists`;
    const answer = await dispatch(
      accountRequest<{ result?: { exists?: boolean } }>({ url, needAuth: false, timeout: 10_000 }),
    );
    return answer.result?.exists === true;
  };

export interface OpenedInstance {
  /** nothing when it could not be found out */
  platforms?: SignInPlatform[];
  /** why the company could not be opened, for the visitor */
  failure?: string;
}

/**
 * Makes sure that a company exists and gets what its sign-in form needs. Once the visitor has gone on to another
 * company, `signal` keeps it from touching anything.
 */
export const openInstance =
  (customerId: string, signal: AbortSignal): AppThunk<Promise<OpenedInstance>> =>
  async (dispatch) => {
    // The tab's icon of another company, which would otherwise come back.
    deviceStorage.removeItem('favicon');
    // Asked for beside the first check, so that form and look come in one step.
    const earlyOffer = dispatch(loadOffer(customerId));
    for (let tries = 1; ; tries++) {
      try {
        const exists = await dispatch(instanceExists(customerId));
        if (signal.aborted) return {};
        if (!exists) {
          return { failure: fillPlaceholders(getLoginText('', 'Empresa-nao-existe'), { id: customerId }) };
        }
        deviceStorage.setItem('customerId', customerId);
        dispatch(endSessionOfOthers(customerId)).then(() => {
          if (!signal.aborted) dispatch(loadCompanyScript(customerId));
        });
        return { platforms: await (tries === 1 ? earlyOffer : dispatch(loadOffer(customerId))) };
      } catch (error) {
        if (tries === TRIES) return { failure: (error as Error).message };
        await waitForRetry();
        if (signal.aborted) return {};
      }
    }
  };

/** Takes a company's look off the page, so that no other company wears it. */
export const clearLook = (): AppThunk => (dispatch) => {
  for (const name of ['instanceLogo', 'instanceColors', 'instanceSettings', 'privacyPolicy']) {
    dispatch(clearEntity(name));
  }
};

/** Clears the legacy service's cache for a company, in the background. */
export const clearServiceCache =
  (customerId: string): AppThunk =>
  (_, getState) => {
    const request = { url: '/setClearCache.aspx', params: { customerId }, needAuth: false, writes: true };
    webServiceRequest(request, getState).catch(() => {});
  };
