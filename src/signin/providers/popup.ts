import { PROVIDER_CHANNEL, type ProviderResponse } from '~/core/session/providerResponse';

const SIZE = 600;

/** Opens a small window in the middle of the page. Browsers only allow this directly in a click handler. */
function openPopup(address: string, name: string): Window {
  const left = (window.innerWidth - SIZE) / 2 + window.screenX;
  const top = (window.innerHeight - SIZE) / 2 + window.screenY;
  const popup = window.open(address, name, `width=${SIZE},height=${SIZE},left=${left},top=${top}`);
  if (!popup) throw new Error('The browser did not open the window.');
  return popup;
}

interface PopupRequest<Data> {
  address: string;
  name: string;
  /** returns the popup's response, or undefined for messages that don't belong to this request */
  read: (message: MessageEvent, popup: Window) => Data | undefined;
  /** called when the window is closed, or seems to be: some providers' pages cut the connection to it */
  onClosed: () => void;
}

let open = new AbortController();

/** Closes the popup and ignores its response. */
export const stopPopup = () => open.abort();

/**
 * Opens a page in a popup and waits for its response, even after the popup seems closed, until the next
 * request starts.
 */
export async function signInByPopup<Data>({ address, name, read, onClosed }: PopupRequest<Data>) {
  stopPopup();
  const popup = openPopup(address, name);
  const channel = new BroadcastChannel(PROVIDER_CHANNEL);
  open = new AbortController();
  const { signal } = open;
  const response = await new Promise<Data>((resolve) => {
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
  stopPopup();
  return response;
}

/** Accepts only responses with the request's own `state`. */
export const readProviderAnswer =
  (state: string) =>
  ({ data }: MessageEvent<ProviderResponse | undefined>): ProviderResponse | undefined =>
    data?.state === state ? data : undefined;
