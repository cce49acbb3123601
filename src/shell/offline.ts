import { isNativeApp } from '~/core/nativeShell';
import { iconAddress } from './ui/Icon';

/** Icons that appear when something goes wrong, which is when they can no longer be fetched. */
const ICONS_FOR_TROUBLE = [
  'times',
  'times-circle',
  'exclamation-circle',
  'exclamation-triangle',
  'check-circle',
  'cloud',
];

/** Lets the application open without a network from now on. The mobile shell has its files with it anyway. */
export async function keepApplicationForOffline() {
  if (!import.meta.env.PROD || isNativeApp() || !('serviceWorker' in navigator)) return;
  try {
    await navigator.serviceWorker.register('serviceWorker.js');
    const { active } = await navigator.serviceWorker.ready;
    const fetched = performance.getEntriesByType('resource').map(({ name }) => name);
    active?.postMessage([
      window.location.href.split('#')[0],
      ...fetched,
      ...ICONS_FOR_TROUBLE.map(iconAddress),
    ]);
  } catch (error) {
    console.warn('The application cannot be opened offline.', error);
  }
}
