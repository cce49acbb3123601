/*
 * Builds an address of the feedback portal with a sign-in token in its query, which a serverless
 * endpoint returns for a person's data. One path takes the identity from the store and opens the
 * address. The other finds a session by key, uses that session's own token for its requests and
 * hands the address back to the caller. Both share the request body and the address format, so a
 * change to either affects both.
 */
import { openWhenKnown } from '../addresses/addresses';
import { appConfig } from '../config';
import { type RequestConfig, serverlessRequest } from '../http/httpClients';
import { logFailure } from '../log';
import { accountRequest } from '../session/accountRequest';
import { fetchSessionByKey } from '../session/acquireSession';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { getLoginText } from '../translation/loginText';
import { selectUser, type UserRecord } from './user';

interface Administrator {
  customerId: string;
  userId: string | number;
  name?: string;
  email?: string;
}

const tokenRequest = ({ customerId, userId, name, email }: Administrator): RequestConfig => ({
  url: 'sleekplan/orvane/auth',
  method: 'post',
  data: {
    mail: email,
    name,
    full_name: name,
    id: userId,
    meta: { Cliente: customerId, Instância: customerId, Perfil: 'admin', 'Nome completo': name },
  },
});

/**
 * Encoding keeps the token in one piece as a query value: a token `a+b&c` is sent as `a%2Bb%26c`,
 * where a bare `&` would end the parameter.
 */
const addressWith = (token: string) =>
  `${appConfig().feedbackPortalAddress}?sso=${encodeURIComponent(token)}`;

/** Opens the portal for suggestions and signs the administrator in there. */
export const openFeedbackPortal = (): AppThunk<Promise<void>> => async (_, getState) => {
  const { name, email } = selectUser(getState());
  const request = tokenRequest({ ...selectIdentity(getState()), name, email });
  // A rejection ends in the log, so the dispatched promise resolves even when no portal was
  // opened.
  await openWhenKnown(async () =>
    addressWith((await serverlessRequest<string>(request, getState)).data),
  ).catch(logFailure);
};

/**
 * Returns an address at which the portal signs in the owner of `key`; undefined if this person is no
 * administrator. Does not sign anybody in on this device.
 */
export const findFeedbackPortalAddress =
  (key: string): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    const keyed = await fetchSessionByKey(key, getState);
    if (!keyed) throw new Error(getLoginText('', 'Nao-entrou'));
    const { customerId, userId, accessToken } = keyed.session;
    // Both requests below send these headers, so they run as the owner of the key and not as
    // whoever is signed in here.
    const headers = { authorization: `Bearer ${accessToken}` };

    const url = `/${customerId}/users/${userId}`;
    const { result } = await dispatch(accountRequest<{ result?: UserRecord }>({ url, headers }));
    // A response without a result also ends here, because undefined is not 1, and no portal token
    // is requested.
    if (result?.profile_adm_id !== 1) return;
    const { name, email } = result;
    const request = { ...tokenRequest({ customerId, userId, name, email }), headers };
    return addressWith(await dispatch(accountRequest<string>(request, serverlessRequest)));
  };
