import { PROVIDER_CHANNEL, type ProviderAnswer } from '~/core/session/providerAnswer';

/** The person has closed the window: they know, so nothing is said. */
export class PopupClosed extends Error {}

const SIZE = 600;

/** Opens a page in a small window in the middle of this one. Must be called at the press itself. */
function openPopup(address: string, name: string): Window {
  const left = (window.innerWidth - SIZE) / 2 + window.screenX;
  const top = (window.innerHeight - SIZE) / 2 + window.screenY;
  const popup = window.open(address, name, `width=${SIZE},height=${SIZE},left=${left},top=${top}`);
  if (!popup) throw new Error('The browser did not open the window.');
  return popup;
}

interface Question<Answer> {
  address: string;
  name: string;
  /** the answer in a message, when it is one to this question */
  read: (message: MessageEvent, popup: Window) => Answer | undefined;
}

/** Waits for what a page in a window of its own has to say. */
export async function askInPopup<Answer>({ address, name, read }: Question<Answer>): Promise<Answer> {
  const popup = openPopup(address, name);
  const channel = new BroadcastChannel(PROVIDER_CHANNEL);
  const end = new AbortController();
  try {
    return await new Promise<Answer>((resolve, reject) => {
      const take = (message: MessageEvent) => {
        const answer = read(message, popup);
        if (answer !== undefined) resolve(answer);
      };
      window.addEventListener('message', take, end);
      channel.addEventListener('message', take, end);
      const watch = setInterval(() => {
        // An answer may be on its way from a window that has closed itself.
        if (popup.closed) setTimeout(() => reject(new PopupClosed()), 500);
      }, 500);
      end.signal.addEventListener('abort', () => clearInterval(watch));
    });
  } finally {
    end.abort();
    channel.close();
    popup.close();
  }
}

/** An answer of a provider counts for the request whose state it brings back. */
export const readProviderAnswer =
  (state: string) =>
  ({ data }: MessageEvent): ProviderAnswer | undefined => {
    const answer = (data?.[PROVIDER_CHANNEL] ?? data) as ProviderAnswer | undefined;
    return answer?.state === state ? answer : undefined;
  };
