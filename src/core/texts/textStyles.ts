/** Finds selectors for the whole page in a style sheet, such as `body` or `html body`. */
const PAGE = /(?<![-\w.#])(?:(?::root|html)[\s>]+)?(?::root|:scope|html|body)(?![-\w])/g;

/**
 * Makes selectors for the whole page stand for the text's element. Only parts that end with a brace are
 * selectors.
 */
const forText = (css: string) =>
  css
    .split(/(?<=[{};])/)
    .map((part) => (part.endsWith('{') ? part.replace(PAGE, '&') : part))
    .join('');

const rulesOf = (css: string): CSSRule[] => {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(css);
  return Array.from(sheet.cssRules);
};

/**
 * Puts a text's animations, which apply to the whole page, into a layer where they cannot replace the page's
 * own.
 */
function animationsIn(css: string): string {
  const animations = rulesOf(css).filter((rule) => rule instanceof CSSKeyframesRule);
  return animations.length ? `@layer texts{${animations.map(({ cssText }) => cssText).join('')}}` : '';
}

/**
 * Limits a text's style sheet to the element in which it stands. Browsers leave out what can't be limited, such as
 * fonts, because it stands within a selector. Returns nothing for a style sheet that gets out of its braces or its
 * element.
 */
export function limitedToText(css: string): string {
  // Browsers without `@scope` would ignore the limited style sheet.
  if (!Object.hasOwn(window, 'CSSScopeRule')) return '';
  const limited = `@scope{:where(:scope){${forText(css)}}}`;
  const [scope, ...beside] = rulesOf(limited);
  if (!(scope instanceof CSSScopeRule) || scope.cssRules.length > 1 || beside.length) return '';
  const sheet = animationsIn(css) + limited;
  return sheet.includes('</') ? '' : sheet;
}
