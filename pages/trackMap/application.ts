import { Messenger } from '~/core/windows/messenger';
import { allowedOrigins } from '../framedBy';

/** Exchanges messages with the application around this page. */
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
      // Connect again when the browser restores the page from its back-forward cache.
      window.addEventListener('pageshow', () => messenger.init());
    },
  };
}
