const INLINE =
  /^(a|abbr|b|br|cite|code|del|em|font|i|iframe|img|ins|kbd|mark|q|s|small|span|strike|strong|sub|sup|u|#text)$/i;

const isBlankText = (node: Node) => node.nodeName === '#text' && !node.textContent?.trim();

/** Puts text outside of paragraphs into new ones, because the caret can only be inside a paragraph. */
export function wrapLooseText(fragment: DocumentFragment): DocumentFragment {
  let paragraph: HTMLElement | undefined;
  for (const node of Array.from(fragment.childNodes)) {
    if (!INLINE.test(node.nodeName)) paragraph = undefined;
    else if (paragraph) paragraph.append(node);
    else if (isBlankText(node)) node.remove();
    else {
      paragraph = document.createElement('p');
      fragment.insertBefore(paragraph, node);
      paragraph.append(node);
    }
  }
  return fragment;
}
