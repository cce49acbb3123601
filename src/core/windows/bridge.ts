import { type BridgePeer, Messenger } from './messenger';

let messenger = new Messenger([]);

/**
 * Listens to pages of these origins, or only to `fromWindow`. Replaces the listener and handlers of the
 * previous screen.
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

/** Sends a message to a page; by default, to the first one that sent a message here. */
export const sendBridgeMessage = (message: string, param: unknown, to?: BridgePeer) =>
  messenger.sendMessage(message, param, to);
