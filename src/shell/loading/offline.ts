import { isNativeApp } from '~/core/device/nativeShell';
import { isDeviceStorage } from '~/core/device/storage';
import { iconAddress } from '../ui/display/Icon';

/**
 * Icons of error messages and of buttons that lead back. The service worker stores them in advance, because
 * without a network they can't be loaded.
 */
const ICONS_FOR_TROUBLE = [
  'arrow-left',
  'times',
  'times-circle',
  'exclamation-circle',
  'exclamation-triangle',
  'check-circle',
  'cloud',
];

/**
 * Tells the service worker that the application has opened, and with which files, so that it keeps them for
 * the next opening without a network.
 */
export async function keepApplicationForOffline() {
  if (!import.meta.env.PROD || isNativeApp() || !isDeviceStorage() || !('serviceWorker' in navigator)) return;
  const isWatched = navigator.serviceWorker.controller !== null;
  try {
    const start = document.querySelector<HTMLScriptElement>('script[type=module]')!.src;
    const registration = await navigator.serviceWorker.register('serviceWorker.js');
    const tell = () => {
      const files = performance.getEntriesByType('resource').map(({ name }) => name);
      // A new release's worker stores its release while it still waits for the old one to end.
      const newest = registration.installing ?? registration.waiting ?? registration.active;
      newest?.postMessage([start, ...files, ...ICONS_FOR_TROUBLE.map(iconAddress)]);
    };
    tell();
    registration.addEventListener('updatefound', tell);
    if (isWatched) return;
    // Tells the first service worker about files that were already loading when it started, because it
    // doesn't see their requests.
    new PerformanceObserver((list) => {
      const files = list.getEntries() as PerformanceResourceTiming[];
      if (files.some(({ name, workerStart }) => workerStart === 0 && name.includes('/assets/'))) tell();
    }).observe({ type: 'resource' });
  } catch (error) {
    console.warn('The application cannot be opened offline.', error);
  }
}
