import { openWhenKnown } from '~/core/addresses';
import { trackAnalyticsEvent } from '~/core/analytics';
import { appConfig } from '~/core/config';
import { OrvaneApiError } from '~/core/http/apiError';
import { save } from '~/core/http/saves';
import { addNotificationError } from '~/core/notices';
import { loadUserIdentifier } from '~/core/session/accountServices';
import { storeSession } from '~/core/session/acquireSession';
import { frontAddress } from '~/core/session/instanceHost';
import { postAuth } from '~/core/session/postAuth';
import { selectAuth, selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { loadCustomerToken } from '~/core/user/customerToken';

/** The application as the company's API knows it. */
const APPLICATION = 'orvane';

/** The company vouches for a person with its token, so that nobody needs their password. */
const keyOf =
  (userId: number): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { result } = await dispatch(loadCustomerToken(customerId));
    const { identifier } = (await dispatch(loadUserIdentifier(customerId, userId, APPLICATION))).result;
    const answer = await dispatch(
      postAuth(customerId, {
        grant_type: 'custom_sso',
        customer_token: result.token ?? '',
        user_identifier: identifier,
      }),
    );
    if (answer.success) return answer.key;
    throw new Error(await dispatch(translateAsync('vyx.admin.UserList.SpyAccessPassword')));
  };

/**
 * Opens the application as somebody else in a window of its own, and resolves to whether it did. Until the end the
 * device remembers their session, and this window has its own alone.
 */
export const startSpyAccess =
  (userId: number): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    try {
      await openWhenKnown(async () => {
        const key = await dispatch(keyOf(userId));
        localStorage.setItem('spyUserId', String(userId));
        localStorage.setItem('spyMode', 'true');
        return `${frontAddress()}/#/login?key=${encodeURIComponent(key)}`;
      });
    } catch (error) {
      // A failed request for the company's token has told of itself.
      if (!(error instanceof OrvaneApiError)) dispatch(addNotificationError((error as Error).message));
      const message = await dispatch(translateAsync('vyx.admin.UserList.UnableToStartSpyAccess'));
      dispatch(addNotificationError(message));
      return false;
    }
    dispatch(trackAnalyticsEvent('Usuários', 'Acesso espião'));
    return true;
  };

/** Ends their session. The device remembers this window's again, which the other windows take over at once. */
export const endSpyAccess =
  (userId: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { key, session } = selectAuth(getState());
    if (!key || !session) return;
    const { customerId, clientId } = session;
    const url = `${appConfig().application.BASE_APP_URL}/login/SpyAccess/SignOut.ashx`;
    const params = { userId, customerId, clientId };
    await dispatch(save({ url, params, needAuth: false, writes: true }, { silent: true }));
    // From here on the other windows hear of a change of session.
    localStorage.setItem('spyMode', 'false');
    localStorage.removeItem('spyUserId');
    dispatch(storeSession({ key, session }));
  };
