import { type BridgePeer, Messenger } from './messenger';

let messenger = new Messenger([]);

/**
 * Listens to the pages of these origins and, where one is named, to one window alone. Handlers of whichever screen
 * listened before are gone.
 */
export function startMessageListener(origins: string[], fromWindow?: () => Window | null | undefined) {
  messenger.remove();
  messenger = new Messenger(origins, fromWindow);
  messenger.init();
}

export const stopMessageListener = () => messenger.remove();

export const registerMessageHandler = <Param>(
  message: string,
  handler: (param: Param, sender: BridgePeer) => void,
) => messenger.addOnReceiveMessage(message, handler);

/** Sends to the given page, or answers the one that spoke first. */
export const sendBridgeMessage = (message: string, param: unknown, to?: BridgePeer) =>
  messenger.sendMessage(message, param, to);
