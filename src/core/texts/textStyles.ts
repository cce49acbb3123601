/** Selectors of the whole page. `html body` is one of them, too. */
const PAGE = /(?<![-\w.#])(?:(?::root|html)[\s>]+)?(?::root|:scope|html|body)(?![-\w])/g;

/** Selectors stand before a brace. */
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

/** Animations are known to the whole page. In this layer, they can't replace those of the page. */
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
  // Browsers without this rule would leave out the style sheet, too.
  if (!Object.hasOwn(window, 'CSSScopeRule')) return '';
  const limited = `@scope{:where(:scope){${forText(css)}}}`;
  const [scope, ...beside] = rulesOf(limited);
  if (!(scope instanceof CSSScopeRule) || scope.cssRules.length > 1 || beside.length) return '';
  const sheet = animationsIn(css) + limited;
  return sheet.includes('</') ? '' : sheet;
}
