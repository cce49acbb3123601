import { cleanup } from '@testing-library/react';
import { setAppConfig } from '~/core/config';
import { storeSession } from '~/core/session/acquireSession';
import { forgetPerson } from '~/core/session/logout';
import type { Session } from '~/core/store/auth';
import { createAppStore } from '~/core/store/store';
import { createSandbox } from '../sandbox/createSandbox';

/** A store for the application, connected to its own stand-in back end over HTTP. */
export async function startWorld() {
  const sandbox = createSandbox();
  const { config, close } = await sandbox.listen();
  setAppConfig(config);
  const store = createAppStore();

  return {
    sandbox,
    store,
    close() {
      cleanup();
      // Ends open requests, which would otherwise reach the stand-in back end of the next test.
      store.dispatch(forgetPerson());
      return close();
    },
    /** Signs a person in without the sign-in form. */
    signIn(customerId: string, login: string) {
      const { key, access_token, user_id, client_id } = sandbox.signIn(customerId, login);
      const session = { accessToken: access_token, userId: user_id, customerId, clientId: client_id };
      store.dispatch(storeSession({ key, session: session as Session }));
      return { key, userId: user_id };
    },
  };
}

/** Sets `navigator.onLine`. Reset it to `true` after the test. */
export function setOnline(isOnline: boolean) {
  Object.defineProperty(navigator, 'onLine', { configurable: true, value: isOnline });
}
