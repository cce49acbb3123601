import DOMPurify, { type Config } from 'dompurify';
import { FILM_PERMISSIONS } from '~/data/framePermissions';
import { isOfWeb, readAddress } from '../addresses/addresses';
import { limitedToText } from './textStyles';

const purifier = DOMPurify(window);

/** Frames with pages of this site are forbidden, because those could act in the reader's name. */
function framesForeignPage(frame: Element): boolean {
  const url = readAddress(frame.getAttribute('src'));
  return url !== undefined && isOfWeb(url) && url.origin !== window.location.origin;
}

const FRAME_PERMISSIONS = ['fullscreen', ...FILM_PERMISSIONS];

/**
 * Removes other permissions, because frames would get by them what people have allowed the application, such
 * as their position.
 */
function limitPermissions(frame: Element) {
  // Browsers may also take a comma for the end of a permission.
  const permissions = frame.getAttribute('allow')?.split(/[;,]/) ?? [];
  const kept = permissions.filter((each) =>
    FRAME_PERMISSIONS.includes(each.trim().split(/\s/, 1)[0]!.toLowerCase()),
  );
  if (kept.length < permissions.length) frame.setAttribute('allow', kept.join(';'));
}

const asksForPassword = (element: Element) =>
  element instanceof HTMLInputElement && element.type === 'password';

/**
 * Removes the `<!-- -->` that older editors write around a style sheet, and escapes tags in its strings and
 * comments. DOMPurify would remove the whole style sheet because of either.
 */
const withoutTags = (css: string) => css.replace(/^\s*<!--|-->\s*$/g, '').replace(/<(?=[a-z/])/gi, '\\3c ');

purifier.addHook('uponSanitizeElement', (element) => {
  if (element instanceof HTMLStyleElement) element.textContent = withoutTags(element.textContent);
});

purifier.addHook('afterSanitizeAttributes', (element) => {
  // Names of these elements become properties of `document`, where libraries would take them for their own.
  if (element instanceof HTMLFormElement || element.matches('iframe, img')) element.removeAttribute('name');
  // Names of fields become properties of their form, and can hide most of its methods.
  if (element instanceof HTMLFormElement) return;
  if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener');
  if (element.localName === 'iframe') {
    if (framesForeignPage(element)) limitPermissions(element);
    else element.remove();
  }
  if (asksForPassword(element)) element.remove();
});

const ALLOWED: Config = {
  ADD_TAGS: ['iframe'],
  ADD_ATTR: ['target', 'allow', 'allowfullscreen', 'frameborder', 'scrolling'],
  // Keeps a style sheet at the beginning of the text, which would otherwise be lost.
  FORCE_BODY: true,
  // Forbids attributes that open elements over the whole page.
  FORBID_ATTR: ['popover', 'popovertarget', 'popovertargetaction', 'command', 'commandfor'],
};

/**
 * Cleans HTML from administrators. Removes scripts, password fields and frames with pages of this site; keeps
 * layout, media and other frames.
 */
export const cleanMarkup = (markup: string): string => purifier.sanitize(markup, ALLOWED);

const FIELDS = ['form', 'input', 'textarea', 'select', 'button'];

/**
 * Tags to remove from each kind of text. People sign in beside the privacy notice, and must accept the terms
 * to go on, so fields there could ask for passwords in the platform's name.
 */
const FORBIDDEN_TAGS = { text: [], terms: FIELDS, privacyNotice: [...FIELDS, 'iframe'] };

export type TextKind = keyof typeof FORBIDDEN_TAGS;

/** Replaces frames by links to their pages, such as the PDF of a company's policy. */
function linkFrames(markup: string): string {
  const template = document.createElement('template');
  template.innerHTML = markup;
  for (const frame of template.content.querySelectorAll('iframe')) {
    const url = readAddress(frame.getAttribute('src'));
    if (!url || !isOfWeb(url)) continue;
    const link = { href: url.href, textContent: frame.title || url.href };
    frame.replaceWith(Object.assign(document.createElement('a'), link));
  }
  return template.innerHTML;
}

/**
 * Cleans HTML before a page shows it. Its style sheets move to the beginning and are limited, so that they
 * cannot change the rest of the page.
 */
export function markupForPage(markup: string, kind: TextKind = 'text'): string {
  const text = kind === 'privacyNotice' ? linkFrames(markup) : markup;
  const clean = (...tags: string[]) =>
    purifier.sanitize(text, { ...ALLOWED, FORBID_TAGS: [...FORBIDDEN_TAGS[kind], ...tags] });
  const cleaned = clean();
  if (!cleaned.includes('<style')) return cleaned;
  const template = document.createElement('template');
  template.innerHTML = cleaned;
  const styles = Array.from(template.content.querySelectorAll('style'), ({ media, textContent }) => {
    const style = document.createElement('style');
    if (media) style.media = media;
    style.textContent = limitedToText(textContent);
    return style.outerHTML;
  });
  return styles.join('') + clean('style');
}
