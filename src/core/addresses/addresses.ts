import type { EditorParam } from '~/data/editorParams';
import { nativeShell } from '../device/nativeShell';
import { getGeneralCatchError } from '../http/errors';

/** Address scheme of the mobile shell. */
export const SHELL_SCHEME = 'riridovid:';
const WEB_SCHEMES = ['http:', 'https:'];

/** An address as the browser reads it; nothing when it is empty or cannot be read. */
export const readAddress = (address: string | null | undefined): URL | undefined =>
  address && URL.canParse(address, window.location.href) ? new URL(address, window.location.href) : undefined;

export const isOfWeb = ({ protocol }: URL) => WEB_SCHEMES.includes(protocol);
export const isOfShell = ({ protocol }: URL) => protocol === SHELL_SCHEME;

/** Browsers name no origin for addresses of the shell's scheme, but messages from there have one. */
export const originOf = ({ origin, protocol, host }: URL): string =>
  origin === 'null' ? `${protocol}//${host}` : origin;

/** Addresses in data may name anything; those of other schemes could run something on the page or the device. */
export function mayOpen(address: string): boolean {
  const url = readAddress(address);
  return url !== undefined && (isOfWeb(url) || isOfShell(url));
}

/** What `href` and `src` may be given of an address from data: the address itself, or nothing. */
export const safeAddress = (address: string | null | undefined): string | undefined =>
  address && mayOpen(address) ? address : undefined;

/** An address of a page or file of the web that names its host; any other text would lead back into this application. */
export const webAddress = (address: string | null | undefined): string | undefined =>
  address && URL.canParse(address) && isOfWeb(new URL(address)) ? address : undefined;

/** Takes the opened window; nothing when the browser refused it. */
type OnOpen = (opened: unknown) => void;

function openInNewWindow(
  address: string,
  windowName: string | undefined,
  features: string | undefined,
  hasTaker: boolean,
) {
  if (hasTaker) return window.open(address, windowName, features);
  return window.open(address, windowName, ['noopener', features].filter(Boolean).join(','));
}

/**
 * Opens an address in a window of its own, or in the in-app browser of the mobile shell. The page there gets no
 * hold of this one, unless a callback takes the window: that is for pages that work together with ours.
 */
export async function openUrl(address: string, windowName?: string, features?: string, onOpen?: OnOpen) {
  if (!mayOpen(address)) {
    console.warn('This address cannot be opened.', address);
    return;
  }
  const openWindow = () => openInNewWindow(address, windowName, features, onOpen !== undefined);
  const shell = nativeShell();
  const opened = shell ? await shell.openInAppBrowser(address, windowName).catch(openWindow) : openWindow();
  try {
    onOpen?.(opened);
  } catch (error) {
    getGeneralCatchError(error);
  }
}

/**
 * Opens a page whose address must first be asked for. Browsers let a window open only at the press itself, so it opens
 * empty and is led on; it closes again when there is nowhere to lead it.
 */
export async function openWhenKnown(
  findAddress: (opened: Window | null) => Promise<string | undefined>,
  windowName?: string,
) {
  const opened = nativeShell() ? null : window.open('about:blank', windowName);
  if (opened) opened.opener = null;
  const address = await findAddress(opened).catch((error: unknown) => {
    opened?.close();
    throw error;
  });
  if (!address || !mayOpen(address)) opened?.close();
  else if (opened) opened.location.replace(address);
  else await openUrl(address, windowName);
}

/** One query parameter of a route; null when it is absent or empty. */
export const getQuerystringByKey = (
  location: { search: string },
  name: EditorParam | 'editor',
): string | null => new URLSearchParams(location.search).get(name) || null;

/** Reads a value that travels as URL-encoded JSON. An empty text is an empty record, a malformed one throws. */
export const parseJsonParam = <T = Record<string, unknown>>(text: string | null | undefined): T =>
  JSON.parse(text ? decodeURIComponent(text.replaceAll('+', ' ')) : '{}');

export const encodeJsonParam = (value: unknown) => encodeURIComponent(JSON.stringify(value));
