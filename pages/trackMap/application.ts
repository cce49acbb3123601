import { Messenger } from '~/core/messenger';
import { applicationOrigins } from '../framedBy';

/** Speaks with the application that frames this page, and with no other window. */
export function connect() {
  const allowed = applicationOrigins();
  const application = { window: window.parent, origin: allowed[0]! };
  const messenger = new Messenger(allowed, () => window.parent);

  return {
    on: <Param>(message: string, handler: (param: Param) => void) =>
      messenger.addOnReceiveMessage<Param>(message, handler),
    send: (message: string, param: unknown = {}) => messenger.sendMessage(message, param, application),
    listen() {
      messenger.init();
      window.addEventListener('pagehide', () => messenger.remove());
      // The browser may bring the page back as it was.
      window.addEventListener('pageshow', () => messenger.init());
    },
  };
}
