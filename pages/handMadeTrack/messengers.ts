interface Config {
  /** whom it speaks to */
  target: Window;
  receiver: (message: string, param: unknown) => void;
  /** whom it listens to; what it says goes to the first */
  allowedOrigins: string[];
}

/** Carries messages between this page and the one around it. */
export class PageMessenger {
  private config?: Config;

  /** @param name shown in the browser's tools */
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
      // Other tools talk over the same channel.
      return;
    }
    if (received?.message) this.config.receiver(received.message, received.param ?? {});
  };

  sendMessage(message: string, param?: unknown) {
    const { target, allowedOrigins: [origin] = [] } = this.config ?? {};
    if (target && origin) target.postMessage(JSON.stringify({ message, param }), origin);
  }
}
