import DOMPurify, { type Config } from 'dompurify';
import { isOfWeb, readAddress } from './addresses';

const purifier = DOMPurify(window);

function framesWebPage(frame: Element): boolean {
  const url = readAddress(frame.getAttribute('src'));
  return url !== undefined && isOfWeb(url);
}

purifier.addHook('afterSanitizeAttributes', (element) => {
  if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener');
  if (element.localName === 'iframe' && !framesWebPage(element)) element.remove();
});

const ALLOWED: Config = {
  ADD_TAGS: ['iframe'],
  ADD_ATTR: ['target', 'allow', 'allowfullscreen', 'frameborder', 'scrolling'],
  // A style sheet at the very start of a text would be lost otherwise.
  FORCE_BODY: true,
};

/**
 * Markup that administrators wrote or pasted, without what could act on its own: scripts, event attributes,
 * script addresses. Layout, pictures, media and framed pages stay.
 */
export const cleanMarkup = (markup: string): string => purifier.sanitize(markup, ALLOWED);
