import { handOffSignInKey } from '~/core/session/handOffSignInKey';
import { type PasswordProblem, postAuth, type SignInProof } from '~/core/session/postAuth';
import type { AppThunk } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import type { LoginStep, StepProps } from './steps';

const STEP_OF_PROBLEM: Record<PasswordProblem, LoginStep> = {
  change_password_on_first_access: 'changepassword',
  password_is_expired: 'passwordexpired',
};

/**
 * The one end of every way to sign in: whatever proves who somebody is leads to the step that their account asks for
 * first, or signs them in. It fails with an error whose message is meant for the person.
 */
export const signInWith =
  (proof: SignInProof, { instance, goTo }: Pick<StepProps, 'instance' | 'goTo'>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { customerId, redirectUri } = instance;
    const answer = await dispatch(postAuth(customerId, proof));
    if (!answer.success) {
      const login = 'username' in proof ? proof.username : '';
      goTo(STEP_OF_PROBLEM[answer.errorType], { login, userId: answer.userId });
      return;
    }
    if (answer.is_blocked) throw new Error(getLoginText(customerId, 'Segunda-etapa'));
    handOffSignInKey(answer.key, redirectUri);
  };
