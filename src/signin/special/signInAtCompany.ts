import { serverlessRequest } from '~/core/http/httpClients';
import { getJustAcceptedPrivacyPolicyId } from '~/core/privacyPolicy/acceptance';
import { accountRequest } from '~/core/session/accountRequest';
import type { KeyResponse } from '~/core/session/postAuth';
import type { AppThunk } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { companyRules } from '~/data/companyRules';
import { admit, type SignInEnd } from '../signInWith';
import type { TypedAtCompany } from '../steps';

interface Typed extends TypedAtCompany {
  password: string;
  /** asks the company's test system instead */
  homologacao?: string;
}

/**
 * Signs in with an account of the company's own systems. Their service checks the password, updates the
 * account on the platform and returns the sign-in key.
 */
export const signInAtCompany =
  (typed: Typed, end: SignInEnd): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const url = companyRules[end.instance.customerId]?.signInPage?.service ?? '';
    const privacy_policy_id = getJustAcceptedPrivacyPolicyId() ?? undefined;
    const login = typed.login.trim();
    const data = { ...typed, login, privacy_policy_id };
    const response = await dispatch(
      accountRequest<Partial<KeyResponse> | null>(
        { url, method: 'post', data, needAuth: false },
        serverlessRequest,
      ),
    );
    if (!response?.key) throw new Error(getLoginText('', 'Sem-chave'));
    const atCompany = { login, is_employee: typed.is_employee };
    await dispatch(admit({ ...response, key: response.key }, login, { ...end, atCompany }));
  };
