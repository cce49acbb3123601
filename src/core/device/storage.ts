import { throttle } from 'es-toolkit';
import { PACKAGE_WINDOW } from '../windows/packageWindow';
import { isNativeApp } from './nativeShell';

type TextStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

/**
 * Tests with a `samesite` cookie whether another site frames this page, because browsers then drop such
 * cookies.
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

/** Whether a course package in another learning system has opened the page. */
const isOfPackage = () => window.name.startsWith(PACKAGE_WINDOW);

function findOut(): boolean {
  try {
    // Some browsers throw as soon as `localStorage` is read.
    const isThere = Boolean(window.localStorage && window.sessionStorage);
    if (!isThere || isNativeApp()) return isThere;
    // Nothing is stored if another system has opened the page: its people may differ from the person who is
    // signed in on this device.
    return !isOfPackage() && (window.parent === window || keepsCookies());
  } catch {
    return false;
  }
}

let isKept: boolean | undefined;

/**
 * Whether the page can store data on the device. If another site frames or has opened it, data stay only in
 * the page's memory.
 */
export const isDeviceStorage = () => (isKept ??= findOut());

/**
 * Whether another system, such as a company's learning system, frames this page or has opened it. False for a
 * page that people have opened themselves, even if the browser refuses all storage.
 */
export const isBroughtHere = () => !isDeviceStorage() && (window.parent !== window || isOfPackage());

/**
 * Data in `history.state`. They replace the device's storage while another site frames the page: they survive
 * a reload, and no other site can read them.
 */
interface Entry {
  held?: Record<string, string>;
  /** `window.name` of the frame or window that stored `held` */
  heldIn?: string;
}

let memory: Entry['held'];
const entry = () => window.history.state as Entry | null;

/**
 * Whether `history.state` may hold another person's data, as after "Back" in another site's frame. An
 * unchanged `window.name` shows that the frame, and so the person, is still the same.
 */
function isOfOthers(): boolean {
  if (window.parent === window || (isOfPackage() && entry()?.heldIn === window.name)) return false;
  const [opening] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return opening?.type === 'back_forward';
}

const held = () => (memory ??= isOfOthers() ? {} : { ...entry()?.held });

/**
 * Copies the page's data into `history.state`, where they survive a reload. Each page that people visit needs
 * its own copy.
 */
export function holdMemory() {
  if (isDeviceStorage()) return;
  if (window.parent !== window) window.name ||= PACKAGE_WINDOW + Date.now();
  window.history.replaceState({ ...entry(), held: held(), heldIn: window.name }, '');
}

/** Browsers limit how often a page may change its history, so several changes are written together. */
const holdSoon = throttle(holdMemory, 500);

function changeMemory(change: (memory: Record<string, string>) => void) {
  change(held());
  holdSoon();
}

interface PageStorage extends TextStorage {
  /** Stores a text, but throws if there is no room. For data that people expect to find again. */
  keepItem(key: string, text: string): void;
}

function storageOf(name: 'localStorage' | 'sessionStorage'): PageStorage {
  /** Texts that the browser had no room for. They are lost when the page closes. */
  const beside = new Map<string, string>();
  return {
    getItem: (key) =>
      isDeviceStorage() ? (beside.get(key) ?? window[name].getItem(key)) : (held()[key] ?? null),
    setItem(key, text) {
      try {
        this.keepItem(key, text);
      } catch (error) {
        console.warn(error);
        // The storage still holds the key's previous text, which would come back after a reload.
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

/** Storage that all windows of the device share, and that outlasts them. */
export const deviceStorage = storageOf('localStorage');
/** Storage of this window, until it closes. */
export const tabStorage = storageOf('sessionStorage');

/**
 * Calls `listener` when another tab changes `deviceStorage`. Returns a function that ends the subscription.
 */
export function subscribeToOtherTabs(listener: (change: StorageEvent) => void) {
  window.addEventListener('storage', listener);
  return () => window.removeEventListener('storage', listener);
}
