import { topDialog } from '../dialogs/openDialogs';

/**
 * Time before a text is announced: a dialog may just be opening or closing, and screen readers ignore live
 * regions that were only just added.
 */
const PAUSE_MS = 200;
/**
 * Time until an announced text is removed, because people who read through the page with a screen reader
 * would find it.
 */
const KEPT_MS = 10_000;

/**
 * Announcements are in closed shadow roots, so that tests and scripts don't find them among the visible
 * texts.
 */
const places = new WeakMap<HTMLElement, ShadowRoot>();

/** Adds a live region, whose new texts screen readers read out. */
export function addLiveRegion(part: HTMLElement) {
  const region = part.ownerDocument.createElement('div');
  region.className = 'visually-hidden';
  region.ariaLive = 'polite';
  part.append(region);
  places.set(part, region.attachShadow({ mode: 'closed' }));
  return region;
}

/**
 * Makes screen readers read a text, without interrupting them. With an open dialog they only notice changes
 * inside it, so the text goes there.
 */
export function announce(text: string) {
  if (!text) return;
  // Keeps the document, because in tests the global `document` may be gone when the timer ends.
  const page = document;
  setTimeout(() => {
    const part = topDialog() ?? page.body;
    if (!places.has(part)) addLiveRegion(part);
    const line = page.createElement('p');
    line.textContent = text;
    places.get(part)?.append(line);
    setTimeout(() => line.remove(), KEPT_MS);
  }, PAUSE_MS);
}
