import DOMPurify, { type Config } from 'dompurify';

const purifier = DOMPurify(window);

const WEB_SCHEMES = ['http:', 'https:'];

function isWebAddress(address: string | null): boolean {
  if (!address) return false;
  try {
    return WEB_SCHEMES.includes(new URL(address, window.location.href).protocol);
  } catch {
    return false;
  }
}

purifier.addHook('afterSanitizeAttributes', (element) => {
  if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener');
  if (element.localName === 'iframe' && !isWebAddress(element.getAttribute('src'))) element.remove();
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
