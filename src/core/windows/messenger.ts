/** Another window or frame, with the origin that messages to it may reach. */
export interface BridgePeer {
  window: Window;
  origin: string;
}

/** Content of a message, which is sent as JSON text. */
interface BridgeMessage {
  message?: string;
  param?: unknown;
}

/** `param` comes from another page: check it before use. */
type MessageHandler<Param> = (param: Param, sender: BridgePeer) => void;

interface Receiver {
  message: string;
  execFunction: MessageHandler<never>;
}

/** Finds the other window again for each message, because it may open after the listener starts. */
type WindowFinder = () => Window | null | undefined;

export function readMessage(data: unknown): BridgeMessage | undefined {
  if (typeof data !== 'string') return undefined;
  try {
    return (JSON.parse(data) as BridgeMessage | null) ?? {};
  } catch {
    // Messages in other formats are ignored, because browser extensions and embedded tools also send some
    // here.
    return undefined;
  }
}

/**
 * Exchanges messages with pages of the allowed origins. If a window is given, messages from all other windows
 * are ignored.
 */
export class Messenger {
  private readonly receivers: Receiver[] = [];
  private firstSender: BridgePeer | undefined;

  constructor(
    readonly allowedOrigins: string[],
    private readonly fromWindow?: WindowFinder,
  ) {}

  init() {
    window.addEventListener('message', this.onReceiveMessage);
  }

  remove() {
    window.removeEventListener('message', this.onReceiveMessage);
  }

  /** If a message has several handlers, only the first one is called. */
  addOnReceiveMessage<Param>(message: string, execFunction: MessageHandler<Param>) {
    this.receivers.push({ message, execFunction });
  }

  onReceiveMessage = ({ data, origin, source }: MessageEvent) => {
    const isExpected =
      this.allowedOrigins.includes(origin) && (!this.fromWindow || source === this.fromWindow());
    const parsed = isExpected && readMessage(data);
    if (!parsed || !source) return;
    const sender = { window: source as Window, origin };
    this.firstSender ??= sender;
    const receiver = this.receivers.find(({ message }) => message === parsed.message);
    receiver?.execFunction((parsed.param ?? {}) as never, sender);
  };

  /** Sends a message to a page; by default, to the first one that sent a message here. */
  sendMessage(message: string, param: unknown, to = this.firstSender) {
    if (!to) {
      console.warn('[sendMessage] cannot postMessage: window does not exists in this context');
      return;
    }
    to.window.postMessage(JSON.stringify({ message, param }), to.origin);
  }
}
