import { topDialog } from '../dialogs/openDialogs';

/** A dialog may open or close with what is said, and a place that has only just come is not listened to yet. */
const PAUSE_MS = 200;
/**
 * By then the text has been read out, and people who walk through the page with a screen reader must not come upon it.
 */
const KEPT_MS = 10_000;

/** What is said stands apart from the page, where a search would find it beside what people see. */
const places = new WeakMap<HTMLElement, ShadowRoot>();

/** Gives a part of the page the place where screen readers listen for what happens. */
export function addLiveRegion(part: HTMLElement) {
  const region = part.ownerDocument.createElement('div');
  region.className = 'visually-hidden';
  region.ariaLive = 'polite';
  part.append(region);
  places.set(part, region.attachShadow({ mode: 'closed' }));
  return region;
}

/**
 * Says something to those who do not see it happen, once and without interrupting. An open dialog keeps screen readers
 * from all that lies outside of it, so it is said there.
 */
export function announce(text: string) {
  if (!text) return;
  // By then the page may have gone.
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
