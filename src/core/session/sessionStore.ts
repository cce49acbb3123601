import { isNativeApp } from '../device/nativeShell';
import { deviceStorage, isDeviceStorage } from '../device/storage';

const YEAR_IN_SECONDS = 365 * 24 * 60 * 60;

function writeCookie(key: string, value: string, maxAge: number) {
  const secure = window.location.protocol === 'https:' ? '; secure' : '';
  // Earlier releases set the cookie with a domain, which shares it with subdomains. Delete that cookie.
  // biome-ignore lint/suspicious/noDocumentCookie: the asynchronous cookie store is missing in the mobile app
  document.cookie = `${key}=; path=/; domain=${window.location.hostname}; max-age=0`;
  // biome-ignore lint/suspicious/noDocumentCookie: as above
  document.cookie = `${key}=${encodeURIComponent(value)}; path=/; max-age=${maxAge}${secure}`;
}

function readCookie(key: string): string | undefined {
  const entry = document.cookie.split('; ').find((cookie) => cookie.startsWith(`${key}=`));
  return entry && decodeURIComponent(entry.slice(key.length + 1));
}

const hasCookies = () => !isNativeApp() && isDeviceStorage();

/** Stores texts on the device: as cookies in browsers, in the local storage of the mobile app. */
export const sessionStore = {
  set(key: string, value: string) {
    if (hasCookies()) writeCookie(key, value, YEAR_IN_SECONDS);
    else deviceStorage.setItem(key, value);
  },
  get(key: string): string | undefined {
    return hasCookies() ? readCookie(key) : (deviceStorage.getItem(key) ?? undefined);
  },
  remove(key: string) {
    if (hasCookies()) writeCookie(key, '', 0);
    else deviceStorage.removeItem(key);
  },
};
