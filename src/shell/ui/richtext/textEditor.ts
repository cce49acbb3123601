import Squire from 'squire-rte';
import { cleanMarkup } from '~/core/markup';

/** The typing area with its contents as markup. */
export interface TextEditor {
  squire: Squire;
  show: (markup: string) => void;
  /** the contents; exactly what was shown as long as nobody changed them */
  read: () => string;
  destroy: () => void;
}

const toFragment = (markup: string) => {
  const template = document.createElement('template');
  template.innerHTML = cleanMarkup(markup);
  return document.importNode(template.content, true);
};

const INLINE =
  /^(a|abbr|b|br|cite|code|del|em|font|i|iframe|img|ins|kbd|mark|q|s|small|span|strike|strong|sub|sup|u|#text)$/i;

/** Texts that lie between the paragraphs get one of their own, since the caret needs a paragraph to be in. */
function wrapLooseText(fragment: DocumentFragment) {
  let paragraph: HTMLElement | undefined;
  for (const node of Array.from(fragment.childNodes)) {
    const isBlank = !node.textContent?.trim() && node.nodeName === '#text';
    if (!INLINE.test(node.nodeName)) paragraph = undefined;
    else if (paragraph) paragraph.append(node);
    else if (!isBlank) {
      paragraph = document.createElement('p');
      node.replaceWith(paragraph);
      paragraph.append(node);
    }
  }
  return fragment;
}

const MEDIA = 'img, iframe, video, audio, hr, table';

export function createTextEditor(root: HTMLElement): TextEditor {
  const squire = new Squire(root, { blockTag: 'P', sanitizeToDOMFragment: toFragment });
  let shown = '';
  let isChanged = false;
  /** style sheets of the text itself, which would dress the whole page */
  let styles = '';

  squire.addEventListener('input', () => {
    isChanged = true;
  });

  return {
    squire,
    show(markup) {
      shown = markup;
      isChanged = false;
      // Emptied first, for a history that starts here.
      squire.setHTML('');
      const fragment = toFragment(markup);
      const sheets = Array.from(fragment.querySelectorAll('style'));
      styles = sheets.map((sheet) => sheet.outerHTML).join('');
      for (const sheet of sheets) sheet.remove();
      if (!fragment.textContent?.trim() && !fragment.querySelector(MEDIA)) return;

      // The editor's own way in would drop what it cannot make itself, such as videos.
      squire.modifyDocument(() => root.replaceChildren(wrapLooseText(fragment)));
      squire._undoStack[0] = root.innerHTML;
    },
    read() {
      if (!isChanged) return shown;
      const isEmpty = !root.textContent?.trim() && !root.querySelector(MEDIA);
      return isEmpty ? '' : cleanMarkup(styles + squire.getHTML());
    },
    destroy: () => squire.destroy(),
  };
}
