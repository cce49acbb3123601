import { cleanup } from '@testing-library/react';
import { setAppConfig } from '~/core/config';
import { storeSession } from '~/core/session/acquireSession';
import { forgetPerson } from '~/core/session/logout';
import type { Session } from '~/core/store/auth';
import { createAppStore } from '~/core/store/store';
import { createSandbox } from '../sandbox/createSandbox';

/** An application's store with a stand-in back end of its own, reached over real requests. */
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
      // What is still being asked for would turn to the next test's back end.
      store.dispatch(forgetPerson());
      return close();
    },
    /** signs in without the way through the form */
    signIn(customerId: string, login: string) {
      const { key, access_token, user_id, client_id } = sandbox.signIn(customerId, login);
      const session = { accessToken: access_token, userId: user_id, customerId, clientId: client_id };
      store.dispatch(storeSession({ key, session: session as Session }));
      return { key, userId: user_id };
    },
  };
}

/** What the browser says of the network; put it back to `true` afterwards. */
export function setOnline(isOnline: boolean) {
  Object.defineProperty(navigator, 'onLine', { configurable: true, value: isOnline });
}
