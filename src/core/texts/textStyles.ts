/** Finds selectors for the whole page in a style sheet, such as `body` or `html body`. */
const PAGE = /(?<![-\w.#])(?:(?::root|html)[\s>]+)?(?::root|:scope|html|body)(?![-\w])/g;

/**
 * Replaces selectors for the whole page, such as `body`, by `&`, which means the element with the text.
 * Declarations stay unchanged.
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
 * Selectors that would act beyond the text. `:has()` finds elements of the whole page, so which rules apply
 * would tell what the page holds. By `::picker()`, the options of a `select` could cover the page.
 */
const FORBIDDEN = /:has\(|::picker\(/;

const isForbidden = ({ selectorText, start, end }: Partial<CSSStyleRule & CSSScopeRule>) =>
  [selectorText, start, end].some((selector) => selector && FORBIDDEN.test(selector));

/** Deletes rules with forbidden selectors, and returns whether there were any. */
function deleteForbidden(parent: CSSGroupingRule): boolean {
  let isChanged = false;
  for (let index = parent.cssRules.length; index--; ) {
    const rule = parent.cssRules[index]!;
    if (isForbidden(rule)) parent.deleteRule(index);
    else if (!('cssRules' in rule && deleteForbidden(rule as CSSGroupingRule))) continue;
    isChanged = true;
  }
  return isChanged;
}

/**
 * Limits a text's style sheet to the element that shows the text. Returns nothing if the style sheet breaks
 * out, for example by an extra closing brace.
 */
export function limitedToText(css: string): string {
  // Browsers without `@scope` would ignore the limited style sheet.
  if (!Object.hasOwn(window, 'CSSScopeRule')) return '';
  // Browsers ignore rules such as `@font-face` inside a selector. These can't be limited to an element.
  const limited = `@scope{:where(:scope){${forText(css)}}}`;
  const [scope, ...beside] = rulesOf(limited);
  if (!(scope instanceof CSSScopeRule) || scope.cssRules.length > 1 || beside.length) return '';
  // `cssText` can lose declarations, such as a `background` with a variable, so it replaces only what must
  // go.
  const sheet = animationsIn(css) + (deleteForbidden(scope) ? scope.cssText : limited);
  return sheet.includes('</') ? '' : sheet;
}
