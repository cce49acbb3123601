import { camelCaseKeys } from '~/core/http/camelCaseKeys';
import { sameId } from '~/core/legacy';
import { accountRequest } from '~/core/session/accountRequest';
import { type KeyResponse, type PasswordProblem, postAuth, type SignInProof } from '~/core/session/postAuth';
import { bySettingId, type InstanceSetting } from '~/core/settings';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import type { InstanceSettingId } from '~/data/settingIds';
import { Home } from '~/shell/routes/publicRoutes';
import type { LoginStep, SignInPerson, StepProps, StepWays } from './steps';

const STEP_OF_PROBLEM: Record<PasswordProblem, LoginStep> = {
  change_password_on_first_access: 'changepassword',
  password_is_expired: 'passwordexpired',
};

/**
 * Name of the company's authenticator app; undefined if codes come by e-mail. Always loaded anew: the
 * person's company may differ from the page's, and the setting may have changed.
 */
const fetchAuthenticator =
  (customerId: string): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    const url = `/${encodeURIComponent(customerId)}/infos/settings`;
    const response = camelCaseKeys(await dispatch(accountRequest({ url, needAuth: false })));
    const { results = [] } = response as ListBody<InstanceSetting>;
    const setting = bySettingId<InstanceSettingId>(results).enable_two_factor_authentication;
    const method = setting?.enabled ? setting.value : undefined;
    return method?.includes('TOTP') ? method.replace('TOTP', '').trim() : undefined;
  };

/** Finds a person by login, after the service has accepted their password. */
export const findByLogin = (customerId: string, login: string) =>
  accountRequest<{ result?: { user_id?: number; email?: string | null } }>({
    url: `/${encodeURIComponent(customerId)}/users/findByLogin/${encodeURIComponent(login)}`,
    needAuth: false,
  });

/** Opens the step for the person's second factor, or first the one that asks for an unknown `login`. */
export const requireSecondFactor =
  (response: KeyResponse, login: string, { instance, atCompany, goTo }: SignInEnd): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { customerId } = instance;
    const { key, client_id, device, user_id, email } = response;
    const person = { customerId, login, userId: String(user_id ?? ''), atCompany };
    const challenge = { key, client_id, device, email: email ?? '' };
    if (!login) return goTo('login', { ...person, challenge });
    const { result } = await dispatch(findByLogin(customerId, login));
    // A mistyped login may belong to somebody else, whose e-mail address must not be shown.
    const isTheirs = !person.userId || sameId(result?.user_id, person.userId);
    const authenticator = await dispatch(fetchAuthenticator(customerId));
    goTo(authenticator === undefined ? 'mfa' : 'totp', {
      ...person,
      userId: person.userId || String(result?.user_id ?? ''),
      challenge: { ...challenge, email: (isTheirs && result?.email) || challenge.email, authenticator },
    });
  };

export interface SignInEnd extends Pick<StepWays, 'goTo' | 'enter'>, Pick<SignInPerson, 'atCompany'> {
  instance: Pick<StepProps['instance'], 'customerId' | 'redirectUri'>;
}

/**
 * Signs in a person whose identity is proven, or asks for their second factor first. `login` is the login as
 * typed.
 */
export const admit =
  (response: KeyResponse, login: string, end: SignInEnd): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (response.is_blocked) await dispatch(requireSecondFactor(response, response.login ?? login, end));
    else await end.enter(response.key, end.instance.redirectUri);
  };

/**
 * Every way of signing in ends here. Opens the next step that the account requires, or signs in. Errors
 * contain a message for the person.
 */
export const signInWith =
  (given: SignInProof, end: SignInEnd): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { customerId } = end.instance;
    Home.preload();
    // Pasted logins and keyboard suggestions often have spaces around them.
    const proof = 'password' in given ? { ...given, username: given.username.trim() } : given;
    const response = await dispatch(postAuth(customerId, proof));
    const login = 'password' in proof ? proof.username : '';
    if (!response.success) {
      end.goTo(STEP_OF_PROBLEM[response.errorType], {
        ...{ customerId, login, userId: response.userId },
        atCompany: end.atCompany,
      });
    } else {
      await dispatch(admit(response, login, end));
    }
  };
