/** Elements that stay in pasted text: those that the editor can create, and tables. */
const KEPT =
  /^(P|H[1-6]|UL|OL|LI|BLOCKQUOTE|PRE|B|I|U|S|DEL|SUB|SUP|CODE|A|IMG|BR|TABLE|THEAD|TBODY|TFOOT|TR|TH|TD)$/;
const KEPT_ATTRIBUTES: Record<string, string[]> = {
  A: ['href'],
  IMG: ['src', 'alt'],
  TH: ['colspan', 'rowspan'],
  TD: ['colspan', 'rowspan'],
};
const ALIGNED = /^(P|H[1-6])$/;

const BOX = /^(ADDRESS|ARTICLE|ASIDE|D(D|IV|L|T)|FIG(CAPTION|URE)|FOOTER|HEADER|MAIN|NAV|SECTION)$/;
const LINES = 'p, h1, h2, h3, h4, h5, h6, ul, ol, blockquote, pre, table';
/**
 * Elements that are removed from pasted text with everything inside. Texts in these elements, such as the
 * options of a `select`, are not part of what people wanted to paste.
 */
const DRAWN = 'title, svg, math, select, video, audio, object';

function keepOwnAttributes(element: HTMLElement) {
  const { textAlign } = element.style;
  for (const { name } of Array.from(element.attributes)) {
    if (!KEPT_ATTRIBUTES[element.nodeName]?.includes(name)) element.removeAttribute(name);
  }
  if (textAlign && ALIGNED.test(element.nodeName)) element.style.textAlign = textAlign;
}

/**
 * Removes all formatting from pasted text that the editor can't create itself. Styles made for another page
 * could hide the text or cover the toolbar.
 */
export function undress(pasted: DocumentFragment) {
  for (const drawn of pasted.querySelectorAll(DRAWN)) drawn.remove();
  // Starts with the innermost elements, because a box such as a `div` only becomes a paragraph if it contains
  // no paragraph, list or table.
  for (const element of Array.from(pasted.querySelectorAll<HTMLElement>('*')).reverse()) {
    const contents = Array.from(element.childNodes);
    if (KEPT.test(element.nodeName)) keepOwnAttributes(element);
    else if (BOX.test(element.nodeName) && !element.querySelector(LINES)) {
      const paragraph = document.createElement('p');
      paragraph.append(...contents);
      element.replaceWith(paragraph);
    } else element.replaceWith(...contents);
  }
}
