import { throttle } from 'es-toolkit';
import { PACKAGE_WINDOW } from '../windows/packageWindow';
import { isNativeApp } from './nativeShell';

type TextStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

/**
 * Browsers keep such a cookie only where the page and all that frame it are of one site. Elsewhere they keep none, and
 * other storage is refused, or shared by all who open the page in such a frame.
 */
function keepsCookies(): boolean {
  const probe = 'orvaneOwnSite=1';
  const write = (maxAge: number) => {
    // biome-ignore lint/suspicious/noDocumentCookie: the answer is needed at once
    document.cookie = `${probe}; path=/; samesite=lax; max-age=${maxAge}`;
  };
  write(60);
  const isKept = document.cookie.includes(probe);
  write(0);
  return isKept;
}

/** A package in another learning system has opened the page. */
const isOfPackage = () => window.name.startsWith(PACKAGE_WINDOW);

function findOut(): boolean {
  try {
    // Reading the names alone throws where a browser refuses all storage.
    const isThere = Boolean(window.localStorage && window.sessionStorage);
    if (!isThere || isNativeApp()) return isThere;
    // A person coming from another system may not be the one who is signed in on this device.
    return !isOfPackage() && (window.parent === window || keepsCookies());
  } catch {
    return false;
  }
}

let isKept: boolean | undefined;

/**
 * Whether this device remembers what the page stores. In another site's frame, and wherever a package has opened it, the
 * page remembers it alone.
 */
export const isDeviceStorage = () => (isKept ??= findOut());

/** Another system has brought people here, rather than a browser that refuses to remember anything. */
export const isBroughtHere = () => !isDeviceStorage() && (window.parent !== window || isOfPackage());

/** The entry of the history that people are on: only this site reads it, and only in this frame. */
interface Entry {
  held?: Record<string, string>;
  /** the name that the frame had then */
  heldIn?: string;
}

let memory: Entry['held'];
const entry = () => window.history.state as Entry | null;

/**
 * Back reloads the page around a frame, perhaps for another person, but restores the frame as it was left. Packages
 * give their frame a new name each time, and a frame without a name gets one. An unchanged name means that people have
 * only come back from a link.
 */
function isOfOthers(): boolean {
  if (window.parent === window || (isOfPackage() && entry()?.heldIn === window.name)) return false;
  const [opening] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return opening?.type === 'back_forward';
}

const held = () => (memory ??= isOfOthers() ? {} : { ...entry()?.held });

/** Lets the page's memory outlast a reload. Each new entry of the history needs it anew. */
export function holdMemory() {
  if (isDeviceStorage()) return;
  if (window.parent !== window) window.name ||= PACKAGE_WINDOW + Date.now();
  window.history.replaceState({ ...entry(), held: held(), heldIn: window.name }, '');
}

/** Browsers take no more than some ten changes a second. */
const holdSoon = throttle(holdMemory, 500);

function changeMemory(change: (memory: Record<string, string>) => void) {
  change(held());
  holdSoon();
}

interface PageStorage extends TextStorage {
  /** Like `setItem`, but throws where there is no room left: for what people are told to find again. */
  keepItem(key: string, text: string): void;
}

function storageOf(name: 'localStorage' | 'sessionStorage'): PageStorage {
  /** What the browser had no room for: the page remembers it alone, and goes on. */
  const beside = new Map<string, string>();
  return {
    getItem: (key) =>
      isDeviceStorage() ? (beside.get(key) ?? window[name].getItem(key)) : (held()[key] ?? null),
    setItem(key, text) {
      try {
        this.keepItem(key, text);
      } catch (error) {
        console.warn(error);
        // What was there before holds no longer.
        window[name].removeItem(key);
        beside.set(key, text);
      }
    },
    keepItem(key, text) {
      if (!isDeviceStorage()) return changeMemory((memory) => Object.assign(memory, { [key]: text }));
      window[name].setItem(key, text);
      beside.delete(key);
    },
    removeItem(key) {
      if (!isDeviceStorage()) return changeMemory((memory) => delete memory[key]);
      window[name].removeItem(key);
      beside.delete(key);
    },
  };
}

/** What all windows of the device share, and find again next time. */
export const deviceStorage = storageOf('localStorage');
/** What this window has for itself, as long as it is open. */
export const tabStorage = storageOf('sessionStorage');
