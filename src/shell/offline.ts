import { isNativeApp } from '~/core/device/nativeShell';
import { isDeviceStorage } from '~/core/device/storage';
import { iconAddress } from './ui/display/Icon';

/** Icons that appear when something goes wrong, and that lead back then, when they can no longer be fetched. */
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
 * Lets the application open without a network from now on. The mobile shell has its files with it anyway.
 *
 * The worker sees only what is asked for once it is in charge. What the page has fetched before, or had under way by
 * then, is named to it as it arrives.
 */
export async function keepApplicationForOffline() {
  if (!import.meta.env.PROD || isNativeApp() || !isDeviceStorage() || !('serviceWorker' in navigator)) return;
  try {
    const page = window.location.href.split('#')[0];
    const always = [page, ...ICONS_FOR_TROUBLE.map(iconAddress)];
    if (navigator.serviceWorker.controller) {
      // That of the last release keeps none of this one's files, and the new one has seen none of them arrive.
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
