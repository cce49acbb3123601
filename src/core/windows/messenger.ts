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

/** The param comes from outside: check what matters. */
type MessageHandler<Param> = (param: Param, sender: BridgePeer) => void;

interface Receiver {
  message: string;
  execFunction: MessageHandler<never>;
}

/** Finds the frame or window at each message, because it opens after its listener. */
type WindowFinder = () => Window | null | undefined;

function parseMessage(data: unknown): BridgeMessage | undefined {
  if (typeof data !== 'string') return undefined;
  try {
    return (JSON.parse(data) as BridgeMessage | null) ?? {};
  } catch {
    // Extensions and embedded tools talk over the same channel.
    return undefined;
  }
}

/**
 * Talks to pages of these origins and, where one is named, to one window alone. The application and its pages beside
 * it use the same one, so either side can speak to the other.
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

  /** The first handler of a message is the one that is called. */
  addOnReceiveMessage<Param>(message: string, execFunction: MessageHandler<Param>) {
    this.receivers.push({ message, execFunction });
  }

  getReceiver(): readonly Receiver[] {
    return this.receivers;
  }

  onReceiveMessage = ({ data, origin, source }: MessageEvent) => {
    const isExpected =
      this.allowedOrigins.includes(origin) && (!this.fromWindow || source === this.fromWindow());
    const parsed = isExpected && parseMessage(data);
    if (!parsed || !source) return;
    const sender = { window: source as Window, origin };
    this.firstSender ??= sender;
    const receiver = this.receivers.find(({ message }) => message === parsed.message);
    receiver?.execFunction((parsed.param ?? {}) as never, sender);
  };

  /** Sends to the given page, or answers the one that spoke first. */
  sendMessage(message: string, param: unknown, to = this.firstSender) {
    if (!to) {
      console.warn('[sendMessage] cannot postMessage: window does not exists in this context');
      return;
    }
    to.window.postMessage(JSON.stringify({ message, param }), to.origin);
  }
}
