import Squire from 'squire-rte';
import { fileToDataUrl } from '~/core/files/readFile';
import { cleanMarkup } from '~/core/texts/markup';
import { hasEmbeddedPictures, removeEmbeddedPictures } from './embeddedPictures';
import { wrapLooseText } from './looseText';
import { undress } from './pastedText';

export interface TextEditor {
  squire: Squire;
  show: (markup: string) => void;
  /** replaces the text by markup that people typed */
  write: (markup: string) => void;
  /** returns the markup, unaltered if people changed nothing */
  read: () => string;
  destroy: () => void;
}

function toFragment(markup: string): DocumentFragment {
  const template = document.createElement('template');
  template.innerHTML = cleanMarkup(markup);
  return document.importNode(template.content, true);
}

function toMarkup(fragment: DocumentFragment): string {
  const holder = document.createElement('div');
  holder.append(fragment);
  return holder.innerHTML;
}

const MEDIA = 'img, iframe, video, audio, hr, table';

const TEXT_BLOCK = 'p, h1, h2, h3, h4, h5, h6, ul, ol, div, blockquote';

const isEmpty = (content: DocumentFragment | HTMLElement) =>
  !content.textContent?.replaceAll('\u200B', '').trim() && !content.querySelector(MEDIA);

const LINES = 'p, h1, h2, h3, h4, h5, h6, li, td, th, div, blockquote';

/**
 * Adds a second line break at a paragraph's end, because browsers don't show a single one there. The caret is
 * then between the two.
 */
function openLastLine(squire: Squire) {
  const range = squire.getSelection();
  const start = range.startContainer;
  const block = (start instanceof Element ? start : start.parentElement)?.closest(LINES);
  if (!block?.lastChild || block.contains(squire.getRoot())) return;
  const rest = range.cloneRange();
  rest.setEndAfter(block.lastChild);
  const after = rest.cloneContents();
  if (after.textContent?.replaceAll('\u200B', '') || after.querySelector(`br, ${MEDIA}`)) return;
  const filler = document.createElement('br');
  block.append(filler);
  range.setStartBefore(filler);
  range.collapse(true);
  squire.setSelection(range);
}

/** Marks text copied from this editor, which keeps its formatting when pasted. */
const OWN = '<!-- text editor -->';

/** `refusePicture` is called when people insert a picture as data. */
export function createTextEditor(root: HTMLElement, refusePicture: () => void): TextEditor {
  const squire = new Squire(root, {
    blockTag: 'P',
    sanitizeToDOMFragment: toFragment,
    willCutCopy: (markup) => OWN + markup,
  });
  const splitBlock = squire.splitBlock.bind(squire);
  squire.splitBlock = (isLineBreak, range) => {
    splitBlock(isLineBreak, range);
    if (isLineBreak) openLastLine(squire);
    return squire;
  };
  let shown = '';
  let isChanged = false;
  /** true if the stored text already contains pictures as data URLs, so people may add more of them */
  let takesPictures = false;
  /** the text's own style sheets, kept out of the editor because they would change the whole page */
  let styles = '';

  squire.addEventListener('input', () => {
    isChanged = true;
    if (takesPictures) return;
    let hadPictures = false;
    squire.modifyDocument(() => {
      hadPictures = removeEmbeddedPictures(root);
    });
    if (hadPictures) refusePicture();
  });

  squire.addEventListener('willPaste', (event) => {
    const { html, fragment } = (event as CustomEvent<{ html?: string; fragment?: DocumentFragment }>).detail;
    if (fragment && !html?.includes(OWN)) undress(fragment);
  });

  async function takeFile(file: File | undefined) {
    if (!file) return;
    if (takesPictures) squire.insertImage(await fileToDataUrl(file), { alt: '' });
    else refusePicture();
  }
  squire.addEventListener('pasteImage', (event) => {
    const { detail } = event as CustomEvent<{ clipboardData: DataTransfer }>;
    takeFile(detail.clipboardData.files[0]);
  });
  squire.addEventListener('drop', (event) => {
    const file = (event as DragEvent).dataTransfer?.files[0];
    if (!file) return;
    // Prevents the browser from leaving the page to open the dropped file.
    event.preventDefault();
    takeFile(file);
  });

  const editor: TextEditor = {
    squire,
    show(markup) {
      shown = markup;
      isChanged = false;
      takesPictures = hasEmbeddedPictures(markup);
      // Emptying the editor first also resets its undo history.
      squire.setHTML('');
      const fragment = toFragment(markup);
      const sheets = Array.from(fragment.querySelectorAll('style'));
      styles = sheets.map((sheet) => sheet.outerHTML).join('');
      for (const sheet of sheets) sheet.remove();
      if (isEmpty(fragment)) return;

      // `setHTML` would remove elements that the editor can't create, such as videos.
      squire.modifyDocument(() => {
        root.replaceChildren(wrapLooseText(fragment));
        // Adds an empty paragraph if the text ends with a table, because people could not write below it.
        if (!root.lastElementChild?.matches(TEXT_BLOCK)) root.append(squire.createDefaultBlock());
      });
      squire._undoStack[0] = root.innerHTML;
    },
    write(markup) {
      const fragment = toFragment(markup);
      const mayHavePictures = takesPictures;
      if (!mayHavePictures && removeEmbeddedPictures(fragment)) refusePicture();
      editor.show(toMarkup(fragment));
      takesPictures = mayHavePictures;
    },
    read() {
      if (!isChanged) return shown;
      if (isEmpty(root)) return '';
      // Removes the `tabindex` that the editor adds to a picture while people resize it.
      return cleanMarkup(styles + squire.getHTML().replaceAll(' tabindex="-1"', ''));
    },
    destroy: () => squire.destroy(),
  };
  return editor;
}
