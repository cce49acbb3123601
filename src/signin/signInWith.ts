import { accountRequest } from '~/core/session/accountRequest';
import { type KeyAnswer, type PasswordProblem, postAuth, type SignInProof } from '~/core/session/postAuth';
import type { AppThunk } from '~/core/store/store';
import { Home } from '~/shell/publicRoutes';
import type { LoginStep, SignInPerson, StepProps, StepWays } from './steps';

const STEP_OF_PROBLEM: Record<PasswordProblem, LoginStep> = {
  change_password_on_first_access: 'changepassword',
  password_is_expired: 'passwordexpired',
};

/**
 * The app that the company has the second factor given by; nothing for a code by e-mail. The person may be of another
 * company than the page, and the setting may have changed since that was opened.
 */
const fetchAuthenticator =
  (customerId: string): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    const url = `/${encodeURIComponent(customerId)}/infos/settings/enable_two_factor_authentication`;
    const { result } = await dispatch(
      accountRequest<{ result?: { enabled?: boolean; value?: string | null } }>({ url, needAuth: false }),
    );
    const method = result?.enabled ? result.value : undefined;
    return method?.includes('TOTP') ? method.replace('TOTP', '').trim() : undefined;
  };

/** The record of a person whose password the service has accepted. */
export const findByLogin = (customerId: string, login: string) =>
  accountRequest<{ result?: { user_id?: number; email?: string | null } }>({
    url: `/${encodeURIComponent(customerId)}/users/findByLogin/${encodeURIComponent(login)}`,
    needAuth: false,
  });

const askSecondFactor =
  (answer: KeyAnswer, login: string, { instance, atCompany, goTo }: SignInEnd): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { customerId } = instance;
    const { result } = await dispatch(findByLogin(customerId, login));
    const authenticator = await dispatch(fetchAuthenticator(customerId));
    const { key, client_id, device, user_id } = answer;
    goTo(authenticator === undefined ? 'mfa' : 'totp', {
      customerId,
      login,
      userId: String(result?.user_id ?? user_id ?? ''),
      atCompany,
      challenge: { key, client_id, device, email: result?.email ?? answer.email ?? '', authenticator },
    });
  };

export interface SignInEnd extends Pick<StepWays, 'goTo' | 'enter'>, Pick<SignInPerson, 'atCompany'> {
  instance: Pick<StepProps['instance'], 'customerId' | 'redirectUri'>;
}

/** Leads a person with proven identity on: in, or to their second factor. `login` is what they have typed. */
export const admit =
  (answer: KeyAnswer, login: string, end: SignInEnd): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (answer.is_blocked) await dispatch(askSecondFactor(answer, answer.login ?? login, end));
    else await end.enter(answer.key, end.instance.redirectUri);
  };

/**
 * The common end of every way to sign in: a proof of identity leads to the first step that the account requires, or
 * signs the person in. It fails with an error whose message is meant for the person.
 */
export const signInWith =
  (given: SignInProof, end: SignInEnd): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { customerId } = end.instance;
    Home.preload();
    // Pasted or suggested by a keyboard, a login often has a blank around it.
    const proof = 'password' in given ? { ...given, username: given.username.trim() } : given;
    const answer = await dispatch(postAuth(customerId, proof));
    const login = 'password' in proof ? proof.username : '';
    if (!answer.success) {
      end.goTo(STEP_OF_PROBLEM[answer.errorType], {
        ...{ customerId, login, userId: answer.userId },
        atCompany: end.atCompany,
      });
    } else {
      await dispatch(admit(answer, login, end));
    }
  };
