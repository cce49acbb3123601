/*
 * Asks for permission, listens for the device's token and reports it together with the person's
 * identity. The token arrives through a listener and not as a result of `register`, so the upload
 * happens apart from the main flow. Errors are logged and not passed on, so callers need not
 * handle a rejection.
 */
import { appConfig } from '~/core/config';
import { nativeShell } from '~/core/device/nativeShell';
import { isAndroid } from '~/core/device/platform';
import type { PushService } from '~/core/device/pushService';
import { deviceStorage } from '~/core/device/storage';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';

const REPORTED_TOKEN = 'FCMtoken';

/** Registers the device's token at the service. */
function uploadDeviceToken(customerId: string, userId: string | number, token: string) {
  const query = new URLSearchParams({
    userId: String(userId),
    customerId,
    mobileSo: isAndroid() ? 'android' : 'ios',
    registrationId: token,
  });
  fetch(`${appConfig().application.BASE_APP_URL}/pushNotification/SetUserMobileSettings.aspx?${query}`).catch(
    console.error,
  );
  deviceStorage.setItem(REPORTED_TOKEN, token);
}

/**
 * Belongs to the module, so it outlasts a sign-out that doesn't reload the page. Without it, each
 * sign-in would add another listener and repeat the upload.
 */
let isListening = false;

/** Adds the listeners once per page load; later sign-ins use them, too. */
function pushNotificationListeners(push: PushService, onToken: (token: string) => void) {
  if (isListening) return;
  isListening = true;
  push.addListener('registration', ({ token }) => token && onToken(token));
  push.addListener('registrationError', console.error);
  push.addListener('received', console.log);
  push.addListener('actionPerformed', console.log);
}

/** Registers the device for push notifications. Only works in the mobile app. */
export const initPushNotification = (): AppThunk<Promise<void>> => async (_, getState) => {
  const push = nativeShell()?.push;
  if (!push) return;
  try {
    let permission = await push.checkPermission();
    // An answer given earlier is not asked for again.
    if (permission === 'prompt') permission = await push.requestPermission();
    if (permission !== 'granted') {
      console.error('User denied permissions!');
      return;
    }
    pushNotificationListeners(push, (token) => {
      // Reads the identity when the token arrives, because the listener of the first sign-in also
      // serves the people who sign in later.
      const { customerId, userId } = selectIdentity(getState());
      if (userId) uploadDeviceToken(customerId, userId, token);
    });
    await push.register();
  } catch (error) {
    console.error(error);
  }
};
