import { readAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { type BridgePeer, Messenger } from '~/core/windows/messenger';

/** Accepts the application's own addresses, and companies' hosts below the product's domain. */
function isApplication({ origin, hostname, protocol }: URL): boolean {
  const { application, productDomain } = appConfig();
  const fronts = [application.BASE_FRONT_URL, application.LOCAL_FRONT].map(
    (address) => readAddress(address)?.origin,
  );
  if ([window.location.origin, ...fronts].includes(origin)) return true;
  return protocol === 'https:' && `.${hostname}`.endsWith(`.${productDomain}`);
}

/** The application that opened or framed this page; undefined if another site did. */
export function applicationWindow(openedBy: string): BridgePeer | undefined {
  const host: Window | null = window.opener ?? (window.parent === window ? null : window.parent);
  const url = readAddress(openedBy) ?? new URL(window.location.href);
  return host && isApplication(url) ? { window: host, origin: url.origin } : undefined;
}

const PATIENCE = 10_000;

/**
 * Asks the application for the session's token. An application on the same host as this page doesn't write
 * the token into the page's address.
 */
export function requestToken(application: BridgePeer): Promise<string> {
  const messenger = new Messenger([window.location.origin], () => application.window);
  const response = new Promise<string>((resolve, reject) => {
    messenger.addOnReceiveMessage<{ token?: string }>('receiveAuthorization', ({ token = '' }) =>
      resolve(token),
    );
    setTimeout(() => reject(new Error('The application does not answer.')), PATIENCE);
  });
  messenger.init();
  messenger.sendMessage('getAuthorization', {}, application);
  return response.finally(() => messenger.remove());
}
