import { isNativeApp } from '~/core/device/nativeShell';
import { isDeviceStorage } from '~/core/device/storage';
import { iconAddress } from './ui/display/Icon';

/** Icons for error messages and ways back, which can't be loaded any more once the network is gone. */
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
 * Stores the application's files so that it opens without a network.
 * The service worker doesn't see requests from before its start, so this reports those files to it.
 */
export async function keepApplicationForOffline() {
  if (!import.meta.env.PROD || isNativeApp() || !isDeviceStorage() || !('serviceWorker' in navigator)) return;
  try {
    const page = window.location.href.split('#')[0];
    const always = [page, ...ICONS_FOR_TROUBLE.map(iconAddress)];
    if (navigator.serviceWorker.controller) {
      // Tells a newly started worker which files this release has loaded, because it has not seen their
      // requests.
      navigator.serviceWorker.addEventListener('controllerchange', () => {
        const files = performance.getEntriesByType('resource').map(({ name }) => name);
        navigator.serviceWorker.controller?.postMessage([...always, ...files]);
      });
    }
    await navigator.serviceWorker.register('serviceWorker.js');
    const { active } = await navigator.serviceWorker.ready;
    active?.postMessage(always);
    new PerformanceObserver((list) => {
      const files = list.getEntries() as PerformanceResourceTiming[];
      const unseen = files.filter(({ workerStart }) => workerStart === 0).map(({ name }) => name);
      if (unseen.length) active?.postMessage(unseen);
    }).observe({ type: 'resource', buffered: true });
  } catch (error) {
    console.warn('The application cannot be opened offline.', error);
  }
}
