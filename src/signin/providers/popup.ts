import { PROVIDER_CHANNEL, type ProviderAnswer } from '~/core/session/providerAnswer';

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
  /** called once the window is closed, or seems to be: providers may cut the tie to it */
  onClosed: () => void;
}

let open = new AbortController();

/** Ends the open question, whose answer is then ignored. */
export const stopAsking = () => open.abort();

/** What a page in a window of its own has to say. A late answer counts for as long as nothing else is asked. */
export async function askInPopup<Answer>({ address, name, read, onClosed }: Question<Answer>) {
  stopAsking();
  const popup = openPopup(address, name);
  const channel = new BroadcastChannel(PROVIDER_CHANNEL);
  open = new AbortController();
  const { signal } = open;
  const answer = await new Promise<Answer>((resolve) => {
    const take = (message: MessageEvent) => {
      const found = read(message, popup);
      if (found !== undefined) resolve(found);
    };
    window.addEventListener('message', take, { signal });
    channel.addEventListener('message', take);
    const watch = setInterval(() => {
      if (!popup.closed) return;
      clearInterval(watch);
      onClosed();
    }, 500);
    signal.addEventListener('abort', () => {
      clearInterval(watch);
      channel.close();
      popup.close();
    });
  });
  stopAsking();
  return answer;
}

/** An answer of a provider counts for the request whose state it brings back. */
export const readProviderAnswer =
  (state: string) =>
  ({ data }: MessageEvent<ProviderAnswer | undefined>): ProviderAnswer | undefined =>
    data?.state === state ? data : undefined;
