import { Messenger } from '~/core/windows/messenger';
import { allowedOrigins } from '../framedBy';

/** Speaks with the application that frames this page, and with no other window. */
export function connect() {
  const allowed: string[] = [];
  const messenger = new Messenger(allowed, () => window.parent);
  const isReady = allowedOrigins().then((origins) => allowed.push(...origins));

  return {
    on: <Param>(message: string, handler: (param: Param) => void) =>
      messenger.addOnReceiveMessage<Param>(message, handler),
    async send(message: string, param: unknown = {}) {
      await isReady;
      messenger.sendMessage(message, param, { window: window.parent, origin: allowed[0]! });
    },
    listen() {
      messenger.init();
      window.addEventListener('pagehide', () => messenger.remove());
      // The browser may bring the page back as it was.
      window.addEventListener('pageshow', () => messenger.init());
    },
  };
}
