interface Config {
  /** Window that receives the messages. */
  target: Window;
  receiver: (message: string, param: unknown) => void;
  /** Origins whose messages are accepted. Messages are sent to the first one. */
  allowedOrigins: string[];
}

/** Exchanges messages with the page around this one. */
export class PageMessenger {
  private config?: Config;

  /** @param name shown in the browser's developer tools */
  constructor(readonly name = '') {}

  setConfig(config: Config) {
    this.config = config;
  }

  receiveMessage = ({ origin, data }: MessageEvent) => {
    if (!this.config?.allowedOrigins.includes(origin)) return;
    let received: { message?: string; param?: unknown } | null;
    try {
      received = JSON.parse(String(data));
    } catch {
      // Ignore messages of other tools, such as browser extensions.
      return;
    }
    if (received?.message) this.config.receiver(received.message, received.param ?? {});
  };

  sendMessage(message: string, param?: unknown) {
    const { target, allowedOrigins: [origin] = [] } = this.config ?? {};
    if (target && origin) target.postMessage(JSON.stringify({ message, param }), origin);
  }
}
