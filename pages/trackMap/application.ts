import { originOf, readAddress } from '~/core/addresses';
import { type BridgePeer, Messenger } from '~/core/messenger';

const namedOrigins = () =>
  document
    .querySelector<HTMLMetaElement>('meta[name="application-origins"]')
    ?.content.split(/\s+/)
    .filter(Boolean) ?? [];

/** Speaks with the application that frames this page, and with nobody else. */
export function connect() {
  const named = namedOrigins();
  const allowed = named.length ? named : [window.location.origin];
  const framedBy = readAddress(document.referrer);
  const origin = allowed.find((one) => framedBy && one === originOf(framedBy)) ?? allowed[0]!;
  const application: BridgePeer = { window: window.parent, origin };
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
