import { isNativeApp } from '../nativeShell';

const YEAR_IN_SECONDS = 365 * 24 * 60 * 60;

function writeCookie(key: string, value: string, maxAge: number) {
  const secure = window.location.protocol === 'https:' ? '; secure' : '';
  const domain = window.location.hostname || 'localhost';
  // biome-ignore lint/suspicious/noDocumentCookie: the asynchronous cookie store is missing in the mobile shell
  document.cookie = `${key}=${encodeURIComponent(value)}; path=/; domain=${domain}; max-age=${maxAge}${secure}`;
}

function readCookie(key: string): string | undefined {
  const entry = document.cookie.split('; ').find((cookie) => cookie.startsWith(`${key}=`));
  return entry && decodeURIComponent(entry.slice(key.length + 1));
}

/** Texts that stay on the device: cookies in a browser, local storage inside the mobile shell. */
export const sessionStore = {
  set(key: string, value: string) {
    if (isNativeApp()) localStorage.setItem(key, value);
    else writeCookie(key, value, YEAR_IN_SECONDS);
  },
  get(key: string): string | undefined {
    return isNativeApp() ? (localStorage.getItem(key) ?? undefined) : readCookie(key);
  },
  remove(key: string) {
    if (isNativeApp()) localStorage.removeItem(key);
    else writeCookie(key, '', 0);
  },
};
