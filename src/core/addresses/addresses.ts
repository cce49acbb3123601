import type { EditorParam } from '~/data/editorParams';
import { nativeShell } from '../device/nativeShell';
import { logFailure } from '../log';

/** Scheme of the application's addresses inside the mobile app, where pages have no `https:` address. */
export const SHELL_SCHEME = 'riridovid:';
const WEB_SCHEMES = ['http:', 'https:'];

/** Parses an address; undefined if it is invalid. `URL.parse` is missing in older browsers. */
export function parseUrl(address: string, base?: string): URL | undefined {
  try {
    return new URL(address, base);
  } catch {
    return undefined;
  }
}

/** Parses an address, which may be relative; undefined if it is empty or invalid. */
export const readAddress = (address: string | null | undefined): URL | undefined =>
  address ? parseUrl(address, window.location.href) : undefined;

export const isOfWeb = ({ protocol }: URL) => WEB_SCHEMES.includes(protocol);
export const isOfShell = ({ protocol }: URL) => protocol === SHELL_SCHEME;

/**
 * Returns the origin as `MessageEvent.origin` gives it. `URL.origin` is only "null" for addresses inside the
 * mobile app.
 */
export const originOf = ({ origin, protocol, host }: URL): string =>
  origin === 'null' ? `${protocol}//${host}` : origin;

/**
 * Whether an address from stored data may be opened. Only web addresses and the mobile app's own are allowed,
 * because others, such as `javascript:`, could run code.
 */
export function mayOpen(address: string): boolean {
  const url = readAddress(address);
  return url !== undefined && (isOfWeb(url) || isOfShell(url));
}

/** Adds the scheme to an address that begins with a host name. All other addresses stay as they are. */
export const withScheme = (address: string) =>
  /^[\w-]+(\.[\w-]+)+(?![\w.-]*:(?!\d))/.test(address) ? `https://${address}` : address;

/** Returns an address from data if it is safe for `href` and `src`. */
export const safeAddress = (address: string | null | undefined): string | undefined =>
  address && mayOpen(address) ? address : undefined;

/** Returns an address that people have typed, perhaps without its scheme, if it is safe. */
export const typedAddress = (address: string | null | undefined): string | undefined =>
  safeAddress(address && withScheme(address.trim()));

/** Returns an address that names a web host. Relative ones would lead back into this application. */
export function webAddress(address: string | null | undefined): string | undefined {
  const url = address ? parseUrl(address) : undefined;
  return address && url && isOfWeb(url) ? address : undefined;
}

/** Receives the opened window; null if the browser blocked it. */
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
 * Opens an address in a new window, or in the mobile app's browser. Only if `onOpen` is given can the new
 * page send messages to this one.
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
    logFailure(error);
  }
}

/**
 * Opens a page whose address is not known yet. Browsers only allow new windows during a click, so an empty
 * one opens first.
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

/** A parameter of a route; null if it is missing or empty. */
export const getQuerystringByKey = (
  location: { search: string },
  name: EditorParam | 'editor',
): string | null => new URLSearchParams(location.search).get(name) || null;

/**
 * Reads a parameter that holds URL-encoded JSON. An empty text gives an empty object; invalid JSON throws.
 */
export const parseJsonParam = <T = Record<string, unknown>>(text: string | null | undefined): T =>
  JSON.parse(text ? decodeURIComponent(text.replaceAll('+', ' ')) : '{}');

export const encodeJsonParam = (value: unknown) => encodeURIComponent(JSON.stringify(value));
