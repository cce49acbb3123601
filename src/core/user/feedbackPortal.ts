import { openUrl } from '../addresses';
import { appConfig } from '../config';
import { getGeneralCatchError } from '../errors';
import { serverlessRequest } from '../http/httpClients';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { selectUser } from './user';

/** Opens the portal where people propose improvements, signed in. */
export const openFeedbackPortal = (): AppThunk<Promise<void>> => async (_, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const { name, email } = selectUser(getState());
  const data = {
    mail: email,
    name,
    full_name: name,
    id: userId,
    meta: { Cliente: customerId, Instância: customerId, Perfil: 'admin', 'Nome completo': name },
  };
  const request = { url: 'sleekplan/orvane/auth', method: 'post', data } as const;
  try {
    const { data: token } = await serverlessRequest<string>(request, getState);
    await openUrl(`${appConfig().feedbackPortalAddress}?sso=${encodeURIComponent(token)}`);
  } catch (error) {
    getGeneralCatchError(error);
  }
};
