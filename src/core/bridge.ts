/** A page that this one frames, opened or was opened by, with the origin it is known to have. */
export interface BridgePeer {
  window: Window;
  origin: string;
}

/** What travels, in both directions, as JSON text. */
interface BridgeMessage {
  message?: string;
  param?: unknown;
}

type MessageHandler = (param: never, sender: BridgePeer) => void;

const handlers = new Map<string, MessageHandler>();
let expectedOrigins: string[] = [];
let expectedWindow: (() => Window | null | undefined) | undefined;
let firstSender: BridgePeer | undefined;

function parseMessage(data: unknown): BridgeMessage | undefined {
  try {
    return (JSON.parse(String(data)) as BridgeMessage | null) ?? {};
  } catch {
    // Extensions and embedded tools talk over the same channel.
    return undefined;
  }
}

function receive({ data, origin, source }: MessageEvent) {
  const isExpected = expectedOrigins.includes(origin) && (!expectedWindow || source === expectedWindow());
  const parsed = isExpected && parseMessage(data);
  if (!parsed || !source) return;
  const sender = { window: source as Window, origin };
  firstSender ??= sender;
  handlers.get(parsed.message ?? '')?.((parsed.param ?? {}) as never, sender);
}

/**
 * Listens to the pages of these origins and, where one is named, to one window alone. Handlers of whichever screen
 * listened before are gone.
 */
export function startMessageListener(origins: string[], fromWindow?: () => Window | null | undefined) {
  handlers.clear();
  firstSender = undefined;
  expectedOrigins = origins;
  expectedWindow = fromWindow;
  window.addEventListener('message', receive);
}

export const stopMessageListener = () => window.removeEventListener('message', receive);

/** The first handler of a message is the one that is called. Its param comes from outside: check what matters. */
export function registerMessageHandler<Param>(
  message: string,
  handler: (param: Param, sender: BridgePeer) => void,
) {
  if (!handlers.has(message)) handlers.set(message, handler);
}

/** Sends to the given page, or answers the one that spoke first. */
export function sendBridgeMessage(message: string, param: unknown, to: BridgePeer | undefined = firstSender) {
  if (!to) {
    console.warn('[sendMessage] cannot postMessage: window does not exists in this context');
    return;
  }
  to.window.postMessage(JSON.stringify({ message, param }), to.origin);
}
