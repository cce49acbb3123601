import { within } from '~/core/time/within';

const hasTokens = () => getComputedStyle(document.documentElement).getPropertyValue('--page') !== '';

/**
 * Whether the page's style sheets have arrived, according to `areHere`. Waits while the page is loading, because
 * Safari runs scripts first, but not for a style sheet that `loadMessages.js` has removed.
 */
export async function hasStyles(areHere = hasTokens): Promise<boolean> {
  const sheet = document.querySelector('link[rel=stylesheet]');
  if (sheet && !areHere() && document.readyState !== 'complete')
    await within(30_000, new Promise((resolve) => addEventListener('load', resolve)));
  return areHere();
}
