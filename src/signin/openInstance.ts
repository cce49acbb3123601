import { deviceStorage } from '~/core/device/storage';
import { webServiceRequest } from '~/core/http/httpClients';
import {
  loadCompanyScript,
  loadInstanceColors,
  loadInstanceSettings,
  loadInstanceSettingsLogo,
} from '~/core/instance/loads';
import { loadPrivacyPolicies } from '~/core/privacyPolicy/privacyPolicy';
import { accountRequest } from '~/core/session/accountRequest';
import { getExclusiveAppCustomerId, instanceForSignIn, waitForRetry } from '~/core/session/instanceHost';
import { endSessionOfOthers, logout } from '~/core/session/logout';
import { selectIsLoggedIn } from '~/core/store/auth';
import { clearEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { loadInstanceAuthTypes, type SignInPlatform } from './platforms';

const TRIES = 4;

/**
 * Signs out the current person. Resolves to the company of this page's host or app, or to an empty text if
 * visitors choose their company.
 */
export const enterSignIn = (): AppThunk<Promise<string>> => async (dispatch, getState) => {
  if (selectIsLoggedIn(getState())) await dispatch(logout());
  return (await dispatch(instanceForSignIn())) || getExclusiveAppCustomerId() || '';
};

/**
 * Loads the company's logo, colours and settings in the background. Resolves to the company's ways of signing
 * in, which the sign-in form waits for.
 */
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
    const response = await dispatch(
      accountRequest<{ result?: { exists?: boolean } }>({ url, needAuth: false, timeout: 10_000 }),
    );
    return response.result?.exists === true;
  };

export interface OpenedInstance {
  /** undefined if loading failed */
  platforms?: SignInPlatform[];
  /** message for the visitor if the company could not be opened */
  failure?: string;
}

/**
 * Checks that the company exists, and loads what its sign-in form needs. Abort `signal` when the visitor
 * chooses another company.
 */
export const openInstance =
  (customerId: string, signal: AbortSignal): AppThunk<Promise<OpenedInstance>> =>
  async (dispatch) => {
    // Deletes the previous company's stored icon, so that the page doesn't show it for this company.
    deviceStorage.removeItem('favicon');
    // Loading starts before the company is checked, so that the form appears together with the company's logo
    // and colours.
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

/** Removes the previous company's logo, colours and settings from the page. */
export const clearLook = (): AppThunk => (dispatch) => {
  for (const name of ['instanceLogo', 'instanceColors', 'instanceSettings', 'privacyPolicy']) {
    dispatch(clearEntity(name));
  }
};

export const clearServiceCache =
  (customerId: string): AppThunk =>
  (_, getState) => {
    const request = { url: '/setClearCache.aspx', params: { customerId }, needAuth: false, writes: true };
    webServiceRequest(request, getState).catch(() => {});
  };
