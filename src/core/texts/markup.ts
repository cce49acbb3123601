import DOMPurify, { type Config } from 'dompurify';
import { isOfWeb, readAddress } from '../addresses/addresses';

const purifier = DOMPurify(window);

/** A page of our own site could act for the reader. */
function framesForeignPage(frame: Element): boolean {
  const url = readAddress(frame.getAttribute('src'));
  return url !== undefined && isOfWeb(url) && url.origin !== window.location.origin;
}

const asksForPassword = (element: Element) =>
  element instanceof HTMLInputElement && element.type === 'password';

purifier.addHook('afterSanitizeAttributes', (element) => {
  if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener');
  if (element.localName === 'iframe' && !framesForeignPage(element)) element.remove();
  if (asksForPassword(element)) element.remove();
});

const ALLOWED: Config = {
  ADD_TAGS: ['iframe'],
  ADD_ATTR: ['target', 'allow', 'allowfullscreen', 'frameborder', 'scrolling'],
  // A style sheet at the very start of a text would be lost otherwise.
  FORCE_BODY: true,
};

/**
 * Markup that administrators wrote or pasted, without what could act on its own: scripts, event attributes,
 * script addresses, fields for passwords, pages of our own in frames. Layout, pictures, media and other framed pages stay.
 */
export const cleanMarkup = (markup: string): string => purifier.sanitize(markup, ALLOWED);
