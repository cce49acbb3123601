import { openWhenKnown } from '~/core/addresses/addresses';
import { nativeShell } from '~/core/device/nativeShell';
import { OrvaneApiError } from '~/core/http/apiError';
import { addNotificationError } from '~/core/notifications/notices';
import { save } from '~/core/requests/saves';
import { loadUserIdentifier } from '~/core/session/accountServices';
import { frontAddress } from '~/core/session/instanceHost';
import { postAuth } from '~/core/session/postAuth';
import { enterSpyMode, isSpyMode, spySignOut, takeBackOwnSession } from '~/core/session/spyAccess';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectAuth, selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { loadCustomerToken } from '~/core/user/customerToken';

/** Name of this platform at the service, which keeps a separate id of each person for every application. */
const APPLICATION = 'orvane';

/** Gets a key for signing in as another person. The company's token replaces the password. */
const keyOf =
  (userId: number): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { result } = await dispatch(loadCustomerToken(customerId));
    const { identifier } = (await dispatch(loadUserIdentifier(customerId, userId, APPLICATION))).result;
    const response = await dispatch(
      postAuth(customerId, {
        grant_type: 'custom_sso',
        customer_token: result.token ?? '',
        user_identifier: identifier,
      }),
    );
    if (response.success) return response.key;
    throw new Error(await dispatch(translateAsync('vyx.admin.UserList.SpyAccessPassword')));
  };

/**
 * Opens a new window in which the administrator is signed in as another person, and resolves to whether that
 * worked. Only the first window keeps the administrator's own session.
 */
export const startSpyAccess =
  (userId: number): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { key: ownKey, session } = selectAuth(getState());
    if (!ownKey || !session) return false;
    try {
      // The device can keep only one session beside the administrator's own.
      if (isSpyMode()) throw new Error(await dispatch(translateAsync('vyx.admin.UserList.SpyAccessOnce')));
      await openWhenKnown(async (opened) => {
        const checkWindow = async () => {
          if (opened ? !opened.closed : nativeShell()) return;
          throw new Error(await dispatch(translateAsync('vyx.admin.UserList.SpyAccessWindow')));
        };
        await checkWindow();
        const key = await dispatch(keyOf(userId));
        await checkWindow();
        enterSpyMode(userId, { key: ownKey, session }, opened);
        return `${frontAddress()}/#/login?key=${encodeURIComponent(key)}`;
      });
    } catch (error) {
      // Failed API requests have already shown their message; all other errors need one here.
      if (!(error instanceof OrvaneApiError)) dispatch(addNotificationError((error as Error).message));
      const message = await dispatch(translateAsync('vyx.admin.UserList.UnableToStartSpyAccess'));
      dispatch(addNotificationError(message));
      return false;
    }
    dispatch(trackAnalyticsEvent('Usuários', 'Acesso espião'));
    return true;
  };

/** Ends the other person's session, and then unlocks this window. */
export const endSpyAccess =
  (userId: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { session } = selectAuth(getState());
    if (!session) return;
    const notices = { silent: true, errorKey: 'vyx.admin.UserList.UnableToEndSpyAccess' };
    await dispatch(save(spySignOut(userId, session), notices));
    takeBackOwnSession();
  };
